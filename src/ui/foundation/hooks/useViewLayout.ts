import { useMemo } from 'react';
import { createDelegatedPromise } from '../../../core/cancellation';
import type { Size } from '../../../model/pictures/Picture';
import type { LayoutHandler, LayoutRectangle } from '../elements/layout';
import { createZeroSize } from '../sizes';
import { useFunction } from './useFunction';
import { useLazyValue } from './useLazyValue';
import { useShallowComparedState } from './useShallowComparedState';

const NO_SIZE = createZeroSize();
const NO_LAYOUT = { x: 0, y: 0, ...NO_SIZE };

/** The view's last layout, zero until it is measured, and the handler for its `onLayout`. */
export function useViewLayout(): readonly [LayoutRectangle, LayoutHandler] {
  return useShallowComparedState<LayoutRectangle>(NO_LAYOUT);
}

/** The same for the size alone: a view that only moves renders nothing. */
export function useViewSize(): readonly [Size, LayoutHandler] {
  const [size, setSize] = useShallowComparedState(NO_SIZE);
  const onLayout = useFunction(({ width, height }: LayoutRectangle) => setSize({ width, height }));
  return [size, onLayout];
}

/** Keeps its size while it is not `active`. `key` is another text for each size. */
export function useCachedViewSize({ tag = 'view', active = true } = {}) {
  const [size, measure] = useViewSize();
  const onLayout = useFunction((layout: LayoutRectangle) => {
    if (active) measure(layout);
  });
  return useMemo(() => ({ size, onLayout, key: `${tag}-${size.width}x${size.height}` }), [size, onLayout, tag]);
}

export function useAwaitFirstLayout() {
  return useLazyValue(() => {
    const { promise, delegate } = createDelegatedPromise();
    return { awaitFirstLayout: () => promise, onLayout: () => delegate.resolve() };
  });
}
