/*
 * Holds the calls of the back office as plain rows of method, service and path template, grouped
 * into tables by who makes them. A builder hands a row to `requestTo`, which copies its method,
 * service and kept flag and puts an encoded value in place of each ":name" in the path. The path
 * keeps its literal type on the way, so the compiler can tell from the row alone which values a
 * builder has to supply. Bodies, secrecy and the ban on repeating are no part of a row: the
 * builders add those to the finished request.
 */
import { Vrx8Query, Vrx8Service } from './paths';

/** Reached at `<base address>/<api>/<tenant>/<path>`. A segment of the path that starts with ":" is a parameter. */
export interface Endpoint<Path extends string = string> {
  /**
   * Often the only thing that tells two rows apart: the downloads of a device are listed with GET,
   * started with POST and deleted with DELETE at one and the same path. It also matters to
   * `Vrx8Requester`, which never takes a GET for a change of the account.
   */
  readonly method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  /**
   * More than a part of the address. `Vrx8Requester` goes by it: whatever is sent to `Accounts` or
   * `DeviceManager` with a method other than GET counts as a change of the account, the PIN check
   * excepted. A new row under one of these two services therefore gets that treatment without any
   * further code.
   */
  readonly api: Vrx8Service;
  /**
   * `PathParameter` reads a name up to the next slash, while `requestTo` replaces only word
   * characters after the colon. Both agree as long as a name consists of letters, digits or
   * underscores and fills its segment to the end. From ":deviceId/:downloadId/approve" they take
   * `deviceId` and `downloadId`, and "approve" stays as it is.
   */
  readonly path: Path;
  /** The next start begins with its answer (`lastAnswers`). */
  readonly isKept?: boolean;
}

/** The names of the parameters of a path. */
export type PathParameter<Path extends string> = Path extends `${string}:${infer Rest}`
  ? Rest extends `${infer Name}/${infer Tail}`
    ? Name | PathParameter<Tail>
    : Rest
  : never;

/**
 * Generic so that `Path` is inferred as the exact text, not as `string`. The row
 * 'avatars/:avatarId' thus makes `requestTo` demand an `avatarId`. With a plain `string` the type
 * finds no parameters, an empty object would pass the compiler, and the missing value would only
 * show as an exception when the request is built.
 */
function endpoint<Path extends string>(method: Endpoint['method'], api: Vrx8Service, path: Path): Endpoint<Path> {
  // Leaves `isKept` out altogether, so `requestTo` spreads nothing and the finished request has no
  // such field either.
  return { method, api, path };
}

/** What the home screen can't be shown without. Whatever goes stale by the clock is better waited for. */
function kept<Path extends string>(api: Vrx8Service, path: Path): Endpoint<Path> {
  // The method is fixed because only something that is read can be shown again at the next start.
  // `requestTo` carries the flag over into the request, so builders such as `getProfiles` need not
  // set it. Choose this for a row only if an answer from the last run is good enough to begin
  // with.
  return { method: 'GET', api, path, isKept: true };
}

/**
 * Has to stand above the tables: they are filled while the module loads, and reading one of these
 * constants before this statement has run would throw. The two functions could stand anywhere, as
 * function declarations are hoisted.
 */
const {
  Accounts,
  Catalogue,
  CatalogueSearch,
  Cms,
  ConcurrencyControl,
  DeviceManager,
  DownloadManager,
  Playback,
  Shop,
  ViewerActivity,
} = Vrx8Service;

/**
 * The client builds its requests from this table and the local operator routes by it, so the two can't drift apart.
 * The first row that fits an address wins: put a fixed path before one with a parameter in the same place.
 */
export const Vrx8Endpoints = {
  getAccount: endpoint('GET', Accounts, Vrx8Query.Account),
  updateAccount: endpoint('PATCH', Accounts, Vrx8Query.Account),
  checkPin: endpoint('POST', Accounts, Vrx8Query.CheckPin),
  finishAccountRegistration: endpoint('POST', Accounts, Vrx8Query.RegistrationComplete),
  requestEmailChange: endpoint('POST', Accounts, Vrx8Query.ChangeEmail),
  verifyChangeEmailCode: endpoint('POST', Accounts, Vrx8Query.VerifyChangeEmailCode),
  verifyNewEmail: endpoint('POST', Accounts, Vrx8Query.VerifyNewEmail),
  requestAccountDelete: endpoint('POST', Accounts, Vrx8Query.RequestAccountDelete),
  deleteAccount: endpoint('POST', Accounts, Vrx8Query.AccountDelete),

  getProfiles: kept(Accounts, Vrx8Query.Profiles),
  getProfile: endpoint('GET', Accounts, `${Vrx8Query.Profiles}/:profileId`),
  createProfile: endpoint('POST', Accounts, Vrx8Query.Profiles),
  updateProfile: endpoint('PATCH', Accounts, `${Vrx8Query.Profiles}/:profileId`),
  deleteProfile: endpoint('DELETE', Accounts, `${Vrx8Query.Profiles}/:profileId`),
  getConsentInfoList: kept(Accounts, `${Vrx8Query.Consent}/:profileId`),
  setConsent: endpoint('PUT', Accounts, `${Vrx8Query.Consent}/:profileId/:name`),

  getDevices: kept(DeviceManager, Vrx8Query.Devices),
  registerDevice: endpoint('POST', DeviceManager, Vrx8Query.Devices),
  updateDeviceNotificationId: endpoint('PATCH', DeviceManager, `${Vrx8Query.Devices}/:deviceId`),
  unregisterDevices: endpoint('DELETE', DeviceManager, Vrx8Query.Devices),

  getDownloadsList: endpoint('GET', DownloadManager, `${Vrx8Query.Downloads}/:deviceId`),
  startDownload: endpoint('POST', DownloadManager, `${Vrx8Query.Downloads}/:deviceId`),
  approveDownload: endpoint('POST', DownloadManager, `${Vrx8Query.Downloads}/:deviceId/:downloadId/approve`),
  deleteDownloads: endpoint('DELETE', DownloadManager, `${Vrx8Query.Downloads}/:deviceId`),
  deleteAllDownloads: endpoint('DELETE', DownloadManager, `${Vrx8Query.Downloads}/:deviceId/all`),

  getChannels: kept(Catalogue, Vrx8Query.Stations),
  getEPG: endpoint('GET', Catalogue, Vrx8Query.Grid),
  getFolder: endpoint('GET', Catalogue, `${Vrx8Query.Folders}/:vendor/:folderId`),

  getContent: kept(CatalogueSearch, `${Vrx8Query.PublicUserContext}/:filters`),
  getAssetById: endpoint('GET', CatalogueSearch, `${Vrx8Query.PublicAsset}/:assetId`),
  getAssetsByIds: endpoint('GET', CatalogueSearch, Vrx8Query.AssetByUids),
  getSeriesItemsPage: endpoint('GET', CatalogueSearch, `${Vrx8Query.PublicAsset}/:assetId/items`),
  sendSearchQuery: endpoint('GET', CatalogueSearch, `${Vrx8Query.PublicPhrase}/:phrase`),
  getMoreLikeThis: endpoint('GET', CatalogueSearch, `${Vrx8Query.MoreLikeThis}/:assetId`),
  sendRecommendationsQuery: endpoint('GET', CatalogueSearch, Vrx8Query.PublicRecommendation),
  getAssetAccess: endpoint('GET', Shop, `${Vrx8Query.OrderAssetAccess}/:assetId`),

  getBookmark: endpoint('GET', ViewerActivity, `${Vrx8Query.PlaybackProgress}/:assetId`),
  setBookmark: endpoint('PUT', ViewerActivity, `${Vrx8Query.PlaybackProgress}/:assetId`),
  deleteBookmark: endpoint('DELETE', ViewerActivity, `${Vrx8Query.PlaybackProgress}/:assetId`),
  getRecentlyWatchedItems: kept(ViewerActivity, `${Vrx8Query.RecentlyWatched}/:profileId`),
  getLastViewedEpisodes: endpoint('GET', ViewerActivity, `${Vrx8Query.RecentlyWatched}/series/:seriesId`),
  removeAssetFromContinueWatching: endpoint(
    'DELETE',
    ViewerActivity,
    `${Vrx8Query.RecentlyWatched}/:profileId/:assetId`,
  ),
  getWatchList: kept(ViewerActivity, `${Vrx8Query.Relations}/:profileId`),
  addMediaToWatchList: endpoint('PUT', ViewerActivity, `${Vrx8Query.Relations}/:profileId/:assetId`),
  removeMediaFromWatchList: endpoint('DELETE', ViewerActivity, `${Vrx8Query.Relations}/:profileId/:assetId`),
  getFavoriteChannels: kept(ViewerActivity, `${Vrx8Query.Favourites}/:profileId`),
  addFavoriteChannel: endpoint('PUT', ViewerActivity, `${Vrx8Query.Favourites}/:profileId/:channelId`),
  removeFavoriteChannel: endpoint('DELETE', ViewerActivity, `${Vrx8Query.Favourites}/:profileId/:channelId`),

  createPlaybackSession: endpoint('POST', Playback, Vrx8Query.Ticket),
  getLiveEventsStatuses: endpoint('POST', Playback, Vrx8Query.LiveEventStatus),
  geoLocationPlaybackCheck: endpoint('GET', Playback, `${Vrx8Query.GeoLocationCheck}/:assetId`),
  sendConcurrencyControl: endpoint('POST', ConcurrencyControl, ':streamId'),
  keepAlivePlaybackSession: endpoint('PUT', ConcurrencyControl, ':streamId'),
  deletePlaybackSession: endpoint('DELETE', ConcurrencyControl, ':streamId'),
} as const;

/** For somebody who has no account yet, can't sign in to it, or follows the link of a mail. They need no token. */
export const RegistrationEndpoints = {
  getRegistrationConfiguration: endpoint('GET', Accounts, Vrx8Query.RegistrationConfiguration),
  validateAccount: endpoint('POST', Accounts, Vrx8Query.Validate),
  registerAccount: endpoint('POST', Accounts, Vrx8Query.Account),
  sendAccountActivationNotification: endpoint('POST', Accounts, Vrx8Query.SendConfirmationNotification),
  activateAccount: endpoint('POST', Accounts, Vrx8Query.Confirm),
  resetPassword: endpoint('POST', Accounts, Vrx8Query.ForgotPassword),
  setPassword: endpoint('PUT', Accounts, Vrx8Query.ForgotPassword),
  confirmChangeEmail: endpoint('POST', Accounts, Vrx8Query.ConfirmChangeEmail),
} as const;

/** By which one device is signed in from another. They carry no session token. */
export const SignInEndpoints = {
  getDeviceToken: endpoint('POST', Vrx8Service.DeviceAuthorizationServer, Vrx8Query.Device),
  getSSOTokenFromDeviceCode: endpoint('POST', Vrx8Service.DeviceAuthorizationServer, Vrx8Query.Token),
  saveAccountSession: endpoint('POST', Vrx8Service.DeviceAuthorizationServer, Vrx8Query.AccountSession),
} as const;

/** The content service. It is read without signing in. */
export const CmsEndpoints = {
  getConfig: endpoint('GET', Cms, 'clientconfiguration/versions/:schemaVersion'),
  getStyling: kept(Cms, 'brands/:name/:version'),
  getMenu: kept(Cms, 'menu/:slug'),
  getPage: kept(Cms, 'pages/:slug'),
  getAvailableUILanguages: kept(Cms, 'languages/v1'),
  getDefaultUILanguage: kept(Cms, 'languages/v1/default'),
  getTranslations: kept(Cms, 'public/translation/:version'),
  getConsentList: kept(Cms, 'consent'),
  getAvatars: endpoint('GET', Cms, 'avatars'),
  getAvatarById: endpoint('GET', Cms, 'avatars/:avatarId'),
} as const;
