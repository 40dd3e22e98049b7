import { Direction } from '../input/nativeActions';

export interface Rect {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

/** The eye follows its row or column: anything in line is nearer than everything beside it. */
const OUT_OF_LINE = 1e6;

/** Of the shorter of two sides. Neighbours that only touch or overlap a little stand beside each other. */
const LEAST_SHARE_IN_LINE = 0.25;

/** Absent when `to` does not lie in that direction. With `isInLine` it counts as in line wherever it stands. */
export function distanceTowards(direction: Direction, from: Rect, to: Rect, isInLine = false): number | undefined {
  const origin = turn(from, direction);
  const target = turn(to, direction);
  // By the middle, so that neighbours may overlap a little.
  if ((target.near + target.far) / 2 <= origin.far) return undefined;
  const ahead = Math.max(0, target.near - origin.far);
  const shared = Math.min(origin.high, target.high) - Math.max(origin.low, target.low);
  const shorter = Math.min(origin.high - origin.low, target.high - target.low);
  if (!isInLine && shared < LEAST_SHARE_IN_LINE * shorter) return OUT_OF_LINE + ahead + 2 * Math.max(0, -shared);
  const offCentre = Math.abs(target.low + target.high - origin.low - origin.high) / 2;
  return ahead + offCentre / 100;
}

/** The rectangle as seen when looking in the direction. */
function turn({ left, top, right, bottom }: Rect, direction: Direction) {
  switch (direction) {
    case Direction.Right:
      return { near: left, far: right, low: top, high: bottom };
    case Direction.Left:
      return { near: -right, far: -left, low: top, high: bottom };
    case Direction.Down:
      return { near: top, far: bottom, low: left, high: right };
    case Direction.Up:
      return { near: -bottom, far: -top, low: left, high: right };
  }
}

export function distanceBetween(one: Rect, other: Rect): number {
  return (
    Math.hypot(one.left + one.right - other.left - other.right, one.top + one.bottom - other.top - other.bottom) / 2
  );
}
