import { motion } from '../dimensions';
import type { EasingFunction } from './Easing';
import { Easing } from './Easing';

export interface AnimationConfig {
  /** In milliseconds; with 0 the value jumps. */
  readonly duration: number;
  readonly easing?: EasingFunction;
}

export const opacityAnimationDuration: number = motion.regularMs;
export const commonAnimationConfig: AnimationConfig = { duration: motion.regularMs, easing: Easing.out };
export const commonOpacityAnimationConfig: AnimationConfig = {
  duration: opacityAnimationDuration,
  easing: Easing.inOutQuad,
};
export const instantAnimationConfig: AnimationConfig = { duration: 0 };

/** Appended to a transform, it keeps the view on a layer of its own: the start of a move then repaints nothing. */
export const commonAnimationTransforms = [{ translateZ: 0 }] as const;
