import { withinBoundaries } from '../../../core/numbers';
import { AnimatedNode } from '../../foundation/animation/AnimatedValue';

/** Of an animated value it makes one for a style, which follows within the interval at no render. */
export function reanimatedClamp(value: number, minimum: number, maximum: number): number;
export function reanimatedClamp(value: AnimatedNode, minimum: number, maximum: number): AnimatedNode;
export function reanimatedClamp(value: number | AnimatedNode, minimum: number, maximum: number) {
  const limit = (amount: number) => withinBoundaries(minimum, maximum, amount);
  return value instanceof AnimatedNode ? value.map(limit) : limit(value);
}
