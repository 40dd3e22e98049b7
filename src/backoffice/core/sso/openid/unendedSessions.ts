import { isErrorOfType, MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { mw } from '../../../../core/mw';
import { isSSORetryableErrorType, isUnreachableError } from '../../errorKinds';
import { UnsentChanges } from '../../UnsentChanges';

const AWAY = [
  MWErrorType.SSOLogoutEndpointNotAccessible,
  MWErrorType.SSOLogoutEndpointNotResponding,
  // Also from a gateway whose server is down.
  MWErrorType.SSOLogoutEndpointUnexpectedError,
];

/** Outlives the adapters, since each start builds new ones. */
const unended = new UnsentChanges(isOutage);
let sessionCount = 0;

/** Settles as the first attempt does. After an outage there are more, until the provider has answered. */
export function endSessionSoon(end: () => Promise<void>): Promise<void> {
  const { SSOURL } = mw.configuration.environment;
  unended.resume();
  return unended.send(`session ${++sessionCount}`, async () => {
    // The viewer may have chosen another back office since, whose provider must not see the tokens of this one.
    if (mw.configuration.environment.SSOURL !== SSOURL) throw new MWError(MWErrorType.SSOLogoutEndpointNotAccessible);
    await end();
  });
}

function isOutage(error: unknown): boolean {
  return (
    isUnreachableError(error) ||
    isErrorOfType(error, ...AWAY) ||
    (error instanceof MWError && isSSORetryableErrorType(error.type))
  );
}
