import type { Ref, RefCallback } from 'react';
import { useCallback } from 'react';
import { assignRef } from '../hooks/refs';
import { useFunction } from '../hooks/useFunction';

/** In pixels of the canvas, from the element around it. */
export interface LayoutRectangle {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export type LayoutHandler = (layout: LayoutRectangle) => void;

const handlers = new WeakMap<Element, LayoutHandler>();
let observer: ResizeObserver | undefined;

/** Stands by itself: written where the observer is made, it would hold on to the first element for good. */
function reportSizes(entries: readonly ResizeObserverEntry[]): void {
  const reports = entries.flatMap(({ target }) => {
    if (!(target instanceof HTMLElement)) return [];
    const { offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height } = target;
    return [{ target, layout: { x, y, width, height } }];
  });
  // A handler that resizes something at once would make the browser report an error.
  setTimeout(() => {
    for (const { target, layout } of reports) handlers.get(target)?.(layout);
  });
}

/** One observer serves all: each of its own would cost the browser a round of measuring. */
function getObserver(): ResizeObserver | undefined {
  if (typeof ResizeObserver === 'undefined') return undefined;
  observer ??= new ResizeObserver(reportSizes);
  return observer;
}

/** A reference for an element, which tells `onLayout` its place and size at first and whenever its size changes. */
export function useLayoutRef(onLayout?: LayoutHandler, ref?: Ref<HTMLElement>): RefCallback<HTMLElement> {
  const report = useFunction((layout: LayoutRectangle) => onLayout?.(layout));
  return useCallback(
    (element) => {
      assignRef(ref, element);
      if (!element) return;
      handlers.set(element, report);
      getObserver()?.observe(element);
      return () => {
        observer?.unobserve(element);
        handlers.delete(element);
        assignRef(ref, null);
      };
    },
    [ref, report],
  );
}
