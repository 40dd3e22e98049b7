/*
 * Lets a view show a position that other code changes. Each change of the position's source gives
 * the shown node a new course: the position's own, or a slide to its new value. The focus manager
 * is then told how long the geometry will keep changing.
 */
import { useLayoutEffect } from 'react';
import type { AnimatedValue, Course } from '../../foundation/animation/AnimatedValue';
import { AnimatedNode, AnimatedSource } from '../../foundation/animation/AnimatedValue';
import { scrollAnimationDuration } from '../../foundation/animation/animationConfig';
import { Easing } from '../../foundation/animation/Easing';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useLazyValue } from '../../foundation/hooks/useLazyValue';
import { focusManager } from '../focus/FocusManager';
import { nativeActionEmitter } from '../input/nativeActionEmitter';

/** Positions that a finger holds now. They are shown as they come: a slide would trail behind it. */
export const draggedPositions = new WeakSet<AnimatedValue>();

/**
 * Ends at 0, so it counts as over at any time.
 */
const AT_START: Course = { endMs: 0, valueAt: () => 0 };

/** What a view shows of a position: its animations as they are, and its jumps as slides while `maySlide` agrees. */
export function useSlidingPosition(position: AnimatedValue | undefined, maySlide: () => boolean): AnimatedNode {
  const shown = useLazyValue(() => new AnimatedNode(new AnimatedSource(position?.source.course ?? AT_START), Number));

  const follow = useFunction((isChange: boolean) => {
    const nowMs = performance.now();
    const course = position?.source.course ?? AT_START;
    // A course that is already over on arrival was set at once; one still running is an animation
    // and is shown as it is.
    const isJump = isChange && course.endMs <= nowMs && position && !draggedPositions.has(position);
    const slides = isJump && maySlide() && !nativeActionEmitter.isKeyHeld;
    // Starts from what is shown now, so a jump during a slide causes no leap: at 40 on the way to
    // 100, a jump to 200 slides from 40.
    shown.source.course = slides ? slide(shown.getValue(nowMs), course.valueAt(nowMs), nowMs) : course;
    shown.source.notify('change');
    focusManager.updateNodeGeometry(Math.max(0, shown.source.course.endMs - nowMs));
  });
  useLayoutEffect(() => {
    // A first or exchanged position is shown where it stands, without a slide.
    follow(false);
    return position?.source.on('change', () => follow(true));
  }, [position, follow]);
  return shown;
}

function slide(from: number, to: number, startMs: number): Course {
  // With no distance to cover the course is over at once, and nobody waits for it.
  const endMs = from === to ? 0 : startMs + scrollAnimationDuration;
  const progressAt = (timeMs: number) => Easing.out((timeMs - startMs) / scrollAnimationDuration);
  return { endMs, valueAt: (timeMs) => (timeMs < endMs ? from + (to - from) * progressAt(timeMs) : to) };
}
