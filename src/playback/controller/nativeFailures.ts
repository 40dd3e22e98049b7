import { errorNames } from '../../core/errorNames';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { PlaybackFailure } from '../../platform/nativePlayer';

const TUNER_ACCESS_ERRORS = [
  MWErrorType.NativePlayerDrmDvbUnsupported,
  MWErrorType.NativePlayerDrmDvbCasInternalError,
  MWErrorType.NativePlayerDrmDvbKeyError,
];

/** The broadcast is received, and may not be seen. */
export function isTunerAccessError({ type }: MWError): boolean {
  return TUNER_ACCESS_ERRORS.includes(type);
}

export function causeOf(failure: unknown): unknown {
  return failure instanceof PlaybackFailure ? failure.userInfo : failure;
}

export function unwrapFailure(failure: unknown): never {
  throw causeOf(failure);
}

/** A number that names no kind of error has no text either, so it stays only as the code of an unknown one. */
export function mapNativeError(type: number, message?: string, extra?: unknown): MWError {
  if (errorNames.has(type)) return new MWError(type, message, undefined, extra);
  return new MWError(MWErrorType.NativePlayerUnknownError, message, type, extra);
}

export function noConnectionError({ message, type }: MWError): MWError {
  return new MWError(MWErrorType.NetworkNoConnection, `Base error: message=${message}, type=${type}`);
}
