import { createContext } from 'react';
import { Direction } from '../input/nativeActions';
import type { FocusLeafNode, ScrollArea } from './focusNodes';
import { findLayer } from './focusNodes';
import type { Rect } from './geometry';
import { distanceTowards } from './geometry';

export const ScrollAreaContext = createContext<ScrollArea | undefined>(undefined);

interface Search {
  measure(leaf: FocusLeafNode): Rect | undefined;
  findNearest(candidates: readonly FocusLeafNode[]): FocusLeafNode | undefined;
}

/**
 * What is scrolled out of sight lies under its view's neighbours. So an arrow along a scroll view leaves it only at its
 * end, and one from outside goes to what is in sight: to a hidden leaf only if there is no other and its view lies ahead.
 */
export function findPastScrollAreas(
  from: FocusLeafNode,
  direction: Direction,
  candidates: readonly FocusLeafNode[],
  { measure, findNearest }: Search,
): FocusLeafNode | undefined {
  const own = areasOf(from);
  const isHorizontal = direction === Direction.Left || direction === Direction.Right;
  const views = new Map<ScrollArea, Rect | undefined>();
  const findHidingView = (leaf: FocusLeafNode) =>
    areasOf(leaf)
      .filter((area) => !own.includes(area))
      .map((area) => views.get(area) ?? views.set(area, area.measure()).get(area))
      .find((view) => view && !holdsMiddle(view, measure(leaf) ?? view));
  const liesAhead = (view?: Rect) => view && distanceTowards(direction, measure(from) ?? view, view) !== undefined;

  for (const scope of [...own.filter((area) => area.horizontal === isHorizontal), undefined]) {
    const leaves = scope ? candidates.filter((leaf) => areasOf(leaf).includes(scope)) : candidates;
    const target =
      findNearest(leaves.filter((leaf) => !findHidingView(leaf))) ??
      findNearest(leaves.filter((leaf) => liesAhead(findHidingView(leaf))));
    if (target) return target;
  }
  return undefined;
}

/** Innermost first. */
export function areasOf(leaf: FocusLeafNode): ScrollArea[] {
  const areas: ScrollArea[] = [];
  for (let area = leaf.getProps().scrollArea; area; area = area.parent) areas.push(area);
  // A modal that is declared in a scroll view is drawn elsewhere.
  return areas.filter(({ layer }) => layer === findLayer(leaf.parent));
}

function holdsMiddle(view: Rect, { left, right, top, bottom }: Rect): boolean {
  const [x, y] = [(left + right) / 2, (top + bottom) / 2];
  return view.left <= x && x <= view.right && view.top <= y && y <= view.bottom;
}
