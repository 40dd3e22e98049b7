import { isComponentSupportingAutoRefresh } from '../../../cms/componentKinds';
import type { Component } from '../../../cms/Page';
import { MINUTE_MS } from '../../../core/time';
import type { AutoRefreshRecord } from '../../browse/data/autoRefreshEvents';

/** One for each row that asks to be refreshed and can be. */
export function createRefreshRecords(components: readonly Component[], nowMs: number): AutoRefreshRecord[] {
  return components.flatMap((component, row) => {
    const { title, type, settings } = component;
    const minutes = settings?.autoRefreshTimeInMinutes ?? 0;
    if (!(minutes > 0 && isComponentSupportingAutoRefresh(type))) return [];
    const id = `autorefreshcomponent_${row}_${title}_${type}`;
    return { id, autoRefreshTimeInMinutes: Math.max(1, minutes), row, type, component, lastRefresh: nowMs };
  });
}

export function getMinutesSinceRefresh({ lastRefresh }: AutoRefreshRecord, nowMs: number): number {
  return (nowMs - lastRefresh) / MINUTE_MS;
}

export function isDue(record: AutoRefreshRecord, nowMs: number): boolean {
  return getMinutesSinceRefresh(record, nowMs) >= record.autoRefreshTimeInMinutes;
}
