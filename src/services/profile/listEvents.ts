export enum WatchListEvent {
  WatchListChange = 'WatchListChange',
}

export enum ContinueWatchingEvent {
  ContinueWatchingListChange = 'ContinueWatchingListChange',
}

export enum FavoriteChannelsEvent {
  FavoriteChannelsChange = 'FavoriteChannelsChange',
}

export enum RecentlyWatchedChannelsEvent {
  RecentlyWatchedChannelsChange = 'RecentlyWatchedChannelsChange',
}

export enum RecentRecordingsEvent {
  RecentRecordingsChange = 'RecentRecordingsChange',
}

export type ListChange =
  WatchListEvent | ContinueWatchingEvent | FavoriteChannelsEvent | RecentlyWatchedChannelsEvent | RecentRecordingsEvent;
