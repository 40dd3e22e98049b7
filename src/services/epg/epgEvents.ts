import type { EventObject } from '../../model/media/EventObject';

export enum EPGCacheEvent {
  PartiallyInitialized = 'PartiallyInitialized',
  FullyInitialized = 'FullyInitialized',
  Refreshed = 'Refreshed',
}

export enum PPVRefreshEvent {
  PPVRefreshEventRefreshed = 'PPVRefreshEventRefreshed',
}

export enum EPGEvent {
  EPGCachePartiallyInitialized = 'PartiallyInitialized',
  EPGCacheFullyInitialized = 'FullyInitialized',
  EPGCacheRefreshed = 'EPGCacheRefreshed',
  PPVEventsStateRefreshed = 'PPVEventsStateRefreshed',
}

export interface EPGEvents {
  [EPGEvent.EPGCachePartiallyInitialized]: [];
  [EPGEvent.EPGCacheFullyInitialized]: [];
  [EPGEvent.EPGCacheRefreshed]: [];
  [EPGEvent.PPVEventsStateRefreshed]: [events: readonly EventObject[]];
}
