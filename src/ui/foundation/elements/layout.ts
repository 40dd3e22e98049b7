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

export interface LayoutChangeEvent {
  readonly nativeEvent: { readonly layout: LayoutRectangle };
}

export type LayoutHandler = (event: LayoutChangeEvent) => void;

const handlers = new WeakMap<Element, LayoutHandler>();
let observer: ResizeObserver | undefined;

/** One observer serves all: each of its own would cost the browser a round of measuring. */
function getObserver(): ResizeObserver | undefined {
  if (typeof ResizeObserver === 'undefined') return undefined;
  observer ??= new ResizeObserver((entries) => {
    for (const { target } of entries) {
      if (!(target instanceof HTMLElement)) continue;
      const { offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height } = target;
      handlers.get(target)?.({ nativeEvent: { layout: { x, y, width, height } } });
    }
  });
  return observer;
}

/** A reference for an element, which tells `onLayout` its place and size at first and whenever its size changes. */
export function useLayoutRef(onLayout?: LayoutHandler, ref?: Ref<HTMLElement>): RefCallback<HTMLElement> {
  const report = useFunction((event: LayoutChangeEvent) => onLayout?.(event));
  return useCallback(
    (element) => {
      assignRef(ref, element);
      if (!element) return;
      handlers.set(element, report);
      getObserver()?.observe(element);
      return () => {
        observer?.unobserve(element);
        assignRef(ref, null);
      };
    },
    [ref, report],
  );
}
