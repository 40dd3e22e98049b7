import { mw } from '../core/mw';
import { platformServices } from '../platform/platformServices';

/** The way on that depends on nothing that is running. A viewer who has chosen a profile comes back to it. */
export async function restartScripts(): Promise<void> {
  return platformServices.lifecycle.restart({ selectedProfileId: mw.customer.findSelectedProfileId() });
}
