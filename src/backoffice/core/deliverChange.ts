import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { waitForNetwork } from '../../platform/waitForNetwork';
import { boProxy } from './boProxy';

/**
 * Answers the function that sends a change for the viewer who is signed in now. Without a network it waits for one and
 * sends again, so the change must be one that does no harm twice. It is never sent in the name of the next viewer.
 * Whoever would rather decide anew by then asks for no patience.
 */
export function deliverChange<Request>(
  send: (request: Request) => Promise<unknown>,
  isPatient = true,
): (request: Request) => Promise<void> {
  const { bo } = boProxy;
  return async (request) => {
    // Each sign-out replaces the adapter.
    while (boProxy.bo === bo) {
      try {
        await send(request);
        return;
      } catch (error) {
        if (!isPatient || !isErrorOfType(error, MWErrorType.NetworkNoConnection)) throw error;
        await waitForNetwork();
      }
    }
    throw new MWError(MWErrorType.SSONotLoggedIn, 'The session of the change has ended');
  };
}
