// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { act, renderHook } from '../../../../testing/render';
import { usePagedListScrolling } from './usePagedListScrolling';

/**
 * Each call makes new objects, and equal counts give equal ids, so the ids alone show whether the
 * items are the same.
 */
const plans = (count: number) => Array.from({ length: count }, (_, id) => ({ id }));

it("keeps the viewer's place when the same items arrive again, and returns to the start for others", () => {
  const { result, rerender } = renderHook(({ items }) => usePagedListScrolling(items, 3, 100), {
    initialProps: { items: plans(7) },
  });
  act(() => result.current.setFirstVisibleItemIndex(4));
  rerender({ items: plans(7) });
  expect(result.current.firstVisibleItemIndex).toBe(4);
  // One id fewer counts as other items. Nothing is selected, so the index -1 leads to -2, which is
  // limited to 0.
  rerender({ items: plans(6) });
  expect(result.current.firstVisibleItemIndex).toBe(0);
});
