import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import { SpecialFilter } from '../../../model/catalog/ContentFilter';
import type { AutoRefreshRecord } from './autoRefreshEvents';

export enum MetaEvent {
  Update = 'Update',
}

export enum MetaEventType {
  ContinueWatchingChanged = 'ContinueWatchingChanged',
  RecentlyWatchedChannelsChanged = 'RecentlyWatchedChannelsChanged',
  RecentlyRecordedChanged = 'RecentlyRecordedChanged',
  FavoriteChannelsChange = 'FavoriteChannelsChange',
  PCSettingsChanged = 'PCSettingsChanged',
  WatchListChanged = 'WatchListChanged',
  PCSettingsRefreshed = 'PCSettingsRefreshed',
  PPVStateChanged = 'PPVStateChanged',
  OwnedAssetsChanged = 'OwnedAssetsChanged',
  AutoRefresh = 'AutoRefresh',
}

export enum MetaEventAction {
  /** Load the list again from its start. */
  Change = 0,
  /** The items are still the right ones: draw them again. */
  Refresh = 1,
}

export interface MetaEventPayload {
  readonly metaEventType: MetaEventType;
  /** With these, the event concerns only the rows that they name. */
  readonly metaEventAdditionalParams?: { readonly autoRefreshComponents: readonly AutoRefreshRecord[] };
}

/** A list ignores a kind of change that has no entry. */
type DataEventsActions = { readonly [Type in MetaEventType]?: MetaEventAction };

const { Change, Refresh } = MetaEventAction;

const COMMON_ACTIONS: DataEventsActions = {
  PCSettingsChanged: Change,
  WatchListChanged: Refresh,
  PCSettingsRefreshed: Refresh,
  PPVStateChanged: Refresh,
  AutoRefresh: Change,
};

const CHANGED_LISTS: { readonly [Type in MetaEventType]?: readonly SpecialFilter[] } = {
  ContinueWatchingChanged: [SpecialFilter.ContinueWatching],
  RecentlyWatchedChannelsChanged: [SpecialFilter.RecentlyWatchedChannels],
  RecentlyRecordedChanged: [SpecialFilter.RecentlyRecorded],
  FavoriteChannelsChange: [SpecialFilter.FavoriteChannels],
  WatchListChanged: [SpecialFilter.WatchList],
  OwnedAssetsChanged: [SpecialFilter.RentedAssets, SpecialFilter.BoughtAssets, SpecialFilter.BoughtAndRentedAssets],
};

/** For a list with this first filter. */
export function getDataEventsActions(filter?: ContentFilter): DataEventsActions {
  const own = Object.entries(CHANGED_LISTS).find(([, lists]) => lists.some((list) => list === filter?.value));
  return own ? { ...COMMON_ACTIONS, [own[0]]: Change } : COMMON_ACTIONS;
}
