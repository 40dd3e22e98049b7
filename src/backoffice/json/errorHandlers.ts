import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Vrx8TicketRefusal } from '../core/wire/vocabulary';

const TICKET_REFUSALS = new Map<unknown, MWErrorType>([
  [Vrx8TicketRefusal.LocationNotAllowed, MWErrorType.PlaybackLocationForbidden],
  [Vrx8TicketRefusal.AnonymousProxyNotAllowed, MWErrorType.PlaybackVPNForbidden],
  [Vrx8TicketRefusal.TstvOperationUnavailable, MWErrorType.PlaybackSessionContentNotAvailable],
]);

export function handleSessionError(error: unknown): never {
  const refusal = TICKET_REFUSALS.get(MWError.cast(error)?.code) ?? MWErrorType.PlaybackEntitlementIssue;
  throw inTermsOfOperation(error, refusal, MWErrorType.PlaybackSessionError);
}

export function handleConcurrencyControlError(error: unknown): never {
  throw inTermsOfOperation(error, MWErrorType.PlaybackTooManyConcurrentSessions, MWErrorType.PlaybackSessionError);
}

export function handleRegisterDeviceError(error: unknown): never {
  throw inTermsOfOperation(error, MWErrorType.TooManyDevices, MWErrorType.FailedToRegisterNewDevice);
}

function inTermsOfOperation(error: unknown, whenForbidden: MWErrorType, otherwise: MWErrorType): MWError {
  const type = isErrorOfType(error, MWErrorType.HttpForbidden) ? whenForbidden : otherwise;
  return new MWError(type, MWError.fromUnknown(error).message).setUnderlyingError(error);
}
