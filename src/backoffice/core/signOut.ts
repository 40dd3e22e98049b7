import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { asyncStorage } from '../../platform/asyncStorage';
import type { StoredItem } from '../../platform/storage';
import { getSavedBackOffice, saveBackOffice } from './backOfficeChoice';
import { boProxy } from './boProxy';

const TAG = 'BackOffice';

/** A collector that doesn't answer would hold the viewer for a minute of time-outs. */
const LAST_REPORTS_PATIENCE_MS = 3 * SECOND_MS;

/** Names the items that are written back, as secure ones, after a sign-out has cleared the device's storage. */
export interface CrossLoginDataProvider {
  getCrossLoginData(): Promise<readonly StoredItem[]>;
}

/** Ends the session and clears the storage. What is to be kept is read first, while its owners still know it. */
export async function signOut(providers: readonly CrossLoginDataProvider[]): Promise<void> {
  const savedCode = mw.configuration.enabledBOSelection ? await getSavedBackOffice() : '';
  const keptItems = (await Promise.all(providers.map(readCrossLoginData))).flat();
  await sendLastReports();
  if (boProxy.initialized) await boProxy.sso.logout();
  try {
    await asyncStorage.clear();
  } finally {
    // A clearing that fails may have taken some of them, and the next try would then find nothing to keep.
    await Promise.all(keptItems.map(restoreCrossLoginItem));
    if (savedCode) await saveBackOffice(savedCode);
  }
}

async function sendLastReports(): Promise<void> {
  if (!boProxy.reportersBuilder) return;
  try {
    await waitAtMost(LAST_REPORTS_PATIENCE_MS, boProxy.reporter.handleBeforeLogoutEvent());
  } catch (error) {
    Log.error(TAG, 'Resolving calls before logout failed', error);
  }
}

// What is kept is a convenience: losing it must not keep a viewer from signing out.
function readCrossLoginData(provider: CrossLoginDataProvider): Promise<readonly StoredItem[]> {
  return provider.getCrossLoginData().catch((error) => {
    Log.error(TAG, 'Reading cross-login data failed', error);
    return [];
  });
}

function restoreCrossLoginItem({ key, value }: StoredItem): Promise<void> {
  return asyncStorage
    .setSecureItem(key, value)
    .catch((error) => Log.error(TAG, 'Restoring an item failed', key, error));
}
