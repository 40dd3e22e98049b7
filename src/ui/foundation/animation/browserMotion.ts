import { declarationsOf } from '../elements/declarations';
import { addRule, blockText } from '../elements/resolveStyle';
import type { Style } from '../elements/style';

/** The compositor moves these by itself, or they only switch. Anything else is laid out or painted for each frame. */
type Step = Pick<Style, 'opacity' | 'transform' | 'visibility'>;

let count = 0;

/** Answers the name for a style's `animationName`. Where the way begins or ends unnamed, it is as the element stands. */
export function createKeyframes(steps: Readonly<Record<`${number}%`, Step>>): string {
  const name = `k${++count}`;
  const blocks = Object.entries(steps).map(([moment, step]) => moment + blockText(declarationsOf(step, false)));
  addRule(`@keyframes ${name}{${blocks.join('')}}`);
  return name;
}

export const fadeIn = createKeyframes({ '0%': { opacity: 0 } });

const LESS_MOTION = '(prefers-reduced-motion: reduce)';

addRule(`@media ${LESS_MOTION}{*,::before,::after{animation-duration:0s!important;transition-duration:0s!important}}`);
const lessMotion = globalThis.matchMedia?.(LESS_MOTION);

/** Nothing that moves may then start by itself either. */
export function prefersLessMotion(): boolean {
  return lessMotion?.matches ?? false;
}

/** Has the browser play the way to where the element's styles put it. None where the viewer wants less motion. */
export function animate(element: Element, keyframes: Keyframe[], timing: number | KeyframeAnimationOptions) {
  return prefersLessMotion() ? undefined : element.animate?.(keyframes, timing);
}

/** For `scrollTo` and its like: asked for a smooth scroll, a browser slides also where the viewer wants less motion. */
export function getScrollBehavior(isAnimated = true): ScrollBehavior {
  return isAnimated && !prefersLessMotion() ? 'smooth' : 'instant';
}
