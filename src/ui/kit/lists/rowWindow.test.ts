/*
 * Checks which rows of a list are mounted as the view moves, from the placing of rows by length,
 * through single steps of the window, to the rows finally listed.
 */
import { describe, expect, it } from 'vitest';
import { listRows, nextWindow, placeRows } from './rowWindow';

describe('the mounted rows of a list', () => {
  // Row n starts at 10 * n, so the view of 50 used below is five rows long.
  const starts = placeRows(100, () => 10);

  it.each([
    ['grows by a batch towards a screen ahead', [0, 7], 0, [0, 9]],
    ['takes at once whatever is in sight', [0, 2], 0, [0, 7]],
    ['keeps two screens when the viewer moves on', [0, 30], 200, [9, 32]],
    ['stays as it is while it holds a screen on each side', [0, 32], 200, [0, 32]],
    ['takes a whole batch for one missing row', [9, 31], 200, [9, 33]],
    ['starts afresh after a jump', [0, 12], 500, [47, 59]],
    ['stops at the last row', [85, 99], 950, [85, 100]],
  ] as const)('%s', (_title, [first, end], offset, expected) => {
    // In the first case a screen ahead wants the rows up to 12, but one step adds a batch of 2 to
    // 7 and ends at 9.
    const next = nextWindow({ first, end }, starts, { start: offset, end: offset + 50 }, 2);
    expect([next.first, next.end]).toEqual(expected);
  });

  it('takes only a batch while no row has a length', () => {
    const unknown = placeRows(100, () => undefined);
    expect(nextWindow({ first: 0, end: 3 }, unknown, { start: 0, end: 50 }, 2)).toEqual({ first: 0, end: 5 });
  });

  it('estimates unknown rows by those that show something', () => {
    // The last row has no length and takes the average of 10 and 30. The row of length 0 keeps it,
    // so two rows start at 10.
    expect(placeRows(4, (row) => [10, 0, 30][row])).toEqual([0, 10, 10, 40, 60]);
  });

  it('holds the focused row and its neighbours wherever the window is', () => {
    // Row 0 brings row 1 along. Row -1, and the window's rows 10 and 11, lie outside the ten rows
    // and are dropped.
    expect(listRows({ first: 8, end: 12 }, 10, 0)).toEqual([0, 1, 8, 9]);
  });
});
