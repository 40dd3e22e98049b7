import type { FocusLeafNode } from './focusNodes';

const viewOf = (leaf: FocusLeafNode) => leaf.getProps().getView?.();

/** The leaf that follows in the document, or precedes; beyond the last one it begins anew. */
export function findInOrder(
  from: FocusLeafNode | undefined,
  leaves: readonly FocusLeafNode[],
  isBackwards: boolean,
): FocusLeafNode | undefined {
  const ordered = leaves.filter(viewOf).sort((one, other) => (isBefore(one, other) ? -1 : 1));
  if (isBackwards) ordered.reverse();
  const next = from && ordered.find((leaf) => (isBackwards ? isBefore(leaf, from) : isBefore(from, leaf)));
  return next ?? ordered[0];
}

function isBefore(one: FocusLeafNode, other: FocusLeafNode): boolean {
  const [view, otherView] = [viewOf(one), viewOf(other)];
  return Boolean(view && otherView && view.compareDocumentPosition(otherView) & Node.DOCUMENT_POSITION_FOLLOWING);
}
