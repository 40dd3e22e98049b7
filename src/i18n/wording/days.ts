import { getDaysFromToday } from '../../core/dates';
import { modelContext } from '../../model/ModelContext';
import { formatDate } from '../formatDate';
import { t } from '../i18n';

/** Yesterday, today or tomorrow; nothing for any other day. */
function findDayPrefix(date: Date): string | undefined {
  const days = getDaysFromToday(date, modelContext.nowMs());
  if (days === -1) return t('common.yesterday');
  if (days === 0) return t('common.today');
  return days === 1 ? t('common.tomorrow') : undefined;
}

export function formatDatePrefixOrDate(date: Date, pattern: string): string {
  return findDayPrefix(date) ?? formatDate(date, pattern);
}

/** "Today, 07/03/2024". A day that has no such word has the name of its weekday. */
export function formatDateWithPrefix(date: Date, pattern: string): string {
  return `${formatDatePrefixOrDate(date, 'dddd')}, ${formatDate(date, pattern)}`;
}

export function getTime(date: Date, pattern: string): string {
  return formatDate(date, pattern);
}
