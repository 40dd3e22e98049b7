export enum ProfileEvent {
  PropertiesChange = 'PropertiesChange',
  WatchListChange = 'WatchListChange',
  AvatarChange = 'AvatarChange',
  ChannelListChanged = 'ChannelListChanged',
  ContinueWatchingChange = 'ContinueWatchingChange',
  RecentlyWatchedChannelsChange = 'RecentlyWatchedChannelsChange',
  RecentRecordingsChange = 'RecentRecordingsChange',
  FavoriteChannelsChange = 'FavoriteChannelsChange',
  PCTemporarilyDisabledChange = 'PCTemporarilyDisabledChange',
}
