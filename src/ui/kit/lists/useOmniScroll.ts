import { useFunction } from '../../foundation/hooks/useFunction';
import { useLazyValue } from '../../foundation/hooks/useLazyValue';
import type { OmniScrollOptions } from './PanGesture';
import { PanGesture } from './PanGesture';

/**
 * Give `gestureHandler` to a `GestureDetector`. A coast is one change of a position, told as it begins:
 * `getValue(Infinity)` is where it will end.
 */
export function useOmniScroll(options: OmniScrollOptions): { readonly gestureHandler: PanGesture } {
  const getOptions = useFunction(() => options);
  return useLazyValue(() => ({ gestureHandler: new PanGesture(getOptions) }));
}
