import { Log } from '../core/log';
import { mw } from '../core/mw';
import { SECOND_MS } from '../core/time';
import { waitAtMost } from '../core/timers';
import { platformServices } from '../platform/platformServices';

/** The way on that depends on nothing that is running. A viewer who has chosen a profile comes back to it. */
export async function restartScripts(): Promise<void> {
  const isKept = waitAtMost(SECOND_MS, mw.customer.keepSelectedProfile()).catch((error) => {
    Log.warn('App', 'The profile will have to be chosen again', error);
  });
  return platformServices.lifecycle.restart({ profileSelected: (await isKept) ?? false });
}
