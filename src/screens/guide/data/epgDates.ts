import { addDays, startOfDay, startOfHalfHour } from '../../../core/dates';
import { mw } from '../../../core/mw';
import { broadcastNowMs } from '../../../core/serverClock';

/** The local midnights of the guide's days, in order. */
export function getEpgDates(
  pastDays = mw.configuration.epgPastRange,
  futureDays = mw.configuration.epgFutureRange,
): Date[] {
  const today = startOfDay(new Date(broadcastNowMs()));
  return Array.from({ length: pastDays + 1 + futureDays }, (_, index) => startOfDay(addDays(today, index - pastDays)));
}

/** The earliest and the latest half hour that a viewer may choose. */
export function getEpgBoundaries(pastDays?: number, futureDays?: number): [first: Date, last: Date] {
  const dates = getEpgDates(pastDays, futureDays);
  const [first, last] = [dates[0], dates[dates.length - 1]] as [Date, Date];
  return [first, startOfHalfHour(new Date(addDays(last, 1).getTime() - 1))];
}
