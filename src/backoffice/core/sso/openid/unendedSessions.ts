import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { mw } from '../../../../core/mw';
import { isUnreachableError } from '../../errorKinds';
import { HttpStatus } from '../../http/httpVocabulary';
import { UnsentChanges } from '../../UnsentChanges';

/** Outlives the adapters, since each start builds new ones. */
const unended = new UnsentChanges(isOutage);
let sessionCount = 0;

/** Settles as the first attempt does. After an outage there are more, until the provider has answered. */
export function endSessionSoon(end: () => Promise<void>): Promise<void> {
  const { SSOURL } = mw.configuration.environment;
  unended.resume();
  return unended.send(`session ${++sessionCount}`, async () => {
    // The viewer may have chosen another back office since, whose provider must not see the tokens of this one.
    if (mw.configuration.environment.SSOURL !== SSOURL) throw new MWError(MWErrorType.SSOConfigurationNotAccessible);
    await end();
  });
}

/** Any other answer is the provider's last word, or each signed-out device would go on asking for ever. */
function isOutage(error: unknown): boolean {
  const cause = MWError.cast(error)?.underlyingError ?? error;
  const isServerDown = Number(MWError.cast(cause)?.code) >= HttpStatus.InternalServerError;
  return isServerDown || isUnreachableError(cause);
}
