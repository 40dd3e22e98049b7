import { withinBoundaries } from '../../../core/numbers';
import type { Span } from './scrollGeometry';

/** Rows from `first` up to, and without, `end`. */
export interface RowWindow {
  readonly first: number;
  readonly end: number;
}

/** In lengths of the view, on either side of it. More is kept than is mounted, so that turning round costs nothing. */
const MOUNTED_SCREENS = 1;
const KEPT_SCREENS = 2;

/** Where each row starts, and after them where the last ends. A row of unknown length counts as an average one. */
export function placeRows(count: number, findLength: (row: number) => number | undefined): number[] {
  const lengths = Array.from({ length: count }, (_, row) => findLength(row));
  // Rows that show nothing, such as empty swimlanes, say nothing of the others.
  const known = lengths.filter((length): length is number => Boolean(length));
  const average = known.reduce((sum, length) => sum + length, 0) / Math.max(1, known.length);
  let position = 0;
  return [0, ...lengths.map((length) => (position += length ?? average))];
}

/** The rows that touch the span, and one more on each side for the focus to go to. */
function rowsAround(starts: readonly number[], { start, end }: Span): RowWindow {
  const count = starts.length - 1;
  const countUpTo = (position: number) => {
    const index = starts.findIndex((rowStart) => rowStart > position);
    return index < 0 ? starts.length : index;
  };
  return { first: withinBoundaries(0, count - 1, countUpTo(start) - 2), end: Math.min(countUpTo(end) + 1, count) };
}

/**
 * One step towards the rows that should be mounted: all that are in sight, and `batch` more on each side. Rows come by
 * whole batches and go only then, so that most keys leave the list as it is.
 */
export function nextWindow(current: RowWindow, starts: readonly number[], sight: Span, batch: number): RowWindow {
  const count = starts.length - 1;
  // While no row has a length, all of them would seem to be in sight.
  if (starts[count] === 0) return { first: 0, end: Math.min(count, current.end + batch) };

  const around = (screens: number) => {
    const reach = screens * (sight.end - sight.start);
    return rowsAround(starts, { start: sight.start - reach, end: sight.end + reach });
  };
  const [seen, wanted, kept] = [around(0), around(MOUNTED_SCREENS), around(KEPT_SCREENS)];
  const from = current.first < seen.end && current.end > seen.first ? current : seen;
  if (current.first <= wanted.first && current.end >= wanted.end && current.end <= count) return current;
  const first = from.first > wanted.first ? from.first - batch : from.first;
  const end = from.end < wanted.end ? from.end + batch : from.end;
  return { first: withinBoundaries(kept.first, seen.first, first), end: withinBoundaries(seen.end, kept.end, end) };
}

/** The window's rows in order, with the focused row and its neighbours: the wheel must not scroll the focus away. */
export function listRows({ first, end }: RowWindow, count: number, focusedRow?: number): number[] {
  const inWindow = Array.from({ length: Math.max(0, end - first) }, (_, index) => first + index);
  const held = focusedRow === undefined ? [] : [focusedRow - 1, focusedRow, focusedRow + 1];
  return [...new Set([...inWindow, ...held])].filter((row) => row >= 0 && row < count).sort((a, b) => a - b);
}
