/*
 * Gives every failure a number for viewership reports. The type of an MWError is looked up in a
 * fixed table, and whatever the table can't place gets one general number. The exported constant
 * stands apart from that lookup: it is for a playback that ended with its page, where there is no
 * error to look up.
 */
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';

/** The page was closed without a word. */
export const UNEXPECTED_APPLICATION_TERMINATION = 950;
const UNEXPECTED_ERROR = 999;

/** As reports call them. Never change one. */
const CODES: ReadonlyMap<MWErrorType, number> = new Map([
  [MWErrorType.PlayerNotSupportedSource, 101],
  [MWErrorType.PlaybackSessionError, 102],
  [MWErrorType.PlaybackSessionExpired, 103],
  [MWErrorType.PlaybackSourceNotPlayable, 104],
  [MWErrorType.PlaybackEntitlementIssue, 105],
  [MWErrorType.PlaybackLocationForbidden, 106],
  [MWErrorType.PlaybackVPNForbidden, 107],
  [MWErrorType.PlaybackTooManyConcurrentSessions, 108],
  [MWErrorType.PlaybackSessionInvalidContent, 109],
  [MWErrorType.PlaybackSessionGeneralError, 110],
  [MWErrorType.PlaybackSessionNoAsset, 111],
  [MWErrorType.PlaybackSessionContentNotPlayable, 113],
  [MWErrorType.PlaybackSessionNoContent, 114],
  [MWErrorType.PlaybackSessionMissing, 115],
  [MWErrorType.PlaybackSourceMissing, 200],
  [MWErrorType.PlaybackSourceError, 201],
  [MWErrorType.PlaybackSourceCorrupted, 202],
  [MWErrorType.BPKNoUrl, 210],
  [MWErrorType.DrmLicenseServerGeoblocking, 300],
  [MWErrorType.DrmLicenseServerUnavailable, 301],
  [MWErrorType.DrmLicenseServerUnknownContent, 302],
  [MWErrorType.DrmLicenseServerInvalidSession, 303],
  [MWErrorType.DrmLicenseServerDeviceLimitReached, 304],
  [MWErrorType.DrmLicenseServerEntitlementError, 305],
  [MWErrorType.DrmLicenseServerPreconditionFailed, 306],
  [MWErrorType.OfflineLicenseExpired, 310],
  [MWErrorType.NetworkNoConnection, 900],
  [MWErrorType.HttpTimeout, 901],
  [MWErrorType.NetworkRequestFailed, 902],
  [MWErrorType.PlayerSourceMissing, 998],
]);

export function findErrorCode(error: unknown): number {
  // Two misses fall through to 999: a value that is no MWError gives false, and a type outside the
  // table gives undefined. The `||` works because no number in the table is 0. An MWError of type
  // HttpTimeout gives 901, a plain TypeError gives 999.
  return (error instanceof MWError && CODES.get(error.type)) || UNEXPECTED_ERROR;
}
