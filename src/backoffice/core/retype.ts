import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';

export function errorMessage(failure: unknown): string {
  return MWError.fromUnknown(failure).message;
}

/** The same failure in the terms of the operation that met it. It keeps its message, unless another is given. */
export function retype(failure: unknown, type: MWErrorType, message = errorMessage(failure)): MWError {
  return new MWError(type, message).setUnderlyingError(failure);
}

export function unexplained(failure: unknown): MWError {
  return retype(failure, MWErrorType.UnknownError, '');
}

/** Why a profile isn't changed. A lost connection keeps its type, by which the viewer is told of it. */
export function notUpdated(failure: unknown): unknown {
  const isOffline = isErrorOfType(failure, MWErrorType.NetworkNoConnection);
  return isOffline ? failure : retype(failure, MWErrorType.ProfileUpdateFailure);
}

export function codeOf(failure: unknown): string | number | undefined {
  return MWError.cast(failure)?.code;
}

export function isForbidden(failure: unknown): failure is MWError {
  return isErrorOfType(failure, MWErrorType.HttpForbidden);
}

/** What is no `MWError` did not come from the back office, and must not pass for one of its verdicts. */
export function assertMWError(failure: unknown): asserts failure is MWError {
  if (!(failure instanceof MWError)) throw MWError.fromUnknown(failure);
}
