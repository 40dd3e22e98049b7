import type { ComponentType } from '../../../cms/componentTypes';
import type { Component } from '../../../cms/Page';
import { EventEmitter } from '../../../core/EventEmitter';

export interface AutoRefreshRecord {
  /** For the log. */
  readonly id: string;
  readonly autoRefreshTimeInMinutes: number;
  /** Counts every row of its stack, refreshable or not. */
  readonly row: number;
  readonly type: ComponentType;
  /** Tells the row from that of the same number on another page, which hears the same emitter. */
  readonly component: Component;
  /** In milliseconds since the epoch. */
  readonly lastRefresh: number;
}

export enum AutoRefreshEvent {
  Refresh = 'Refresh',
}

/** On it the pages announce the rows that are due. The list is never empty. */
export const autoRefreshEventEmitter = new EventEmitter<{
  [AutoRefreshEvent.Refresh]: [due: readonly AutoRefreshRecord[]];
}>();
