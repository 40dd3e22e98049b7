/**
 * Clamps `value`; where the limits cross, `minimum` wins: (5, 3, 4) gives 5.
 */
export function withinBoundaries(minimum: number, maximum: number, value: number): number {
  return Math.max(minimum, Math.min(maximum, value));
}
