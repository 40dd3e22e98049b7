import { withinBoundaries } from '../../../core/numbers';

export interface Interpolation<Output> {
  /** Ascending, and as long as `outputRange`. */
  readonly inputRange: readonly number[];
  readonly outputRange: readonly Output[];
}

const NUMBER = /-?\d*\.?\d+/g;

/** Linear between the points; outside the input range the nearest end holds. */
export function interpolate(value: number, { inputRange, outputRange }: Interpolation<number>): number {
  const next = inputRange.findIndex((point) => point > value);
  const index = withinBoundaries(1, inputRange.length - 1, next < 0 ? inputRange.length : next);
  const [start = 0, end = start] = inputRange.slice(index - 1);
  const [from = 0, to = from] = outputRange.slice(index - 1);
  const share = end > start ? withinBoundaries(0, 1, (value - start) / (end - start)) : Number(value >= end);
  return from + (to - from) * share;
}

/** Between texts of one shape, such as "0deg" and "90deg" or two "rgba(…)", number by number. */
export function interpolateText(value: number, { inputRange, outputRange }: Interpolation<string>): string {
  const numbers = outputRange.map((text) => text.match(NUMBER) ?? []);
  let place = 0;
  return (outputRange[0] ?? '').replace(NUMBER, () => {
    const range = numbers.map((ofText) => Number(ofText[place]));
    place++;
    return String(Number(interpolate(value, { inputRange, outputRange: range }).toFixed(3)));
  });
}
