import type { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { Translate } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';

type Texts = readonly [title: TextKey, message: TextKey];

const UNEXPECTED: Texts = ['playbackError.title', 'playbackError.unexpectedErrorTitle'];
const UNREACHABLE: Texts = ['playbackError.title', 'playbackError.networkRequestFailed.message'];
const TIMED_OUT: Texts = ['playbackError.title', 'playbackError.httpTimeout.message'];
const OFFLINE: Texts = ['common.noInternetConnectionTitle', 'common.noInternetConnectionMessage'];

const family = <Name extends string>(name: Name) =>
  [`playbackError.${name}.title`, `playbackError.${name}.message`] as const;
const licence = <Name extends string>(name: Name) =>
  ['drmLicenseServerError.title', `drmLicenseServerError.${name}`] as const;

const playbackErrorMessages: Partial<Record<MWErrorType, Texts>> = {
  [MWErrorType.NetworkNoConnection]: OFFLINE,
  [MWErrorType.BOServerError]: OFFLINE,
  [MWErrorType.NetworkRequestFailed]: UNREACHABLE,
  [MWErrorType.SSOTokenEndpointNotAccessible]: UNREACHABLE,
  [MWErrorType.SSOConfigurationNotAccessible]: UNREACHABLE,
  [MWErrorType.SSOUserInfoNotAccessible]: UNREACHABLE,
  [MWErrorType.HttpTimeout]: TIMED_OUT,
  [MWErrorType.SSOTokenEndpointNotResponding]: TIMED_OUT,
  [MWErrorType.SSOConfigurationNotResponding]: TIMED_OUT,
  [MWErrorType.SSOUserInfoNotResponding]: TIMED_OUT,
  [MWErrorType.PlaybackSessionError]: family('accessDenied'),
  [MWErrorType.PlaybackSessionContentNotAvailable]: family('accessDenied'),
  [MWErrorType.PlaybackEntitlementIssue]: family('noAuthorization'),
  [MWErrorType.PlaybackSessionExpired]: family('noAuthorization'),
  [MWErrorType.PlaybackPPVEventNotEntitled]: family('noAuthorization'),
  [MWErrorType.PlaybackLocationForbidden]: family('locationForbidden'),
  [MWErrorType.PlaybackVPNForbidden]: family('vpnForbidden'),
  [MWErrorType.PlaybackTooManyConcurrentSessions]: family('concurrencyLimitation'),
  [MWErrorType.PlaybackChannelNotAvailable]: family('channelNotAvailable'),
  [MWErrorType.PlaybackSourceMissing]: family('sourceMissing'),
  [MWErrorType.PlaybackSourceError]: family('sourceError'),
  [MWErrorType.PlaybackSourceCorrupted]: family('sourceCorrupted'),
  [MWErrorType.PlaybackDecodingError]: family('sourceCorrupted'),
  [MWErrorType.PlaybackFormatNotSupported]: family('sourceCorrupted'),
  [MWErrorType.PlaybackMetadataCorrupted]: family('sourceMetadataCorrupted'),
  [MWErrorType.PlaybackNotViewableOnDevice]: family('notViewableOnDevice'),
  [MWErrorType.NotSupported]: family('notViewableOnDevice'),
  [MWErrorType.PlaybackSourceNotPlayable]: family('sourceNotAvailable'),
  [MWErrorType.PlaybackDrmSessionError]: family('drmSessionError'),
  [MWErrorType.NativePlayerHdcpError]: ['playbackError.title', 'playbackError.hdcpError'],
  [MWErrorType.HttpNotFound]: ['playbackError.title', 'playbackError.httpNotFound.message'],
  [MWErrorType.DrmLicenseServerError]: licence('unavailable'),
  [MWErrorType.DrmLicenseServerUnavailable]: licence('unavailable'),
  [MWErrorType.DrmLicenseServerGeoblocking]: licence('geoblocking'),
  [MWErrorType.DrmLicenseServerUnknownContent]: licence('unknownContent'),
  [MWErrorType.DrmLicenseServerInvalidSession]: licence('invalidSession'),
  [MWErrorType.DrmLicenseServerDeviceLimitReached]: licence('deviceLimitReached'),
  [MWErrorType.DrmLicenseServerEntitlementError]: licence('entitlementError'),
  [MWErrorType.DrmLicenseServerPreconditionFailed]: licence('preconditionFailed'),
};

export interface PlaybackErrorMessage {
  readonly title: string;
  readonly message: string;
  readonly subtitle?: string;
}

/** Every kind gets a text: an error without one would leave the viewer before a black screen. */
export function getPlaybackErrorMessage({ type }: MWError, t: Translate): PlaybackErrorMessage {
  const [title, message] = playbackErrorMessages[type] ?? UNEXPECTED;
  const subtitle = type === MWErrorType.PlaybackSessionError ? undefined : t('common.errorCode', { errorCode: type });
  return { title: t(title), message: t(message), subtitle };
}
