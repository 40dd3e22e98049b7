/*
 * Runs Pager over a list of consecutive numbers in pages of 20. The helper writes each event down
 * as a short string, so that a test can compare kind, counts and order in one go.
 */
import { expect, it, vi } from 'vitest';
import { createDelegatedPromise } from '../../../core/cancellation';
import { delay } from '../../../core/timers';
import { Pager } from './Pager';
import { PagerEvent } from './PagerEvent';

function pagerOver(length: number) {
  const list = Array.from({ length }, (_, index) => index);
  // A slice beyond the end is short or empty, and a short page is what tells the pager that the
  // list has ended.
  const handler = vi.fn(async (start: number, count: number) => list.slice(start, start + count));
  const pager = new Pager(handler, 20);
  const events: string[] = [];
  pager.on(PagerEvent.LoadingStarted, (isFirst) => events.push(isFirst ? 'first' : 'next'));
  pager.on(PagerEvent.ErrorOccurred, (error) => events.push(`failed ${error}`));
  pager.on(PagerEvent.DataChanged, ({ changeType, changedItemsStartIndex, numChangedItems, hasMoreData }) =>
    events.push(`${changeType} ${numChangedItems} at ${changedItemsStartIndex}, ${hasMoreData ? 'more' : 'end'}`),
  );
  return { pager, handler, events, list };
}

it('loads page after page until a short one', async () => {
  const { pager, events, list } = pagerOver(47);
  // The third page brings 7 of 20 items and closes the pager, so the fourth call resolves at once
  // and adds no event.
  for (let call = 0; call < 4; call++) await pager.requestNextPage();
  expect(events).toEqual([
    'first',
    'added 20 at 0, more',
    'next',
    'added 20 at 20, more',
    'next',
    'added 7 at 40, end',
  ]);
  expect(pager.data).toEqual(list);
});

it('shares a running request, and lets a listener ask for the next page', async () => {
  const { pager, handler, list } = pagerOver(30);
  // This runs while the first request is still starting, and must get the pending promise instead
  // of a second load.
  pager.on(PagerEvent.LoadingStarted, () => void pager.requestNextPage());
  pager.on(PagerEvent.DataChanged, () => void pager.requestNextPage());
  expect(pager.requestNextPage()).toBe(pager.requestNextPage());
  await delay(0);
  // The listener of the first change asks for the second page. That one has 10 items, so the
  // request after it is ignored.
  expect(handler).toHaveBeenCalledTimes(2);
  expect(pager.data).toEqual(list);
});

it('never shows a page that was asked for before it was cleared', async () => {
  const { pager, handler, events } = pagerOver(47);
  await pager.requestNextPage();
  const late = createDelegatedPromise<number[]>();
  handler.mockReturnValueOnce(late.promise);
  // Not awaited, because the promise of a dropped load never settles.
  void pager.requestNextPage();
  pager.clear();
  late.delegate.resolve([99]);
  await pager.requestNextPage();
  // The first three events belong to the first page and to the start of the load that is dropped.
  expect(events.slice(3)).toEqual(['removed 20 at 0, more', 'first', 'added 20 at 0, more']);
  expect(pager.data).not.toContain(99);
});

it('keeps its items and stops after a failure, and is silent after release', async () => {
  const { pager, handler, events } = pagerOver(47);
  await pager.requestNextPage();
  handler.mockRejectedValueOnce('offline');
  await expect(pager.requestNextPage()).rejects.toBe('offline');
  expect([pager.data.length, pager.hasMoreData]).toEqual([20, false]);
  pager.release();
  // A released pager resolves both kinds of request without calling the handler, so the failure
  // stays the last event.
  await Promise.all([pager.requestNextPage(), pager.requestRange(0, 10)]);
  expect(events.slice(3)).toEqual(['failed offline']);
});

// The first row needs ceil(45 / 20) = 3 pages. In the second, the start of 25 is rounded down to
// the page boundary at 20, and ceil(20 / 20) = 1 page follows. In the third, everything asked for
// is held, so no page is requested and the announcement counts 0 items.
it.each([
  { held: 0, from: 0, to: 45, event: 'added 60 at 0, more', length: 60 },
  { held: 20, from: 25, to: 45, event: 'added 20 at 20, more', length: 40 },
  { held: 20, from: 0, to: 10, event: 'added 0 at 20, more', length: 20 },
])('holding $held items, loads $from to $to as "$event"', async ({ held, from, to, event, length }) => {
  const { pager, events, list } = pagerOver(100);
  if (held) await pager.requestNextPage();
  await pager.requestRange(from, to);
  expect(events.at(-1)).toBe(event);
  expect(pager.data).toEqual(list.slice(0, length));
});
