import { useMemo } from 'react';
import { mw } from '../../../core/mw';
import { formatDate } from '../../../i18n/formatDate';
import { CustomerEvent } from '../../../services/customer/customerEvents';
import { feedOf, useMirror } from './useMirror';

const formatChanges = feedOf(
  () => mw.customer,
  CustomerEvent.DateFormatChanged,
  CustomerEvent.TimeFormatChanged,
  // Another profile, or the same one changed on another device, brings its formats without announcing them.
  CustomerEvent.ProfileChangeFinished,
  CustomerEvent.CurrentProfileRefreshed,
);

export function useDateFormat(): string {
  return useMirror(formatChanges, () => mw.configuration.dateFormat);
}

export function useTimeFormat(): string {
  return useMirror(formatChanges, () => mw.configuration.timeFormat);
}

export function useDateFormatter() {
  const pattern = useDateFormat();
  return useMemo(() => ({ formatDate: (time: Date | number) => formatDate(time, pattern) }), [pattern]);
}

export function useDateTimeFormatter() {
  const pattern = `${useDateFormat()} ${useTimeFormat()}`;
  return useMemo(() => ({ formatDateTime: (time: Date | number) => formatDate(time, pattern) }), [pattern]);
}
