import { getDaysFromToday } from '../../core/dates';
import { modelContext } from '../../model/ModelContext';
import type { EventObject } from '../../model/media/EventObject';
import { formatDate } from '../formatDate';
import { t } from '../i18n';

/** So far from today, a day and a month no longer say which year is meant. */
const HALF_A_YEAR_IN_DAYS = 182;

/** "Today", "Mon 10 Jun", or "10 Jun 2019" for what is long ago. */
export function formatDay(date: Date): string {
  const days = getDaysFromToday(date, modelContext.nowMs());
  if (days === -1) return t('common.yesterday');
  if (days === 0) return t('common.today');
  if (days === 1) return t('common.tomorrow');
  return formatDate(date, Math.abs(days) > HALF_A_YEAR_IN_DAYS ? 'D MMM YYYY' : 'ddd D MMM');
}

/** What is on needs no day, and may have begun yesterday. */
export function formatStartDateForTile({ isNow, start }: Pick<EventObject, 'isNow' | 'start'>): string | undefined {
  return isNow ? undefined : formatDay(start);
}

export function getTime(date: Date, pattern: string): string {
  return formatDate(date, pattern);
}
