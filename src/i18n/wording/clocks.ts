import { padTimeWithZeroes, SECONDS_IN_MINUTE } from '../../core/time';
import { toClock } from './durations';

/** "12:05" or "1:12:05", as the player's bar shows that position. */
export function formatContinueWatching(bookmarkSeconds: number): string {
  const { hours, minutes, seconds } = toClock(bookmarkSeconds);
  return hours > 0
    ? `${hours}:${padTimeWithZeroes(minutes)}:${padTimeWithZeroes(seconds)}`
    : `${minutes}:${padTimeWithZeroes(seconds)}`;
}

/** "1:30"; the minutes go on past 60. */
export function formatTimeToMinutesAndSeconds(totalSeconds: number): string {
  const whole = Math.max(0, Math.floor(totalSeconds));
  return `${Math.floor(whole / SECONDS_IN_MINUTE)}:${padTimeWithZeroes(whole % SECONDS_IN_MINUTE)}`;
}
