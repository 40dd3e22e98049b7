import { expect, it } from 'vitest';
import { createGridLayout } from './gridLayout';

const grid = { gridSize: { width: 1000, height: 1080 }, itemSize: { width: 200, height: 300 }, headerHeight: 0 };

it.each([
  { width: 1000, maximumSpacing: undefined, itemsPerRow: 4, spacing: 66.67, fifth: { row: 1, column: 1 } },
  { width: 1000, maximumSpacing: 40, itemsPerRow: 4, spacing: 40, fifth: { row: 1, column: 1 } },
  { width: 300, maximumSpacing: undefined, itemsPerRow: 1, spacing: 20, fifth: { row: 5, column: 0 } },
  { width: 210, maximumSpacing: undefined, itemsPerRow: 0, spacing: 20, fifth: { row: 0, column: 0 } },
])('fits $itemsPerRow items, $spacing apart, into $width', ({ width, maximumSpacing, itemsPerRow, spacing, fifth }) => {
  const layout = createGridLayout({ ...grid, gridSize: { width, height: 1080 }, minimumSpacing: 20, maximumSpacing });
  expect(layout.itemsPerRow).toBe(itemsPerRow);
  expect(layout.getItemLayout(0, 1).left - 200).toBeCloseTo(spacing);
  expect(layout.calculateItemPositionForIndex(5)).toEqual(fifth);
});

it('places items below the header and within the insets', () => {
  const layout = createGridLayout({ ...grid, rowSpacing: 60, insets: { top: 5, left: 7 }, headerHeight: 100 });
  expect(layout.getItemLayout(2, 3)).toEqual({ position: 'absolute', top: 825, left: 607, width: 200, height: 300 });
  expect(layout.rowsPerScreen).toBe(3);
});

it.each([
  { screens: 2, index: 25, from: 0, to: 13 },
  { screens: 1.5, index: 25, from: 0, to: 11 },
  { screens: 2, index: 100, from: 12, to: 28 },
  { screens: Infinity, index: 100, from: 0, to: Infinity },
])('keeps the rows $from to $to around item $index', ({ screens, index, from, to }) => {
  expect(createGridLayout(grid, screens).getVisibleRows(index)).toEqual({ from, to });
});

it('stays finite before anything is measured', () => {
  const layout = createGridLayout({ ...grid, itemSize: { width: 0, height: 0 } }, 2);
  expect([layout.itemsPerRow, layout.rowsPerScreen, layout.getVisibleRows(3)]).toEqual([0, 0, { from: 3, to: 3 }]);
});
