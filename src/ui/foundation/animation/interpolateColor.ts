import { parseColor } from '../theme/color';
import type { AnimatedNode } from './AnimatedValue';
import type { Interpolation } from './interpolate';

/** A colour can't be animated by the compositor: on a key's path, fade a second view in instead. */
export function interpolateColor(
  value: AnimatedNode,
  { inputRange, outputRange }: Interpolation<string>,
): AnimatedNode<string> {
  const texts = outputRange
    .map(parseColor)
    .map(({ red, green, blue, alpha }) => `rgba(${red}, ${green}, ${blue}, ${alpha})`);
  return value.interpolateText({ inputRange, outputRange: texts });
}
