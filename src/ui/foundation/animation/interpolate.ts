import { withinBoundaries } from '../../../core/numbers';

export interface Interpolation {
  /** Ascending, and as long as `outputRange`. */
  readonly inputRange: readonly number[];
  readonly outputRange: readonly number[];
}

/** Linear between the points; outside the input range the nearest end holds. */
export function interpolate(value: number, { inputRange, outputRange }: Interpolation): number {
  const next = inputRange.findIndex((point) => point > value);
  const index = withinBoundaries(1, inputRange.length - 1, next < 0 ? inputRange.length : next);
  const [start = 0, end = start] = inputRange.slice(index - 1);
  const [from = 0, to = from] = outputRange.slice(index - 1);
  const share = end > start ? withinBoundaries(0, 1, (value - start) / (end - start)) : Number(value >= end);
  return from + (to - from) * share;
}
