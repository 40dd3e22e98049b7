import { withinBoundaries } from '../../../../core/numbers';

/** The tiles of a row that are in sight. */
export interface PagedWindow {
  readonly first: number;
  readonly visible: number;
  readonly count: number;
}

export function isInWindow(index: number, { first, visible }: PagedWindow): boolean {
  return first <= index && index < first + visible;
}

export function limitFirstIndex(wanted: number, { visible, count }: PagedWindow): number {
  return withinBoundaries(0, count - visible, wanted);
}

/** A selected tile that is out of sight comes to the middle. Without one (-1) the row returns to its start. */
export function getFirstIndexForSelection(index: number, window: PagedWindow): number {
  const wanted = isInWindow(index, window) ? window.first : index - Math.floor(window.visible / 2);
  return limitFirstIndex(wanted, window);
}

/** Keeps `lookAhead` tiles in sight on both sides of the focused one. */
export function getFirstIndexForFocus(index: number, window: PagedWindow, lookAhead: number): number {
  const least = index + lookAhead + 1 - window.visible;
  return limitFirstIndex(Math.max(least, Math.min(window.first, index - lookAhead)), window);
}

export function getPages({ first, visible, count }: PagedWindow) {
  const pageCount = visible > 0 ? Math.ceil(count / visible) : 0;
  return { pageCount, currentPage: first + visible === count ? pageCount - 1 : Math.floor(first / visible) };
}
