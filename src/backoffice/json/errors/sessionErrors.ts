/*
 * Turns a failed playback session call into a matching MWErrorType by rethrowing it through
 * retype. Both handlers return never, so control doesn't come back to the caller, and a refusal
 * (isForbidden) gets a different type from other failures.
 */
import { MWErrorType } from '../../../core/errorTypes';
import { assertMWError, isForbidden, retype } from '../../core/retype';
import { Vrx8TicketRefusal } from '../protocol/vocabulary';

const TICKET_REFUSALS = new Map<unknown, MWErrorType>([
  [Vrx8TicketRefusal.LocationNotAllowed, MWErrorType.PlaybackLocationForbidden],
  [Vrx8TicketRefusal.AnonymousProxyNotAllowed, MWErrorType.PlaybackVPNForbidden],
  [Vrx8TicketRefusal.TstvOperationUnavailable, MWErrorType.PlaybackSessionContentNotAvailable],
]);

export function handleSessionError(error: unknown): never {
  if (!isForbidden(error)) throw retype(error, MWErrorType.PlaybackSessionError);
  // A refusal whose code isn't in the map, or that has none, counts as an entitlement issue.
  throw retype(error, TICKET_REFUSALS.get(error.code) ?? MWErrorType.PlaybackEntitlementIssue);
}

export function handleConcurrencyControlError(error: unknown): never {
  assertMWError(error);
  throw retype(
    error,
    isForbidden(error) ? MWErrorType.PlaybackTooManyConcurrentSessions : MWErrorType.PlaybackSessionError,
  );
}
