/*
 * Runs the controller without React, on fake timers and a source that hands out small pages with a
 * delay. The helper `open` loads a list over one props object that a test can alter, and then the
 * test calls the controller as the hooks would. What counts is the ids reported as focused, the
 * entries written as one string, and the offsets.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createAsyncIteratorFromArray, mapPages } from '../../../../core/pages';
import { bindFakePlatform } from '../../../../platform/fake/fakePlatform';
import { FiniteListController } from './FiniteListController';
import type { FiniteListItem, FiniteListProps } from './finiteListProps';
import { idOf, ListMode, ScrollMode } from './finiteListProps';

type Props = FiniteListProps<FiniteListItem>;

const PAGE_MS = 10;
/**
 * The async variant also lets promises settle between timers, which fetching page after page
 * depends on.
 */
const pass = (ms = 1000) => vi.advanceTimersByTimeAsync(ms);
/**
 * Each character stands for one id, so 'cd' selects both `c` and `d`.
 */
const selecting = (ids: string) => ({ isItemSelected: (item: FiniteListItem) => ids.includes(`${idOf(item)}`) });

/** A record for each letter and a number for each digit, two to a page. */
function source(letters: string, fails = (_page: FiniteListItem[]) => false) {
  // '0ab1ca' becomes 0, a, b, 1, c, a, with the letters as records.
  const items = [...letters].map((id) => (id >= 'a' ? { id } : Number(id)));
  const dataFetcherFactory = () =>
    mapPages(createAsyncIteratorFromArray(items, 2), async (page) => {
      await new Promise((resolve) => setTimeout(resolve, PAGE_MS));
      if (fails(page)) throw new Error('Outage');
      return page;
    });
  return { dataFetcherFactory };
}

/** Three items are in sight. */
function open(changes: Partial<Props> = {}) {
  const reported: string[] = [];
  const props: Props = {
    ...source('abcdefghijklmnop'),
    itemsPerPage: 2,
    getItemLayout: () => ({ width: 10, height: 100 }),
    renderItem: () => null,
    onFocusChange: (item) => reported.push(`${idOf(item)}`),
    ...changes,
  };
  // The controller asks for its props each time it needs them, so `change` has an effect without a
  // new controller.
  const list = new FiniteListController(() => props);
  list.load();
  list.setViewLength(300);
  const change = (next: Partial<Props>) => Object.assign(props, next);
  // A placeholder has no id and shows as '_'. The number 0 is kept, since only a missing id is
  // replaced.
  const readIds = () => list.entries.map(({ data }) => idOf(data) ?? '_').join('');
  return { list, reported, change, readIds };
}

beforeEach(() => {
  vi.useFakeTimers();
  bindFakePlatform();
});
afterEach(() => void vi.useRealTimers());

it('shows placeholders, reads only a little ahead, and skips what takes no focus', async () => {
  const onDataAvailable = vi.fn();
  const { list, reported, readIds } = open({
    isItemFocusable: (item) => !'ac'.includes(`${idOf(item)}`),
    onDataAvailable,
  });
  expect(readIds()).toBe('__');
  await pass();
  // With `b` focused the offset is 100 and the view ends at 400. After four items the first
  // placeholder starts at 400, which is not beyond the view, so a third page is read. After six it
  // starts at 600, and reading stops.
  expect(readIds()).toBe('abcdef__');
  list.move(1);
  await pass();
  expect([list.move(-1), list.move(-1)]).toEqual([true, false]);
  expect(reported).toEqual(['b', 'd', 'b']);
  expect(onDataAvailable.mock.calls).toEqual([[{ id: 'b' }]]);
});

it('holds plain values, and what comes again on a later page', async () => {
  const { list, reported, readIds } = open({
    ...source('0ab1ca'),
    isItemFocusable: (item) => typeof item === 'object',
  });
  await pass();
  while (list.move(1)) await pass();
  expect([readIds(), reported.join('')]).toEqual(['0ab1ca', 'abca']);
  // The second `a` has a count of 1 in its key and the first a count of 0, so all six differ.
  expect(new Set(list.entries.map(({ key }) => key)).size).toBe(6);
});

it('opens at the selected item, stays within the selected group, and obeys only the latest search', async () => {
  const { list, reported, change } = open(selecting('cd'));
  await pass();
  list.move(1);
  // 'cd' changes nothing, as `d` is focused already, and `b` is at hand. The search for `p` is
  // overtaken by the one for `k`, so `p` is never reported.
  for (const ids of ['cd', 'b', 'p', 'k']) {
    change(selecting(ids));
    list.moveToSelected();
  }
  await pass();
  expect(reported).toEqual(['c', 'd', 'b', 'k']);

  // No item matches, so the source is read to its end and the list falls back to the first item.
  change(selecting('z'));
  list.moveToSelected();
  await pass();
  expect(list.focusedItem).toEqual({ id: 'a' });
});

it('shows what it has when a page fails, and the rest once the source is back', async () => {
  let isDown = true;
  const { list, readIds } = open(source('abcde', ([first]) => isDown && idOf(first) === 'c'));
  await pass(PAGE_MS);
  // The second move lands on a placeholder. When its page fails the placeholders go, and the focus
  // falls back to `b`.
  list.move(1);
  list.move(1);
  expect(list.focusedItem).toBeUndefined();
  await pass();
  expect([readIds(), idOf(list.focusedItem)]).toEqual(['ab', 'b']);
  isDown = false;
  await pass(3000);
  expect([readIds(), idOf(list.focusedItem)]).toEqual(['abcde', 'b']);
});

it('keeps the focused item through a new source, and reports nothing once it is gone', async () => {
  const { list, reported, change, readIds } = open({ ...source('abc'), ...selecting('c') });
  await pass();
  change(source('bc'));
  list.load();
  expect(readIds()).toContain('abc');
  await pass();
  // `c` has moved from place 2 to 1. It is found by its id and not reported a second time.
  expect([readIds(), list.focusedIndex]).toEqual(['bc', 1]);
  change(source('xy'));
  list.load();
  list.dispose();
  await pass();
  expect(reported).toEqual(['c']);
});

// The content is 500 long and the view 300. By pages, `d` ends at 400 and would start the view at
// 300, but 200 is the furthest the content goes. The last move finds no further item: only the
// carousel wraps to `a`, at (0 + 100 - 300) / 2 = -100.
it.each<[string, Partial<Props>, number[]]>([
  ['a fixed position', { fixedFocusPosition: 50 }, [50, 150, 250, 350, 350]],
  ['pages', { scrollMode: ScrollMode.Page }, [0, 0, 200, 200, 200]],
  ['a carousel', { listMode: ListMode.Carousel }, [0, 100, 200, 300, -100]],
])('scrolls by %s', async (_, props, offsets) => {
  // Five items never exceed a page of five, so the list reads its source to the end before the
  // first move.
  const { list } = open({ ...source('abcde'), ...props, itemsPerPage: 5 });
  await pass();
  const moveOn = () => {
    list.move(1);
    return list.offset;
  };
  expect(offsets.map(moveOn)).toEqual(offsets);
});
