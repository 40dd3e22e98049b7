import type { MWError } from '../../core/errors';
import { MWErrorReasonType, MWErrorType } from '../../core/errorTypes';
import { fieldsOf, textOf } from '../../core/lenient';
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
  [MWErrorType.BOServerError]: ['playbackError.title', 'playbackError.sourceError.message'],
  [MWErrorType.NetworkRequestFailed]: UNREACHABLE,
  [MWErrorType.SSOTokenEndpointNotAccessible]: UNREACHABLE,
  [MWErrorType.SSOConfigurationNotAccessible]: UNREACHABLE,
  [MWErrorType.SSOUserInfoNotAccessible]: UNREACHABLE,
  [MWErrorType.HttpTimeout]: TIMED_OUT,
  [MWErrorType.SSOTokenEndpointNotResponding]: TIMED_OUT,
  [MWErrorType.SSOConfigurationNotResponding]: TIMED_OUT,
  [MWErrorType.SSOUserInfoNotResponding]: TIMED_OUT,
  [MWErrorType.HttpNotFound]: ['playbackError.title', 'playbackError.httpNotFound.message'],
  [MWErrorType.PlaybackSessionError]: family('accessDenied'),
  [MWErrorType.PlaybackSessionContentNotAvailable]: family('accessDenied'),
  [MWErrorType.PlaybackEntitlementIssue]: family('noAuthorization'),
  [MWErrorType.PlaybackSessionExpired]: ['playbackError.noAuthorization.title', 'drmLicenseServerError.invalidSession'],
  [MWErrorType.PlaybackPPVEventNotEntitled]: family('noAuthorization'),
  [MWErrorType.PlaybackLocationForbidden]: family('locationForbidden'),
  [MWErrorType.PlaybackVPNForbidden]: family('vpnForbidden'),
  [MWErrorType.PlaybackTooManyConcurrentSessions]: family('concurrencyLimitation'),
  [MWErrorType.PlaybackChannelNotAvailable]: family('channelNotAvailable'),
  [MWErrorType.PlaybackChannelNotAllowed]: family('unavailableChannelByPolicy'),
  [MWErrorType.PlaybackNoChannelsAvailable]: family('noChannelsAvailable'),
  [MWErrorType.PlaybackSessionInvalidContent]: family('invalidContent'),
  [MWErrorType.PlaybackSessionGeneralError]: family('sessionGeneralError'),
  [MWErrorType.PlaybackSessionNoAsset]: family('sessionNoAsset'),
  [MWErrorType.PlaybackSessionNoContent]: family('sessionNoContent'),
  [MWErrorType.PlaybackSessionContentNotPlayable]: family('sessionContentNotPlayable'),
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
  [MWErrorType.PlaybackStoppedByDevice]: family('stoppedByDevice'),
  [MWErrorType.NativePlayerHdcpError]: ['playbackError.title', 'playbackError.hdcpError'],
  [MWErrorType.NativePlayerNoDVBSignal]: family('noSignal'),
  [MWErrorType.DrmDvbNoAccess]: family('noAccess'),
  [MWErrorType.OfflineLicenseExpired]: family('offlineLicenseExpired'),
  [MWErrorType.DeviceRevokedError]: family('deviceRevoked'),
  [MWErrorType.DrmLicenseServerError]: licence('unavailable'),
  [MWErrorType.DrmLicenseServerUnavailable]: licence('unavailable'),
  [MWErrorType.DrmLicenseServerGeoblocking]: licence('geoblocking'),
  [MWErrorType.DrmLicenseServerUnknownContent]: licence('unknownContent'),
  [MWErrorType.DrmLicenseServerInvalidSession]: licence('invalidSession'),
  [MWErrorType.DrmLicenseServerDeviceLimitReached]: licence('deviceLimitReached'),
  [MWErrorType.DrmLicenseServerEntitlementError]: licence('entitlementError'),
  [MWErrorType.DrmLicenseServerPreconditionFailed]: licence('preconditionFailed'),
};

const WITHOUT_CODE: readonly MWErrorType[] = [
  MWErrorType.PlaybackSessionError,
  MWErrorType.PlaybackPPVEventNotEntitled,
  MWErrorType.PlaybackChannelNotAllowed,
  MWErrorType.PlaybackStoppedByDevice,
  MWErrorType.NativePlayerNoDVBSignal,
];

interface Reason {
  readonly message: TextKey;
  /** The server's own words say more than ours. */
  readonly allowUserMessage?: boolean;
}

const NETWORK_RESTRICTION: Reason = {
  message: 'playbackError.pellagon.cplNetworkRestriction.message',
  allowUserMessage: true,
};
const ACCOUNT_LIMIT: Reason = { message: 'playbackError.pellagon.cplAccountStreamLimitReached.message' };

const playbackErrorReasonMessages: Readonly<Record<MWErrorReasonType, Reason>> = {
  [MWErrorReasonType.PellagonCPLLimitReached]: { message: 'playbackError.pellagon.cplLimitReached.message' },
  [MWErrorReasonType.PellagonCPLNewNetworkRestriction]: NETWORK_RESTRICTION,
  [MWErrorReasonType.PellagonCPLRenewNetworkRestriction]: NETWORK_RESTRICTION,
  [MWErrorReasonType.PellagonCPLOutOfHomeStreamLimitReached]: {
    message: 'playbackError.pellagon.cplOutOfHomeStreamLimitReached.message',
  },
  [MWErrorReasonType.PellagonCPLChannelStreamLimitReached]: {
    message: 'playbackError.pellagon.cplChannelStreamLimitReached.message',
  },
  [MWErrorReasonType.PellagonCPLProductStreamLimitReached]: ACCOUNT_LIMIT,
  [MWErrorReasonType.PellagonCPLServiceDomainStreamLimitReached]: ACCOUNT_LIMIT,
};

export interface PlaybackErrorMessage {
  readonly title: string;
  readonly message: string;
  readonly subtitle?: string;
}

/** Every kind gets a text: an error without one would leave the viewer before a black screen. */
export function getPlaybackErrorMessage(error: MWError, t: Translate): PlaybackErrorMessage {
  const [title, message] = playbackErrorMessages[error.type] ?? UNEXPECTED;
  const errorCode = getPlaybackErrorCode(error);
  return {
    title: t(title),
    message: findReason(error, t) ?? t(message),
    subtitle: errorCode && t('common.errorCode', { errorCode }),
  };
}

export function isToldAsOffline({ type }: MWError): boolean {
  return playbackErrorMessages[type] === OFFLINE;
}

/** As reports name it, and viewers may read it to the operator's service. */
export function getPlaybackErrorCode({ type, extra }: MWError): string | undefined {
  if (WITHOUT_CODE.includes(type)) return undefined;
  return type === MWErrorType.DrmDvbNoAccess && extra ? `${type} - ${extra}` : String(type);
}

function findReason({ extra }: MWError, t: Translate): string | undefined {
  const { reasonType, userMessage } = fieldsOf(extra);
  const reason = new Map<unknown, Reason>(Object.entries(playbackErrorReasonMessages)).get(reasonType);
  return reason && ((reason.allowUserMessage && textOf(userMessage)) || t(reason.message));
}
