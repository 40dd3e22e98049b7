import type { ProfileProperties } from '../../model/account/profile';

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

export enum PCDisableTimerEvent {
  Start = 'Start',
  Stop = 'Stop',
}

export interface PropertiesChange {
  readonly from: ProfileProperties;
  readonly to: ProfileProperties;
  readonly key: keyof ProfileProperties;
}

export type ProfileEvents = Record<Exclude<ProfileEvent, ProfileEvent.PropertiesChange>, []> & {
  [ProfileEvent.PropertiesChange]: [change: PropertiesChange];
};
