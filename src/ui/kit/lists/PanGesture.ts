import { withinBoundaries } from '../../../core/numbers';
import type { AnimatedNode, AnimatedValue } from '../../foundation/animation/AnimatedValue';
import { scrollAnimationDuration } from '../../foundation/animation/animationConfig';
import { draggedPositions } from './useSlidingPosition';

export enum Axis {
  X = 'x',
  Y = 'y',
}

type Bound = number | AnimatedNode;

export interface OmniScrollOptions {
  /** Minus the offset of the content, counted from where reading starts. */
  readonly positionX?: AnimatedValue;
  readonly positionY?: AnimatedValue;
  readonly minX?: Bound;
  readonly maxX?: Bound;
  readonly minY?: Bound;
  readonly maxY?: Bound;
  /** Without it the finger moves both positions. */
  readonly axis?: Axis;
  /** With `Axis.Y` it is meant for that axis. */
  readonly snapToIntervalX?: number;
  /** 1 while the finger drags, else 0. */
  readonly gestureActive?: AnimatedValue;
}

/** In layout units, as read. */
export interface PanPoint {
  readonly x: number;
  readonly y: number;
  readonly timeMs: number;
}

/** The speed of a release is that of this last stretch: a finger that has stopped throws nothing. */
const SPEED_WINDOW_MS = 100;
const COAST_MS = 900;
/** Starts three times as fast as its average, so a coast of a third of speed times duration joins the drag smoothly. */
const coastEasing = (progress: number) => 1 - (1 - progress) ** 3;

/** Moves positions with a finger, and lets them coast after it. `GestureDetector` feeds it. */
export class PanGesture {
  private leastDistance = 4;
  private points: PanPoint[] = [];
  private isDragging = false;
  private hasCaught = false;

  constructor(private readonly getOptions: () => OmniScrollOptions) {}

  get axis(): Axis | undefined {
    return this.getOptions().axis;
  }

  /** A touch that moves less stays a tap. */
  minDistance(distance: number): this {
    this.leastDistance = distance;
    return this;
  }

  press(point: PanPoint): void {
    this.points = [point];
    this.hasCaught = false;
    for (const { position } of this.listLanes()) {
      draggedPositions.add(position);
      this.hasCaught ||= Math.abs(position.getValue() - position.getValue(Infinity)) > this.leastDistance;
      position.stopAnimation();
    }
  }

  /** Answers whether the touch has become a drag. */
  move(point: PanPoint): boolean {
    const last = this.points[this.points.length - 1];
    if (!last) return false;
    const lanes = this.listLanes();
    if (!this.isDragging) {
      if (Math.hypot(...lanes.map(({ axis }) => point[axis] - last[axis])) < this.leastDistance) return false;
      this.isDragging = true;
      this.getOptions().gestureActive?.setValue(1);
    }
    for (const { axis, position, limit } of lanes)
      position.setValue(limit(position.getValue() + point[axis] - last[axis]));
    this.points = [...this.points.filter(({ timeMs }) => point.timeMs - timeMs <= SPEED_WINDOW_MS), point];
    return true;
  }

  /** Answers whether the touch has dragged or stopped the content, and so is no tap. */
  release(timeMs: number): boolean {
    if (this.points.length === 0) return false;
    const recent = this.isDragging ? this.points.filter((point) => timeMs - point.timeMs <= SPEED_WINDOW_MS) : [];
    const [first, last] = [recent[0], recent[recent.length - 1]];
    const wasDragging = this.isDragging;
    for (const { axis, position, limit, snap } of this.listLanes()) {
      const speed = first && last ? (last[axis] - first[axis]) / Math.max(1, last.timeMs - first.timeMs) : 0;
      const target = limit(snap(position.getValue() + (speed * COAST_MS) / 3));
      // A coast that a bound cuts short keeps its speed, and is over sooner.
      const wantedMs = speed === 0 ? 0 : (3 * Math.abs(target - position.getValue())) / Math.abs(speed);
      const duration = withinBoundaries(scrollAnimationDuration, COAST_MS, wantedMs);
      if (wasDragging || this.hasCaught) position.start({ target, config: { duration, easing: coastEasing } });
      draggedPositions.delete(position);
    }
    this.points = [];
    this.isDragging = false;
    if (wasDragging) this.getOptions().gestureActive?.setValue(0);
    return wasDragging || this.hasCaught;
  }

  /** For the wheel. Answers whether anything moves. */
  scrollBy(distance: Record<Axis, number>): boolean {
    const moves = this.listLanes().filter(({ axis, position, limit, snap, interval }) => {
      if (distance[axis] === 0) return false;
      const from = position.getValue(Infinity);
      // A touchpad reports one swipe as dozens of turns: where the content snaps, one step is taken at a time.
      if (interval && from !== position.getValue()) return true;
      const target = limit(snap(from - (interval ? Math.sign(distance[axis]) * interval : distance[axis])));
      if (target !== from) void position.animateTo(target);
      return target !== from;
    });
    return moves.length > 0;
  }

  private listLanes() {
    const { positionX, positionY, minX, maxX, minY, maxY, axis: onlyAxis, snapToIntervalX } = this.getOptions();
    return [
      { axis: Axis.X, position: positionX, minimum: minX, maximum: maxX },
      { axis: Axis.Y, position: positionY, minimum: minY, maximum: maxY },
    ].flatMap(({ axis, position, minimum = -Infinity, maximum = Infinity }) => {
      if (!position || (onlyAxis ?? axis) !== axis) return [];
      const interval = axis === (onlyAxis ?? Axis.X) ? snapToIntervalX : undefined;
      const limit = (value: number) => Math.min(Math.max(value, read(minimum)), read(maximum));
      const snap = (value: number) => (interval ? Math.round(value / interval) * interval : value);
      return [{ axis, position, interval, limit, snap }];
    });
  }
}

function read(bound: Bound): number {
  return typeof bound === 'number' ? bound : bound.getValue();
}
