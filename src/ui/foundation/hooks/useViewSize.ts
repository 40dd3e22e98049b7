import type { Size } from '../../../model/pictures/Picture';
import type { LayoutHandler, LayoutRectangle } from '../elements/layout';
import { createZeroSize } from '../sizes';
import { useFunction } from './useFunction';
import { useShallowComparedState } from './useShallowComparedState';

const NO_SIZE = createZeroSize();

/** For the view that is given the handler. One that only moves renders nothing. */
export function useViewSize(): readonly [Size, LayoutHandler] {
  const [size, setSize] = useShallowComparedState(NO_SIZE);
  const onLayout = useFunction(({ width, height }: LayoutRectangle) => setSize({ width, height }));
  return [size, onLayout];
}
