import { motion } from '../dimensions';
import type { EasingFunction } from './Easing';
import { Easing } from './Easing';

export interface AnimationConfig {
  /** In milliseconds; with 0 the value jumps. */
  readonly duration: number;
  readonly easing?: EasingFunction;
}

export const commonAnimationConfig: AnimationConfig = { duration: motion.regularMs, easing: Easing.out };
