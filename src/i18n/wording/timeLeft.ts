import { HOURS_IN_DAY, MINUTES_IN_HOUR } from '../../core/time';
import { t } from '../i18n';

const MINUTES_IN_DAY = HOURS_IN_DAY * MINUTES_IN_HOUR;

/** In the largest unit that fits, such as "2 hours". */
export function formatTimeLeft(minutes: number, round: (count: number) => number): string {
  if (minutes < MINUTES_IN_HOUR) return t('time.minute', { count: round(minutes) });
  if (minutes <= MINUTES_IN_DAY) return t('time.hour', { count: round(minutes / MINUTES_IN_HOUR) });
  return t('calendar.units.Days', { count: round(minutes / MINUTES_IN_DAY) });
}
