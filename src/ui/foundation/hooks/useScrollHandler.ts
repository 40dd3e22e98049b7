import { isDesktopBrowser } from '../../../platform/flags';
import { useEventListener } from './useEventListener';

export interface NormalizedScrollEvent {
  readonly event: WheelEvent;
  /** In CSS pixels. */
  readonly deltaX: number;
  readonly deltaY: number;
}

/** By `deltaMode`: some browsers count a wheel's turn in lines or in pages. */
const PIXELS_PER_UNIT = [1, 40, 800];

export function getScrollEvent(): 'wheel' {
  return 'wheel';
}

export function normalizeScrollEvent(event: WheelEvent): NormalizedScrollEvent {
  const pixels = PIXELS_PER_UNIT[event.deltaMode] ?? 1;
  return { event, deltaX: event.deltaX * pixels, deltaY: event.deltaY * pixels };
}

/** Hears the mouse wheel anywhere in a desktop browser's window, while a handler is given. */
export function useScrollHandler(handler?: (scroll: NormalizedScrollEvent) => void): void {
  const isActive = isDesktopBrowser && handler !== undefined;
  useEventListener(getScrollEvent(), (event) => handler?.(normalizeScrollEvent(event)), window, isActive);
}
