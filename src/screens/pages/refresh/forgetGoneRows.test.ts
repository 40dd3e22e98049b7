/*
 * Shows page by page which rows' cached content is let go, by recording the filter keys handed to
 * a fake catalog.
 */
import { expect, it } from 'vitest';
import { generateFiltersKey } from '../../../model/catalog/ContentFilter';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { componentOf } from '../../../testing/pageRecords';
import { forgetGoneRows } from './forgetGoneRows';

it('frees what a row held once its page comes without it, and only then', () => {
  const forgotten: string[] = [];
  const removeCachedContent = (filters: Parameters<typeof generateFiltersKey>[0]) =>
    void forgotten.push(generateFiltersKey(filters));
  bindFakeMiddleware({ catalog: { removeCachedContent } });
  const show = (page: string, ...rows: string[]) => {
    forgetGoneRows(
      page,
      rows.map((row) => componentOf(row)),
    );
    return forgotten.splice(0);
  };
  expect(show('home', 'new', 'drama', 'sport')).toEqual([]);
  // Each page is compared with its own former rows, so "films" costs "home" nothing.
  expect(show('films', 'drama')).toEqual([]);
  expect(show('home', 'sport', 'new')).toEqual(['drama']);
  // The comparison is with the latest list: "drama" is not freed a second time.
  expect(show('home', 'new')).toEqual(['sport']);
});
