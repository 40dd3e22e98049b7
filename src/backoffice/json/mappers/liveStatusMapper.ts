/*
 * Maps live statuses to a Map by event id and a delay until the next update, where an interval of
 * 5 seconds becomes 5000, a negative one becomes 0, and only an isLive of exactly true counts.
 */
import { fieldsOf, idOf, numberOf, recordsOf } from '../../../core/lenient';
import { SECOND_MS } from '../../../core/time';
import type { LiveEventsStatuses } from '../../../model/media/LiveEventObject';

export function liveEventsStatusesFromJson(json: unknown): LiveEventsStatuses {
  const { events, interval } = fieldsOf(json);
  const entries = Array.isArray(events) ? recordsOf(events) : [];
  return {
    events: new Map(entries.map(({ uid, isLive }) => [idOf(uid), { isLive: isLive === true }])),
    nextUpdateDelay: Math.max(0, numberOf(interval)) * SECOND_MS,
  };
}
