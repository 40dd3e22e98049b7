import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';

/** The library's numbers are stable, and are needed here also when the library itself did not load. */
export interface ShakaError {
  readonly severity: number;
  readonly category: number;
  readonly code: number;
  readonly data: readonly unknown[];
}

/** Sent before a request that failed is made again. */
export type RetryEvent = Event & { readonly error?: ShakaError };

type Types = Partial<Record<number, MWErrorType>>;

const CRITICAL_SEVERITY = 2;
const NETWORK_CATEGORY = 1;
const BAD_HTTP_STATUS = 1001;
const HTTP_ERROR = 1002;
const TIMEOUT = 1003;
const LICENSE_REQUEST_FAILED = 6007;
const SEGMENT_REQUEST = 1;
export const PRELOAD_NOT_SUPPORTED = 7005;

const REFUSALS: Types = {
  401: MWErrorType.PlaybackSessionContentNotAvailable,
  403: MWErrorType.PlaybackSessionContentNotAvailable,
  451: MWErrorType.PlaybackLocationForbidden,
};

const MANIFEST_STATUSES: Types = { 404: MWErrorType.PlaybackSourceMissing, 410: MWErrorType.PlaybackSourceMissing };

/** A film with a hole. Whatever else a server answers, it has a fault, and the stream and the device may be sound. */
const SEGMENT_STATUSES: Types = {
  404: MWErrorType.PlaybackSourceCorrupted,
  410: MWErrorType.PlaybackSourceCorrupted,
};

const LICENCE_STATUSES: Types = {
  401: MWErrorType.DrmLicenseServerInvalidSession,
  403: MWErrorType.DrmLicenseServerEntitlementError,
  404: MWErrorType.DrmLicenseServerUnknownContent,
  412: MWErrorType.DrmLicenseServerPreconditionFailed,
  429: MWErrorType.DrmLicenseServerDeviceLimitReached,
  451: MWErrorType.DrmLicenseServerGeoblocking,
  502: MWErrorType.DrmLicenseServerUnavailable,
  503: MWErrorType.DrmLicenseServerUnavailable,
  504: MWErrorType.DrmLicenseServerUnavailable,
};

const TYPES_BY_CODE: Types = {
  [HTTP_ERROR]: MWErrorType.NetworkRequestFailed,
  [TIMEOUT]: MWErrorType.HttpTimeout,
  4012: MWErrorType.NativePlayerHdcpError, // RESTRICTIONS_CANNOT_BE_MET: no key may be used on this output
  4032: MWErrorType.PlaybackFormatNotSupported, // CONTENT_UNSUPPORTED_BY_BROWSER
  6001: MWErrorType.PlaybackNotViewableOnDevice, // REQUESTED_KEY_SYSTEM_CONFIG_UNAVAILABLE
  6008: MWErrorType.DrmLicenseServerError, // LICENSE_RESPONSE_REJECTED
  6020: MWErrorType.PlaybackNotViewableOnDevice, // MISSING_EME_SUPPORT
};

const TYPES_BY_CATEGORY: Types = {
  [NETWORK_CATEGORY]: MWErrorType.PlaybackSourceError,
  3: MWErrorType.PlaybackDecodingError, // MEDIA
  4: MWErrorType.PlaybackMetadataCorrupted, // MANIFEST
  6: MWErrorType.PlaybackDrmSessionError, // DRM
};

/** A live segment may be late; any other is asked for again only if the line or the server may recover. */
export function isWorthRetrying({ category, code, data }: ShakaError, isGrowing: boolean): boolean {
  if (category !== NETWORK_CATEGORY) return false;
  return isGrowing || code === HTTP_ERROR || code === TIMEOUT || (code === BAD_HTTP_STATUS && Number(data[1]) >= 500);
}

/** A manifest or a licence was refused, which asking again does not change. */
export function isFinalAnswer({ code, data: [, status, , , requestType] }: ShakaError): boolean {
  return code === BAD_HTTP_STATUS && Number(status) < 500 && requestType !== SEGMENT_REQUEST;
}

/** The library calls a segment that failed critical, also when it is then asked for again. */
export function isFatal(error: ShakaError, isGrowing: boolean): boolean {
  return error.severity === CRITICAL_SEVERITY && !isWorthRetrying(error, isGrowing);
}

/** A hole in a film. A live stream keeps its segments only for a while. */
export const isSegmentMissing = ({ code, data: [, status, , , requestType] }: ShakaError) =>
  code === BAD_HTTP_STATUS && requestType === SEGMENT_REQUEST && Number(status) in SEGMENT_STATUSES;

/** Keeps nothing of the error's data: it names the stream's address, which may carry a token. */
export function errorFromShaka(error: unknown, isGrowing = false): MWError {
  if (error instanceof MWError) return error;
  if (!isShakaError(error)) return new MWError(MWErrorType.NativePlayerError, String(error));
  const type = isGrowing && isSegmentMissing(error) ? MWErrorType.PlaybackSourceError : typeOf(error);
  return new MWError(type, `Shaka error ${error.code}`);
}

export function isShakaError(error: unknown): error is ShakaError {
  return typeof error === 'object' && error !== null && 'category' in error && 'data' in error;
}

function typeOf({ category, code, data }: ShakaError): MWErrorType {
  if (code === LICENSE_REQUEST_FAILED) {
    const [cause] = data;
    if (!isShakaError(cause) || cause.code !== BAD_HTTP_STATUS) return MWErrorType.DrmLicenseServerUnavailable;
    return LICENCE_STATUSES[Number(cause.data[1])] ?? MWErrorType.DrmLicenseServerError;
  }
  if (code === BAD_HTTP_STATUS) {
    const [, status, , , requestType] = data;
    const types = { ...REFUSALS, ...(requestType === SEGMENT_REQUEST ? SEGMENT_STATUSES : MANIFEST_STATUSES) };
    return types[Number(status)] ?? MWErrorType.PlaybackSourceError;
  }
  return TYPES_BY_CODE[code] ?? TYPES_BY_CATEGORY[category] ?? MWErrorType.NativePlayerError;
}
