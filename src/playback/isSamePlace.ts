/** A stream reports a moment late where it has come to rest. */
const STILL_S = 3;

/** Whether the viewer has stayed there. */
export function isSamePlace(first: number, second: number): boolean {
  return Math.abs(first - second) < STILL_S;
}
