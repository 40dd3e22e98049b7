import { DAY_MS, HOUR_MS, MINUTE_MS, SECOND_MS, WEEK_MS } from './time';

export type DurationUnit = 'years' | 'months' | 'weeks' | 'days' | 'hours' | 'minutes' | 'seconds';

export interface DurationPart {
  readonly count: number;
  readonly unit: DurationUnit;
}

/** In the order in which a text names them. */
const UNIT_MS: Readonly<Record<DurationUnit, number>> = {
  years: 365 * DAY_MS,
  months: 30 * DAY_MS,
  weeks: WEEK_MS,
  days: DAY_MS,
  hours: HOUR_MS,
  minutes: MINUTE_MS,
  seconds: SECOND_MS,
};

const DURATION =
  /^P(?:([\d.]+)Y)?(?:([\d.]+)M)?(?:([\d.]+)W)?(?:([\d.]+)D)?(?:T(?:([\d.]+)H)?(?:([\d.]+)M)?(?:([\d.]+)S)?)?$/;

/** The parts of an ISO 8601 duration such as "P1M" that are not zero, longest unit first. Any other text has none. */
export function parseDuration(text: string): DurationPart[] {
  const counts = DURATION.exec(text.replace(',', '.'))?.slice(1) ?? [];
  const units = Object.keys(UNIT_MS) as DurationUnit[];
  return units.map((unit, index) => ({ count: Number(counts[index]), unit })).filter(({ count }) => count > 0);
}

/** A fixed length: a month has 30 days and a year 365. A text that is no duration gives 0. */
export function durationToMs(text: string): number {
  return parseDuration(text).reduce((sumMs, { count, unit }) => sumMs + count * UNIT_MS[unit], 0);
}

export function durationToSeconds(text: string): number {
  return durationToMs(text) / SECOND_MS;
}
