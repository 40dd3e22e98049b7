import { expect, it } from 'vitest';
import { hasAll, hasNone, Selection } from './Selection';

const a = { id: 'a' };
const b = { id: 'b' };
const none = () => new Selection<typeof a>();
const all = () => none().selectAll(true);

it.each([
  { what: 'nothing', selection: none(), more: false, is: 'none', size: 0 },
  { what: 'one', selection: none().select(a, true), more: false, is: 'some', size: 1 },
  { what: 'each', selection: none().select(a, true).select(b, true), more: false, is: 'all', size: 2 },
  { what: 'each', selection: none().select(a, true).select(b, true), more: true, is: 'some', size: 2 },
  { what: 'all', selection: all(), more: true, is: 'all', size: 2 },
  { what: 'all but one', selection: all().select(a, false), more: true, is: 'some', size: 1 },
  { what: 'all, one anew', selection: all().select(a, false).select(a, true), more: false, is: 'all', size: 2 },
  { what: 'all but each', selection: all().select(a, false).select(b, false), more: false, is: 'none', size: 0 },
  { what: 'all but each', selection: all().select(a, false).select(b, false), more: true, is: 'some', size: 0 },
  { what: 'all undone', selection: all().select(a, false).selectAll(false), more: true, is: 'none', size: 0 },
])('counts $what as $is when more pages are $more', ({ selection, more, is, size }) => {
  expect(hasAll(selection, [a, b], more)).toBe(is === 'all');
  expect(hasNone(selection, [a, b], more)).toBe(is === 'none');
  expect(selection.getSelectedSize([a, b])).toBe(size);
});

it('never hands out a deselected item, also after the list was fetched again', () => {
  const selection = all().select(a, false);
  expect(selection.filterDeselectedItems([{ id: 'a' }, { id: 'b' }])).toEqual([b]);
  expect(selection.getSelectedItems()).toEqual([]);
});

it('holds nothing once the only picked item has left the list, unless that has more pages', () => {
  const selection = none().select(a, true);
  expect([hasNone(selection, [b]), hasNone(selection, [b], true)]).toEqual([true, false]);
});

it('leaves the original alone when its clone changes', () => {
  const original = none().select(a, true);
  expect(original.clone().select(b, true).getSelectedItems()).toEqual([a, b]);
  expect(original.getSelectedItems()).toEqual([a]);
});

it('leaves out what can’t be selected, whether that is picked or all are', () => {
  const selection = new Selection<typeof a>(({ id }) => id !== 'b').select(a, true).select(b, true);
  expect([selection.getSelectedItems(), hasAll(selection, [a, b])]).toEqual([[a], true]);
  expect(selection.clone().selectAll(true).filterDeselectedItems([a, b])).toEqual([a]);
});
