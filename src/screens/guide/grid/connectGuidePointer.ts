import { getScreenInfo } from '../../../ui/foundation/screenInfo';
import { isHoverIntended } from '../../../ui/kit/focus/pointer';
import type { FocusLeafHandle } from '../../../ui/kit/focus/useFocusLeaf';
import { readWheel } from '../../../ui/kit/input/wheel';
import type { GuideGrosso } from './GuideGrosso';

/** A shorter way is that of an unsteady hand. */
const LEAST_DRAG = 10;
/** Of one line, for a browser that counts the wheel's turns in lines. */
const LINE_HEIGHT = 40;
/** Only a wheel that turns by notches has such large steps. */
const NOTCH = 40;

/** The mouse on a guide: it hovers, clicks, drags and turns its wheel in both directions. */
export function connectGuidePointer(body: HTMLElement, guide: GuideGrosso, leaf: FocusLeafHandle): () => void {
  let dragged: { x: number; y: number; hasMoved: boolean } | undefined;

  /** In layout units, from the corner where reading begins. */
  const locate = ({ clientX, clientY }: MouseEvent) => {
    const { left, right, top } = body.getBoundingClientRect();
    const { scale } = getScreenInfo();
    return { x: (guide.isRtl ? right - clientX : clientX - left) / scale, y: (clientY - top) / scale };
  };
  const listeners = {
    mousedown(event: MouseEvent) {
      // The browser would select texts, and take the focus away.
      event.preventDefault();
      if (event.button === 0) dragged = { ...locate(event), hasMoved: false };
    },
    mousemove(event: MouseEvent) {
      const { x, y } = locate(event);
      if (dragged && event.buttons === 0) dragged = undefined;
      if (!dragged) {
        if (isHoverIntended(event) && leaf.forceFocus()) guide.pointAt(x, y);
        return;
      }
      const [distanceX, distanceY] = [dragged.x - x, dragged.y - y];
      if (!dragged.hasMoved && Math.hypot(distanceX, distanceY) < LEAST_DRAG) return;
      dragged = { x, y, hasMoved: true };
      guide.scrollBy(distanceX, distanceY);
    },
    click(event: MouseEvent) {
      const wasDragged = dragged?.hasMoved;
      dragged = undefined;
      if (wasDragged || !leaf.forceFocus()) return;
      const { x, y } = locate(event);
      guide.pressAt(x, y);
    },
    wheel(event: WheelEvent) {
      if (event.ctrlKey || !leaf.forceFocus()) return;
      const { isSideways, distance } = readWheel(event, guide.isRtl ? -1 : 1);
      const way = event.deltaMode === 0 ? distance / getScreenInfo().scale : distance * LINE_HEIGHT;
      guide.scrollBy(isSideways ? way : 0, isSideways ? 0 : way, Math.abs(way) >= NOTCH);
    },
  };
  const entries = Object.entries(listeners) as [keyof typeof listeners, EventListener][];
  for (const [name, listener] of entries) body.addEventListener(name, listener, { passive: name === 'wheel' });
  return () => {
    for (const [name, listener] of entries) body.removeEventListener(name, listener);
  };
}
