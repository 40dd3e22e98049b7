// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { renderHook } from '../../../testing/render';
import { Pager } from './Pager';
import { useScrollViewPaging } from './useScrollViewPaging';

it('reports each end once, and again after the pager is cleared', () => {
  const pager = new Pager(async () => [], 20);
  const onEndReached = vi.fn();
  const onScroll = renderHook(() => useScrollViewPaging({ onEndReached, pager })).result.current;
  const reportsAt = (y: number, height: number) => {
    const layoutMeasurement = { width: 100, height: 100 };
    onScroll({ contentOffset: { x: 0, y }, contentSize: { width: 100, height }, layoutMeasurement });
    return onEndReached.mock.calls.length;
  };
  // With the default threshold of 1, the end counts from 100 units away. At 700 there are 200
  // left, at 800 just 100. At 900 the height is already reported, and 2000 is a new height.
  expect([reportsAt(700, 1000), reportsAt(800, 1000), reportsAt(900, 1000), reportsAt(1900, 2000)]).toEqual([
    0, 1, 1, 2,
  ]);
  // Clearing announces a removal even when the pager holds nothing.
  pager.clear();
  expect(reportsAt(1900, 2000)).toBe(3);
});
