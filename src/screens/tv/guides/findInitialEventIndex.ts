import { combineDateAndTime, isSameDay } from '../../../core/calendar';
import { broadcastNowMs } from '../../../core/serverClock';
import type { EventObject } from '../../../model/media/EventObject';

/** What is watched, or else what airs on that day at the present time of day; -1 for neither. */
export function findInitialEventIndex(
  events: readonly EventObject[],
  tuned: EventObject | undefined,
  day: Date,
): number {
  const tunedIndex = tuned && isSameDay(tuned.start, day) ? events.findIndex(({ id }) => id === tuned.id) : -1;
  if (tunedIndex >= 0) return tunedIndex;
  const moment = combineDateAndTime(day, new Date(broadcastNowMs()));
  return events.findIndex(({ start, end }) => start <= moment && moment < end);
}
