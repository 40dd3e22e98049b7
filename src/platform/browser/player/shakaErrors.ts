import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';

/** The library's numbers are stable, and are needed here also when the library itself did not load. */
export interface ShakaError {
  readonly severity: number;
  readonly category: number;
  readonly code: number;
  readonly data: readonly unknown[];
}

const CRITICAL_SEVERITY = 2;
const NETWORK_CATEGORY = 1;
const BAD_HTTP_STATUS = 1001;

const TYPES_BY_STATUS: Partial<Record<number, MWErrorType>> = {
  401: MWErrorType.PlaybackSessionContentNotAvailable,
  403: MWErrorType.PlaybackSessionContentNotAvailable,
  404: MWErrorType.PlaybackSourceMissing,
  410: MWErrorType.PlaybackSourceMissing,
  451: MWErrorType.PlaybackLocationForbidden,
};

const TYPES_BY_CODE: Partial<Record<number, MWErrorType>> = {
  1002: MWErrorType.NetworkRequestFailed, // HTTP_ERROR
  1003: MWErrorType.HttpTimeout, // TIMEOUT
  4032: MWErrorType.PlaybackFormatNotSupported, // CONTENT_UNSUPPORTED_BY_BROWSER
};

const TYPES_BY_CATEGORY: Partial<Record<number, MWErrorType>> = {
  [NETWORK_CATEGORY]: MWErrorType.PlaybackSourceError,
  3: MWErrorType.PlaybackDecodingError, // MEDIA
  4: MWErrorType.PlaybackMetadataCorrupted, // MANIFEST
  6: MWErrorType.NotSupported, // DRM: no licence is ever asked for
};

/** The library calls a live segment that failed critical, and then goes on asking for it. */
export function isFatal({ severity, category }: ShakaError, isLive: boolean): boolean {
  return severity === CRITICAL_SEVERITY && !(isLive && category === NETWORK_CATEGORY);
}

/** Keeps nothing of the error's data: it names the stream's address, which may carry a token. */
export function errorFromShaka(error: unknown): MWError {
  if (error instanceof MWError) return error;
  if (!isShakaError(error)) return new MWError(MWErrorType.NativePlayerError, String(error));
  const { category, code, data } = error;
  const known = code === BAD_HTTP_STATUS ? TYPES_BY_STATUS[Number(data[1])] : TYPES_BY_CODE[code];
  return new MWError(known ?? TYPES_BY_CATEGORY[category] ?? MWErrorType.NativePlayerError, `Shaka error ${code}`);
}

function isShakaError(error: unknown): error is ShakaError {
  return typeof error === 'object' && error !== null && 'category' in error && 'data' in error;
}
