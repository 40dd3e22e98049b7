import { mw } from '../core/mw';
import { formatDate } from './formatDate';

const LEFT_TO_RIGHT_EMBEDDING = '\u202A';
const POP_DIRECTION = '\u202C';

/** A time of day as the viewer's profile wants it. */
export function formatTime(time: Date | number): string {
  return formatDate(time, mw.configuration.timeFormat);
}

/** "20:00 – 20:30". The marks keep a right-to-left line from showing the end before the start. */
export function formatTimeRange(start: Date | number, end: Date | number): string {
  return `${LEFT_TO_RIGHT_EMBEDDING}${formatTime(start)} – ${formatTime(end)}${POP_DIRECTION}`;
}
