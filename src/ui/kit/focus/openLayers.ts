import { FocusLayerPriority } from './FocusLayerPriority';
import type { FocusParentNode } from './focusNodes';
import { isActive } from './focusNodes';

/** The layers whose leaves can have the focus. */
export interface OpenLayers {
  readonly top?: FocusParentNode;
  /** The static layer, unless the top one shuts it out. */
  readonly fixed?: FocusParentNode;
}

export function findOpenLayers(priorities: ReadonlyMap<FocusParentNode, number>): OpenLayers {
  let top: FocusParentNode | undefined;
  let fixed: FocusParentNode | undefined;
  let highest = Number.NEGATIVE_INFINITY;
  for (const [layer, priority] of priorities) {
    if (!isActive(layer)) continue;
    if (priority === FocusLayerPriority.Static) fixed = layer;
    else if (priority > highest || (priority === highest && (layer.layerOrder ?? 0) > (top?.layerOrder ?? 0))) {
      top = layer;
      highest = priority;
    }
  }
  const isShared = highest <= FocusLayerPriority.Root || top?.getProps().allowStaticLayerFocus;
  return { top, fixed: isShared ? fixed : undefined };
}
