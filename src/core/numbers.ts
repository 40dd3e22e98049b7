export type Comparison = (first: number, second: number) => boolean;

export const greater: Comparison = (first, second) => first > second;
export const greaterEqual: Comparison = (first, second) => first >= second;
export const smaller: Comparison = (first, second) => first < second;
export const smallerEqual: Comparison = (first, second) => first <= second;

export function withinBoundaries(minimum: number, maximum: number, value: number): number {
  return Math.max(minimum, Math.min(maximum, value));
}
