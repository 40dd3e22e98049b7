import type { EnterStrategy, FocusLeafNode, FocusParentNode } from './focusNodes';
import { ancestorsOf } from './focusNodes';
import type { Rect } from './geometry';
import { distanceBetween } from './geometry';

export interface Entry {
  /** The leaves that can take the focus now, in the order of their mounting. */
  readonly candidates: readonly FocusLeafNode[];
  measure(leaf: FocusLeafNode): Rect | undefined;
  /** Where an arrow points. Parents without a rule of their own let it through. */
  readonly target?: FocusLeafNode;
}

/** The leaf at which the focus enters a parent: each parent on the way down picks one of its children. */
export function findEntry(
  parent: FocusParentNode,
  { candidates, measure, target }: Entry,
  strategy: EnterStrategy | undefined = parent.getProps().enterStrategy,
): FocusLeafNode | undefined {
  const inside = candidates.filter((leaf) => ancestorsOf(leaf).includes(parent));
  if (parent.lastFocused && inside.includes(parent.lastFocused)) return parent.lastFocused;

  const groupOf = (leaf: FocusLeafNode) => {
    const around = ancestorsOf(leaf);
    return around.slice(0, around.indexOf(parent)).findLast((ancestor) => !ancestor.getProps().isGuard);
  };
  const aim = target && inside.includes(target) ? target : findNeighbour(parent, inside, measure);
  let chosen: FocusLeafNode | undefined;
  if (strategy === 'topLeft') chosen = findAtCorner(inside, measure, parent.getProps().isRtl);
  else if (!strategy) chosen = aim;
  chosen ??= findLeast(inside, (leaf) => -((groupOf(leaf) ?? leaf).getProps().focusPriority ?? 0));

  const group = chosen && groupOf(chosen);
  return group ? findEntry(group, { candidates: inside, measure, target: aim }) : chosen;
}

/** What remains beside a vanished leaf. What has come in its place is entered like any new content. */
function findNeighbour({ vacated }: FocusParentNode, leaves: readonly FocusLeafNode[], measure: Entry['measure']) {
  if (!vacated) return undefined;
  return findLeast(leaves, (leaf) => {
    const rect = vacated.neighbours.has(leaf) ? measure(leaf) : undefined;
    return rect && distanceBetween(vacated.place, rect);
  });
}

function findAtCorner(leaves: readonly FocusLeafNode[], measure: Entry['measure'], isRtl = false) {
  const corners = leaves.flatMap((leaf) => {
    const rect = measure(leaf);
    return rect ? [{ leaf, x: isRtl ? -rect.right : rect.left, y: rect.top }] : [];
  });
  const start = Math.min(...corners.map(({ x }) => x));
  const top = Math.min(...corners.map(({ y }) => y));
  return findLeast(corners, ({ x, y }) => Math.hypot(x - start, y - top))?.leaf ?? leaves[0];
}

/** The first of equals. An item without a cost is passed over. */
export function findLeast<Item>(items: readonly Item[], costOf: (item: Item) => number | undefined): Item | undefined {
  let best: Item | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const item of items) {
    const cost = costOf(item);
    if (cost === undefined || cost >= least) continue;
    best = item;
    least = cost;
  }
  return best;
}
