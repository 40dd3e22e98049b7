import { motion } from '../../foundation/dimensions';

/** Between two steps of whatever the wheel moves by steps: a touchpad reports one swipe as dozens of turns. */
export const WHEEL_PAUSE_MS = 1.5 * motion.regularMs;

/** The stronger direction of a turn. Sideways its distance is as read: it grows towards the end of the line. */
export function readWheel(turn: Pick<WheelEvent, 'deltaX' | 'deltaY' | 'shiftKey'>, rtlSign: number) {
  const isSideways = turn.shiftKey || Math.abs(turn.deltaX) > Math.abs(turn.deltaY);
  return { isSideways, distance: isSideways ? turn.deltaX * rtlSign || turn.deltaY : turn.deltaY };
}
