import type { Unsubscribe } from '../../../core/EventEmitter';
import type { FocusLeafNode, ScrollArea } from './focusNodes';
import type { Rect } from './geometry';
import { areasOf } from './scrollAreas';

export type LayoutWatcher = (onChange: () => void) => Unsubscribe;

export type Measure = (leaf: FocusLeafNode) => Rect | undefined;

/**
 * A leaf is measured when an arrow first needs it, and not again until something may have moved. In a view that slides
 * its content, its place is kept relative to that content: after a slide only the content is measured.
 */
export class GeometryCache {
  private readonly rects = new Map<FocusLeafNode, Rect>();
  private stopWatching?: Unsubscribe;
  private movingUntilMs = 0;

  /** The layout is watched only while there is something to forget. */
  constructor(private readonly watchLayout?: LayoutWatcher) {}

  /** What it answers holds for one search, during which nothing moves. */
  beginSearch(): Measure {
    const isMoving = performance.now() < this.movingUntilMs;
    const origins = new Map<ScrollArea, Rect | undefined>();
    return (leaf) => {
      const props = leaf.getProps();
      if (props.omitGeometryCaching || isMoving) return props.measure();
      const area = props.scrollArea && areasOf(leaf).find(({ measureContent }) => measureContent);
      if (area && !origins.has(area)) origins.set(area, area.measureContent?.());
      const origin = area && origins.get(area);

      const kept = this.rects.get(leaf);
      if (kept) return origin ? shift(kept, origin.left, origin.top) : kept;
      const rect = props.measure();
      if (rect) this.rects.set(leaf, origin ? shift(rect, -origin.left, -origin.top) : rect);
      this.stopWatching ??= this.watchLayout?.(this.clear);
      return rect;
    };
  }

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

function shift({ left, top, right, bottom }: Rect, x: number, y: number): Rect {
  return { left: left + x, top: top + y, right: right + x, bottom: bottom + y };
}
