import type { MWError } from '../../core/errors';
import type { MWErrorType } from '../../core/errorTypes';
import type { SSOUserActionPayload } from './sso/ssoEvents';

/** What `mw.bo` tells the rest of the application. */
export enum BackOfficeEvent {
  AuthenticationQRCodeExpired = 'authenticationQRCodeExpired',
  BackOfficeChange = 'backOfficeChange',
  BackOfficeChanged = 'backOfficeChanged',
  BackOfficeChangeFailed = 'backOfficeChangeFailed',
  BackOfficeUnavailable = 'backOfficeUnavailable',
  ParametersSet = 'parametersSet',
  LoginRequired = 'loginRequired',
  LoginInProgress = 'loginInProgress',
  LoginUserActionRequired = 'loginUserActionRequired',
  LoggedIn = 'loggedIn',
  /** Follows `LoggedIn` when somebody was signed in before. */
  Relogin = 'relogin',
  LoggedInRegistrationIncomplete = 'loggedInRegistrationIncomplete',
  LoginError = 'loginError',
  LoginSessionRenewed = 'loginSessionRenewed',
  LogoutInProgress = 'logoutInProgress',
  LoggedOut = 'loggedOut',
  ZvffProfileSet = 'zvffProfileSet',
  RemoteZvfdError = 'remoteZvfdError',
  PlaybackLocationForbidden = 'playbackLocationForbidden',
  /** Comes before the adapters exist. */
  BackOfficeConfigInitialized = 'backOfficeConfigInitialized',
  BackOfficeConfigChanged = 'backOfficeConfigChanged',
  DeviceUnregistered = 'deviceUnregistered',
  UserActionRequired = 'userActionRequired',
  ShowLogoutPrompt = 'showLogoutPrompt',
}

export interface LoggedInPayload {
  /** This sign-in finished the registration of the account. */
  readonly registrationCompleted?: boolean;
}

export interface IncompleteLoginPayload {
  /** It was created a moment ago, and its registration is on screen. */
  readonly isNewAccount?: boolean;
}

export interface BackOfficeEvents {
  [BackOfficeEvent.AuthenticationQRCodeExpired]: [];
  [BackOfficeEvent.BackOfficeChange]: [];
  [BackOfficeEvent.BackOfficeChanged]: [];
  [BackOfficeEvent.BackOfficeChangeFailed]: [];
  [BackOfficeEvent.BackOfficeUnavailable]: [error: MWError];
  [BackOfficeEvent.ParametersSet]: [];
  [BackOfficeEvent.LoginRequired]: [];
  [BackOfficeEvent.LoginInProgress]: [];
  [BackOfficeEvent.LoginUserActionRequired]: [step: SSOUserActionPayload];
  [BackOfficeEvent.LoggedIn]: [payload?: LoggedInPayload];
  [BackOfficeEvent.Relogin]: [];
  [BackOfficeEvent.LoggedInRegistrationIncomplete]: [payload?: IncompleteLoginPayload];
  [BackOfficeEvent.LoginError]: [error: MWError];
  [BackOfficeEvent.LoginSessionRenewed]: [];
  [BackOfficeEvent.LogoutInProgress]: [];
  [BackOfficeEvent.LoggedOut]: [reason?: MWError];
  [BackOfficeEvent.ZvffProfileSet]: [];
  [BackOfficeEvent.RemoteZvfdError]: [error: MWError];
  [BackOfficeEvent.PlaybackLocationForbidden]: [];
  [BackOfficeEvent.BackOfficeConfigInitialized]: [];
  [BackOfficeEvent.BackOfficeConfigChanged]: [];
  [BackOfficeEvent.DeviceUnregistered]: [];
  [BackOfficeEvent.UserActionRequired]: [payload: BOUserActionRequiredPayload];
  [BackOfficeEvent.ShowLogoutPrompt]: [error: MWError];
}

/** What an adapter tells `mw.bo`. */
export enum BOEvent {
  BOUnauthorized = 'BOUnauthorized',
  BOUnavailable = 'BOUnavailable',
  DeviceUnregistered = 'DeviceUnregistered',
  PlaybackLocationForbidden = 'PlaybackLocationForbidden',
  BOUserActionRequired = 'BOUserActionRequired',
}

/** A failed request waits until one of the two functions is called. */
export interface BOUserActionRequiredPayload {
  readonly errorType: MWErrorType;
  /** It orders something, or the like: once its viewer has gone, it may no longer be sent. */
  readonly needsViewer?: boolean;
  /** Sends the request again. */
  readonly resolve: () => void;
  /** Lets the request fail with its own error. */
  readonly reject: () => void;
}

export interface BOEvents {
  [BOEvent.BOUnauthorized]: [error: MWError];
  [BOEvent.BOUnavailable]: [error: MWError];
  [BOEvent.DeviceUnregistered]: [];
  [BOEvent.PlaybackLocationForbidden]: [];
  [BOEvent.BOUserActionRequired]: [payload: BOUserActionRequiredPayload];
}

export enum BODependantFeatures {
  SeriesPVRSeedSeasonSelection = 'SeriesPVRSeedSeasonSelection',
  GuestBrowsing = 'GuestBrowsing',
  PhraseSearch = 'PhraseSearch',
  EPGFiltering = 'EPGFiltering',
  PVR = 'PVR',
  Favorites = 'Favorites',
  RemoveFromContinueWatching = 'RemoveFromContinueWatching',
  /** All profiles have one watch list, and one place in each film: what has none isn't among what was begun. */
  SharedLists = 'SharedLists',
  EPGShowUnsubscribedChannels = 'EPGShowUnsubscribedChannels',
  KvoConfiguration = 'KvoConfiguration',
  /** Each profile has a PIN of its own, rather than that of the account. */
  ProfilePins = 'ProfilePins',
  /** Rows leave out what parental control locks, and elsewhere it goes without its name. */
  LockedItemsHidden = 'LockedItemsHidden',
  /** Recordings are sorted by title and by expiry, never by their airing, and can't be filtered. */
  RecordingsByNameAndExpiry = 'RecordingsByNameAndExpiry',
  SeriesRecordedWithoutSeasons = 'SeriesRecordedWithoutSeasons',
  /** Never from all that show it. */
  SeriesRecordedFromOneChannel = 'SeriesRecordedFromOneChannel',
  /** How long before and after its episodes it records a series is settled as that begins. */
  SeriesGuardTimesFixed = 'SeriesGuardTimesFixed',
  /** Big screens tell all about an item on one page. */
  DetailsOnOnePage = 'DetailsOnOnePage',
  /** The tags of an item have an outline, and no colours of their own. */
  OutlinedTags = 'OutlinedTags',
  /** A licence is given for the ticket that came with the address of the stream. */
  LicencesByTicket = 'LicencesByTicket',
  /** What is bought can be charged to the operator's bill. */
  PurchasesOnBill = 'PurchasesOnBill',
  /** It checks a PIN that is for purchases alone. */
  PurchasePin = 'PurchasePin',
  /** Viewers make, see, change and end their account by themselves. */
  SelfService = 'SelfService',
  /** It keeps what viewers have agreed to. */
  Consents = 'Consents',
  ProfileDeletion = 'ProfileDeletion',
  /** It tells what was ordered, and when. */
  OrderHistory = 'OrderHistory',
  /** Plans that a payment provider takes the money for. */
  Subscriptions = 'Subscriptions',
  Vouchers = 'Vouchers',
  /** It counts what a device takes along. */
  Downloads = 'Downloads',
  Recommendations = 'Recommendations',
}
