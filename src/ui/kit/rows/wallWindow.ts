import type { WallFocus, WallRow } from './WallFocus';

/** Indexes of items; `to` is exclusive. */
export interface ItemRange {
  readonly from: number;
  readonly to: number;
}

/** What is mounted of a wall, by row id. */
export type WallWindow = ReadonlyMap<string, ItemRange>;

/** How far beyond the screen a window reaches. */
interface Reach {
  readonly rows: number;
  readonly items: number;
  /** Further items on each side of the focused row. */
  readonly focusedItems: number;
}

const IN_SIGHT: Reach = { rows: 0, items: 0, focusedItems: 0 };
const NEXT_MOVE: Reach = { rows: 1, items: 1, focusedItems: 1 };
const HELD_KEY: Reach = { rows: 1, items: 1, focusedItems: 3 };
/**
 * About a screenful more in each row, so that a viewer who enters one can look along it without any mounting. Where the
 * focus is, a key can be held for two seconds: on the way, mounting is most of what it costs.
 */
const AT_REST: Reach = { rows: 2, items: 6, focusedItems: 30 };

/** About one frame's work on a slow television. */
const ITEMS_IN_A_SLICE = 4;

/** Adds what is on screen and nothing else: for the first frame, and for rows that have just come. */
export function coverScreen(wall: WallFocus, mounted: WallWindow): WallWindow {
  return extend(wall, mounted, getWindow(wall, IN_SIGHT));
}

/** Answers `mounted` itself while that will do for one more move, else a window with room for several. */
export function keepAhead(wall: WallFocus, mounted: WallWindow): WallWindow {
  return covers(wall, mounted, NEXT_MOVE) ? mounted : extend(wall, mounted, getWindow(wall, HELD_KEY));
}

/** A few items more, the nearest first. Answers `mounted` itself when the window is complete. */
export function growBySlice(wall: WallFocus, mounted: WallWindow): WallWindow {
  for (const reach of [NEXT_MOVE, HELD_KEY, AT_REST]) {
    for (const [id, wanted] of getWindow(wall, reach)) {
      const held = mounted.get(id) ?? { from: wanted.from, to: wanted.from };
      if (contains(mounted.get(id), wanted)) continue;
      const slice =
        held.to < wanted.to
          ? { from: Math.max(held.to, wanted.from), to: Math.max(held.to, wanted.from) + ITEMS_IN_A_SLICE }
          : { from: Math.min(held.from, wanted.to) - ITEMS_IN_A_SLICE, to: Math.min(held.from, wanted.to) };
      return extend(wall, mounted, new Map([[id, slice]]));
    }
  }
  return mounted;
}

export function isScreenCovered(wall: WallFocus, mounted: WallWindow): boolean {
  return covers(wall, mounted, IN_SIGHT);
}

export function isInSight(wall: WallFocus, rowId: string, index: number): boolean {
  return contains(getWindow(wall, IN_SIGHT).get(rowId), { from: index, to: index + 1 });
}

function covers(wall: WallFocus, mounted: WallWindow, reach: Reach): boolean {
  return [...getWindow(wall, reach)].every(([id, range]) => contains(mounted.get(id), range));
}

function getWindow(wall: WallFocus, reach: Reach): WallWindow {
  const rows = wall.rows.slice(
    Math.max(0, wall.scroll.topRowIndex - reach.rows),
    wall.scroll.getLastVisibleRowIndex() + 1 + reach.rows,
  );
  return new Map(rows.map((row) => [row.id, getRange(wall, row, reach)]));
}

function getRange(wall: WallFocus, row: WallRow, reach: Reach): ItemRange {
  const { width, inset, columnCount } = wall.viewport;
  const inSight = columnCount ?? Math.ceil((width - inset) / row.itemWidth);
  if (row.items.length === 0) return { from: 0, to: inSight };
  const { first } = wall.getPlace(row);
  const beyond = reach.items + (row === wall.row ? reach.focusedItems : 0);
  // The item before the first reaches into the margin.
  return { from: Math.max(0, first - 1 - beyond), to: Math.min(row.items.length, first + inSight + beyond) };
}

/** Whatever lies outside the widest window is dropped on the way, which bounds the number of elements. */
function extend(wall: WallFocus, mounted: WallWindow, added: WallWindow): WallWindow {
  const extended = new Map<string, ItemRange>();
  for (const [id, bounds] of getWindow(wall, AT_REST)) {
    const ranges = [mounted.get(id), added.get(id)].filter((range): range is ItemRange => overlaps(range, bounds));
    if (ranges.length === 0) continue;
    extended.set(id, {
      from: Math.max(bounds.from, Math.min(...ranges.map(({ from }) => from))),
      to: Math.min(bounds.to, Math.max(...ranges.map(({ to }) => to))),
    });
  }
  return extended;
}

function contains(outer: ItemRange | undefined, inner: ItemRange): boolean {
  return outer !== undefined && outer.from <= inner.from && inner.to <= outer.to;
}

function overlaps(range: ItemRange | undefined, other: ItemRange): boolean {
  return range !== undefined && range.from < other.to && other.from < range.to;
}
