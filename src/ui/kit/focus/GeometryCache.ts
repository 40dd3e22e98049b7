import type { Unsubscribe } from '../../../core/EventEmitter';
import type { FocusLeafNode } from './focusNodes';
import type { Rect } from './geometry';

export type LayoutWatcher = (onChange: () => void) => Unsubscribe;

/** A leaf is measured when an arrow first needs it, and not again until something may have moved. */
export class GeometryCache {
  private readonly rects = new Map<FocusLeafNode, Rect>();
  private stopWatching?: Unsubscribe;
  private movingUntilMs = 0;

  /** The layout is watched only while there is something to forget. */
  constructor(private readonly watchLayout?: LayoutWatcher) {}

  readonly measure = (leaf: FocusLeafNode): Rect | undefined => {
    const props = leaf.getProps();
    if (props.omitGeometryCaching || performance.now() < this.movingUntilMs) return props.measure();
    const rect = this.rects.get(leaf) ?? props.measure();
    if (rect) this.rects.set(leaf, rect);
    this.stopWatching ??= this.watchLayout?.(this.clear);
    return rect;
  };

  /** Nothing is kept of what is measured during a slide. That starts a frame or two late, hence the double time. */
  suspend(durationMs: number): void {
    this.movingUntilMs = Math.max(this.movingUntilMs, performance.now() + 2 * durationMs);
    this.clear();
  }

  readonly clear = (): void => {
    this.rects.clear();
    this.stopWatching?.();
    this.stopWatching = undefined;
  };
}
