/*
 * Keeps the current page for a pagination bar, which gets the page as a prop and reports changes
 * through a callback.
 */
import { useState } from 'react';
import { PaginationBar } from '../../../ui/kit/lists/PaginationBar';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

function Pages({ totalPages, firstPage }: { readonly totalPages: number; readonly firstPage: number }) {
  // firstPage is only the starting value; later pages come from handleChange, which logs before it
  // stores.
  const [page, setPage] = useState(firstPage);
  const handleChange = (next: number) => {
    action('handleChange')(next);
    setPage(next);
  };
  return <PaginationBar totalPages={totalPages} currentPage={page} handleChange={handleChange} />;
}

export default defineStories({
  component: Pages,
  args: { totalPages: 10, firstPage: 4 },
  stories: { Default: {}, Few: { totalPages: 2, firstPage: 1 } },
});
