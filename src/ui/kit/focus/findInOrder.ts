import type { FocusLeafNode, FocusParentNode } from './focusNodes';
import { findLayer } from './focusNodes';

const viewOf = (leaf: FocusLeafNode) => leaf.getProps().getView?.();

/**
 * The leaf that follows in the document, or precedes; beyond the last one it begins anew. The layer `first` lies above the
 * others on the screen, wherever it stands in the document.
 */
export function findInOrder(
  from: FocusLeafNode | undefined,
  leaves: readonly FocusLeafNode[],
  isBackwards: boolean,
  first?: FocusParentNode,
): FocusLeafNode | undefined {
  const isBefore = (one: FocusLeafNode, other: FocusLeafNode) => {
    const [isFirst, isOtherFirst] = [one, other].map(
      ({ parent }) => first !== undefined && findLayer(parent) === first,
    );
    return isFirst === isOtherFirst ? precedes(one, other) : isFirst;
  };
  const ordered = leaves.filter(viewOf).sort((one, other) => (isBefore(one, other) ? -1 : 1));
  if (isBackwards) ordered.reverse();
  const next = from && ordered.find((leaf) => (isBackwards ? isBefore(leaf, from) : isBefore(from, leaf)));
  return next ?? ordered[0];
}

function precedes(one: FocusLeafNode, other: FocusLeafNode): boolean {
  const [view, otherView] = [viewOf(one), viewOf(other)];
  return Boolean(view && otherView && view.compareDocumentPosition(otherView) & Node.DOCUMENT_POSITION_FOLLOWING);
}
