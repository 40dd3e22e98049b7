import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { doNothing } from '../../../core/stableDefaults';
import { startTimer } from '../../../core/timers';
import type { AnimationConfig } from './animationConfig';
import { commonAnimationConfig } from './animationConfig';
import { Easing } from './Easing';
import { markInteraction } from './interactions';
import type { Interpolation } from './interpolate';
import { interpolate } from './interpolate';

/** A value's whole way, known from its start. Times are those of `performance.now`. */
export interface Course {
  readonly endMs: number;
  valueAt(timeMs: number): number;
}

export interface Timing {
  readonly target: number;
  readonly config: AnimationConfig;
  /** With false when the value was stopped or sent elsewhere before it arrived. */
  readonly onEnd?: (finished: boolean) => void;
}

/** What a style of `ZorvanAnimated.View` may hold in place of a number or a text. */
export class AnimatedNode<Output = number> {
  constructor(
    readonly source: AnimatedSource,
    private readonly derive: (value: number) => Output,
  ) {}

  getValue(timeMs = performance.now()): Output {
    return this.derive(this.source.course.valueAt(timeMs));
  }

  /** `convert` must be pure: it is asked for the whole way as that begins. */
  map<Next>(convert: (value: Output) => Next): AnimatedNode<Next> {
    return new AnimatedNode(this.source, (value) => convert(this.derive(value)));
  }

  interpolate(this: AnimatedNode, ranges: Interpolation): AnimatedNode {
    return this.map((value) => interpolate(value, ranges));
  }
}

class AnimatedSource extends EventEmitter<{ change: [] }> {
  constructor(public course: Course) {
    super();
  }
}

/**
 * A number that moves without any script running between its start and its end: it only knows its course, and the
 * views that show it hand that to the browser's compositor.
 */
export class AnimatedValue extends AnimatedNode {
  private interrupt?: () => void;

  constructor(initial: number) {
    super(new AnimatedSource(restingAt(initial)), (value) => value);
  }

  setValue(value: number): void {
    this.follow(restingAt(value));
  }

  /** Stays where it is now. */
  stopAnimation(): void {
    if (this.interrupt) this.setValue(this.getValue());
  }

  /** Sets out from where it is now. Answers the function that stops this animation, and no later one. */
  start({ target, config: { duration, easing = Easing.out }, onEnd }: Timing): Unsubscribe {
    const startMs = performance.now();
    const from = this.getValue(startMs);
    if (duration <= 0 || from === target) {
      this.setValue(target);
      onEnd?.(true);
      return doNothing;
    }

    const endMs = startMs + duration;
    const valueAt = (timeMs: number) =>
      timeMs < endMs ? from + (target - from) * easing((timeMs - startMs) / duration) : target;
    const cancel = startTimer(duration, () => {
      this.interrupt = undefined;
      // A timer may fire a fraction of a millisecond before the clock agrees.
      this.source.course = restingAt(target);
      onEnd?.(true);
    });
    const interrupt = () => {
      cancel();
      onEnd?.(false);
    };
    markInteraction(duration);
    this.follow({ endMs, valueAt }, interrupt);
    return () => {
      if (this.interrupt === interrupt) this.stopAnimation();
    };
  }

  private follow(course: Course, interrupt?: () => void): void {
    const interruptFormer = this.interrupt;
    this.interrupt = interrupt;
    this.source.course = course;
    this.source.notify('change');
    interruptFormer?.();
  }
}

/** The standard animation, for `value.start(withAnimation(1))`. */
export function withAnimation(target: number, settings?: Partial<AnimationConfig>, onEnd?: Timing['onEnd']): Timing {
  return { target, config: { ...commonAnimationConfig, ...settings }, onEnd };
}

function restingAt(value: number): Course {
  return { endMs: 0, valueAt: () => value };
}
