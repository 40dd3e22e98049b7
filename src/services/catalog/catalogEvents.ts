import type { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import type { PCChangeStatus } from '../../model/parental/PCChangeStatus';

export enum CatalogEvent {
  BookmarkUpdated = 'BookmarkUpdated',
  ChannelsListRefreshed = 'ChannelsListRefreshed',
  EPGPartiallyInitialized = 'PartiallyInitialized',
  EPGFullyInitialized = 'FullyInitialized',
  EPGRefreshed = 'EPGRefreshed',
  PPVEventsStateRefreshedInEPG = 'PPVEventsStateRefreshedInEPG',
  EventsIsRecordedUpdated = 'EventsIsRecordedUpdated',
  ChannelListRefreshError = 'ChannelListRefreshError',
  PCSettingsChanged = 'PCSettingsChanged',
  OwnedAssetsChanged = 'OwnedAssetsChanged',
  /** What the start has shown is not quite what the services answer now. */
  ContentOutdated = 'ContentOutdated',
}

export interface CatalogEvents {
  [CatalogEvent.BookmarkUpdated]: [update: { media: MediaObject; bookmark: number }];
  [CatalogEvent.ChannelsListRefreshed]: [];
  [CatalogEvent.EPGPartiallyInitialized]: [];
  [CatalogEvent.EPGFullyInitialized]: [];
  [CatalogEvent.EPGRefreshed]: [];
  [CatalogEvent.PPVEventsStateRefreshedInEPG]: [events: readonly EventObject[]];
  [CatalogEvent.EventsIsRecordedUpdated]: [events: readonly EventObject[]];
  [CatalogEvent.ChannelListRefreshError]: [];
  [CatalogEvent.PCSettingsChanged]: [status: PCChangeStatus];
  [CatalogEvent.OwnedAssetsChanged]: [];
  [CatalogEvent.ContentOutdated]: [];
}

export enum CacheType {
  Channels = 0,
  EPG = 1,
  Content = 2,
  Products = 3,
}

export enum ChannelsCacheEvent {
  Refreshed = 'Refreshed',
  /** Once for each run of failed refreshes. */
  NetworkConnectionError = 'NetworkConnectionError',
}
