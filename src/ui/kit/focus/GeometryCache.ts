import type { Unsubscribe } from '../../../core/EventEmitter';
import type { FocusLeafNode } from './focusNodes';
import type { Rect } from './geometry';

export type LayoutWatcher = (onChange: () => void) => Unsubscribe;

/** A leaf is measured when an arrow first needs it, and not again until something may have moved. */
export class GeometryCache {
  private readonly rects = new Map<FocusLeafNode, Rect>();
  private stopWatching?: Unsubscribe;

  /** The layout is watched only while there is something to forget. */
  constructor(private readonly watchLayout?: LayoutWatcher) {}

  readonly measure = (leaf: FocusLeafNode): Rect | undefined => {
    const props = leaf.getProps();
    if (props.omitGeometryCaching) return props.measure();
    const rect = this.rects.get(leaf) ?? props.measure();
    if (rect) this.rects.set(leaf, rect);
    this.stopWatching ??= this.watchLayout?.(this.clear);
    return rect;
  };

  readonly clear = (): void => {
    this.rects.clear();
    this.stopWatching?.();
    this.stopWatching = undefined;
  };
}
