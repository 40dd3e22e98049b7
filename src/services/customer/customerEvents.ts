import type { MWError } from '../../core/errors';
import type { PCChangeStatus } from '../../model/parental/PCChangeStatus';
import type { Profile } from '../profile/Profile';

export enum CustomerEvent {
  CustomerAndAvatarsInitialized = 'CustomerAndAvatarsInitialized',
  CustomerDataLoaded = 'CustomerDataLoaded',
  ProfileListUpdate = 'ProfileListUpdate',
  ProfileChoiceRequired = 'ProfileChoiceRequired',
  ProfilePinRequired = 'ProfilePinRequired',
  ProfileChangeStarted = 'ProfileChangeStarted',
  ProfileChangeFinished = 'ProfileChangeFinished',
  ProfileChangeFailed = 'ProfileChangeFailed',
  CurrentProfileRefreshed = 'CurrentProfileRefreshed',
  UILanguageChanged = 'UILanguageChanged',
  DateFormatChanged = 'DateFormatChanged',
  TimeFormatChanged = 'TimeFormatChanged',
  PCEnabledChanged = 'PCEnabledChanged',
  PCSettingsChanged = 'PCSettingsChanged',
  DeviceRegistered = 'DeviceRegistered',
  DeviceUnregistered = 'DeviceUnregistered',
  FailedToRegisterNewDevice = 'FailedToRegisterNewDevice',
  TooManyDevices = 'TooManyDevices',
  TooManyDeviceSwaps = 'TooManyDeviceSwaps',
  Registered = 'Registered',
  RegistrationError = 'RegistrationError',
}

export interface Change<Value> {
  readonly from: Value;
  readonly to: Value;
}

export type ProfileChange = Change<Profile | null>;

export interface RefreshedData {
  readonly watchlist: boolean;
  readonly continueWatching: boolean;
  readonly favoriteChannels: boolean;
  readonly recentlyWatchedChannels: boolean;
  readonly recentRecordings: boolean;
}

export interface CustomerEvents {
  [CustomerEvent.CustomerAndAvatarsInitialized]: [];
  [CustomerEvent.CustomerDataLoaded]: [];
  [CustomerEvent.ProfileListUpdate]: [update: { profiles: readonly Profile[]; refreshedData?: RefreshedData }];
  [CustomerEvent.ProfileChoiceRequired]: [];
  [CustomerEvent.ProfilePinRequired]: [profile: Profile];
  [CustomerEvent.ProfileChangeStarted]: [change: ProfileChange];
  [CustomerEvent.ProfileChangeFinished]: [change: ProfileChange];
  [CustomerEvent.ProfileChangeFailed]: [error: MWError];
  [CustomerEvent.CurrentProfileRefreshed]: [change: Change<Profile> & { refreshedData: RefreshedData }];
  [CustomerEvent.UILanguageChanged]: [change: Change<string>];
  [CustomerEvent.DateFormatChanged]: [change: Change<string>];
  [CustomerEvent.TimeFormatChanged]: [change: Change<string>];
  [CustomerEvent.PCEnabledChanged]: [change: Change<boolean>];
  [CustomerEvent.PCSettingsChanged]: [change: { pcChangeStatus: PCChangeStatus; forceRefresh: boolean }];
  [CustomerEvent.DeviceRegistered]: [];
  [CustomerEvent.DeviceUnregistered]: [];
  [CustomerEvent.FailedToRegisterNewDevice]: [cause?: MWError];
  [CustomerEvent.TooManyDevices]: [];
  [CustomerEvent.TooManyDeviceSwaps]: [];
  [CustomerEvent.Registered]: [];
  [CustomerEvent.RegistrationError]: [];
}
