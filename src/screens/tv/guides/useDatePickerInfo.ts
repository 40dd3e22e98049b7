import { useState } from 'react';
import { startOfDay } from '../../../core/dates';
import { broadcastNowMs } from '../../../core/serverClock';
import type { EventObject } from '../../../model/media/EventObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyMemo } from '../../../ui/foundation/hooks/useLazyMemo';
import { useNowMs } from '../../browse/now';
import { getEpgDates } from '../../guide/data/epgDates';

export interface DatePickerInfo {
  /** The local midnights of the guide's days. */
  readonly dates: readonly Date[];
  /** -1 after them. */
  readonly selectedDateIndex: number;
  readonly setSelectedDateIndex: (index: number) => void;
}

/** The days of the guide, which move on at midnight. */
export function useGuideDays(): readonly Date[] {
  const todayMs = startOfDay(new Date(useNowMs() || broadcastNowMs())).getTime();
  return useLazyMemo(() => getEpgDates(), [todayMs]);
}

/** What is older than the guide belongs to its first day. */
export function findDateIndex(dates: readonly Date[], timeMs: number): number {
  const dayMs = startOfDay(new Date(timeMs)).getTime();
  return dates.findIndex((date, index) => date.getTime() === dayMs || (index === 0 && dayMs < date.getTime()));
}

/** The day that a guide shows: that of the programme which is watched, until the viewer chooses another. */
export function useDatePickerInfo(currentEvent: EventObject | undefined): DatePickerInfo {
  const dates = useGuideDays();
  const eventDayMs = startOfDay(currentEvent?.start ?? new Date(broadcastNowMs())).getTime();
  const [choice, setChoice] = useState({ eventDayMs, dayMs: eventDayMs });
  // A new programme on the same day must not take the viewer away from another.
  if (choice.eventDayMs !== eventDayMs) setChoice({ eventDayMs, dayMs: eventDayMs });
  const setSelectedDateIndex = useFunction((index: number) => {
    const date = dates[index];
    if (date) setChoice({ eventDayMs, dayMs: date.getTime() });
  });
  return { dates, selectedDateIndex: findDateIndex(dates, choice.dayMs), setSelectedDateIndex };
}
