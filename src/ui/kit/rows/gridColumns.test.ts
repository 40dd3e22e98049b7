import { expect, it } from 'vitest';
import { layOutColumns, shareOutColumns } from './gridColumns';

const space = { width: 1000, itemWidth: 300, minimumSpacing: 20, itemCount: 7 };

it.each([
  { what: 'spread from edge to edge', changes: {}, columns: [3, 50, 0] },
  { what: 'have even gaps when they would stand too far apart', changes: { maximumSpacing: 16 }, columns: [3, 25, 25] },
  { what: 'stay close together when one line is not even full', changes: { itemCount: 2 }, columns: [3, 20, 0] },
  { what: 'stand where they will be while the items are loading', changes: { itemCount: 0 }, columns: [3, 50, 0] },
  { what: 'are a single one in the middle', changes: { width: 500 }, columns: [1, 100, 100] },
])('columns $what', ({ changes, columns }) => {
  const { columnCount, spacing, indent } = layOutColumns({ ...space, ...changes });
  expect([columnCount, spacing, indent]).toEqual(columns);
});

it.each([
  { width: 1000, columns: 3, itemWidth: 320 },
  { width: 1160, columns: 4, itemWidth: 275 },
  { width: 200, columns: 1, itemWidth: 200 },
])('items of 300 share out $width as $columns columns of $itemWidth', ({ width, columns, itemWidth }) => {
  const { columnCount, scale } = shareOutColumns({ ...space, width });
  expect([columnCount, Math.round(300 * scale)]).toEqual([columns, itemWidth]);
});
