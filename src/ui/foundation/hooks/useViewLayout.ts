import { useMemo } from 'react';
import { createDelegatedPromise } from '../../../core/cancellation';
import type { Size } from '../../../model/pictures/Picture';
import type { LayoutChangeEvent, LayoutRectangle } from '../elements/layout';
import { createZeroSize } from '../sizes';
import { useFunction } from './useFunction';
import { useLazyValue } from './useLazyValue';
import { useShallowComparedState } from './useShallowComparedState';

export type LayoutHandler = (event: LayoutChangeEvent) => void;

const NO_SIZE = createZeroSize();
const NO_LAYOUT = { x: 0, y: 0, ...NO_SIZE };

/** The view's last layout, zero until it is measured, and the handler for its `onLayout`. */
export function useViewLayout(): readonly [LayoutRectangle, LayoutHandler] {
  const [layout, setLayout] = useShallowComparedState(NO_LAYOUT);
  const onLayout = useFunction(({ nativeEvent }: LayoutChangeEvent) => {
    const { x, y, width, height } = nativeEvent.layout;
    setLayout({ x, y, width, height });
  });
  return [layout, onLayout];
}

/** The same for the size alone: a view that only moves renders nothing. */
export function useViewSize(): readonly [Size, LayoutHandler] {
  const [size, setSize] = useShallowComparedState(NO_SIZE);
  const onLayout = useFunction(({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSize({ width: layout.width, height: layout.height }),
  );
  return [size, onLayout];
}

/** Keeps its size while it is not `active`. `key` is another text for each size. */
export function useCachedViewSize({ tag = 'view', active = true } = {}) {
  const [size, measure] = useViewSize();
  const onLayout = useFunction((event: LayoutChangeEvent) => {
    if (active) measure(event);
  });
  return useMemo(() => ({ size, onLayout, key: `${tag}-${size.width}x${size.height}` }), [size, onLayout, tag]);
}

export function useAwaitFirstLayout() {
  return useLazyValue(() => {
    const { promise, delegate } = createDelegatedPromise();
    return { awaitFirstLayout: () => promise, onLayout: () => delegate.resolve() };
  });
}
