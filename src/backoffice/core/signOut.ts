import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { asyncStorage } from '../../platform/asyncStorage';
import type { StoredItem } from '../../platform/storage';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { getSavedBackOffice } from './backOfficeChoice';
import { boProxy } from './boProxy';
import type { CustomerOfAccount } from './newAccount';

const TAG = 'BackOffice';

/** A collector that doesn't answer would hold the viewer for a minute of time-outs. */
const LAST_REPORTS_PATIENCE_MS = 3 * SECOND_MS;

/** Names the items that outlast a sign-out, with the values that are to be left of them. */
export interface CrossLoginDataProvider {
  getCrossLoginData(): Promise<readonly StoredItem[]>;
}

/**
 * Ends the session and clears the storage. The device forgets first: a viewer may close the page as soon as the sign-out
 * is confirmed, and must not be signed in at the next start because a service was slow.
 */
export async function signOut(
  providers: readonly CrossLoginDataProvider[],
  viewer: CustomerOfAccount['currentProfile'],
): Promise<void> {
  const keptItems = (await Promise.all([...providers, chosenBackOffice].map(readCrossLoginData))).flat();
  const keptKeys = (await Promise.all(keptItems.map(storeKeptItem))).flat();
  await asyncStorage
    .beginClear(keptKeys)
    .catch((error) => Log.error(TAG, 'The sign-out is stored only at its end', error));
  try {
    await Promise.all([viewer?.sendUnsent(), sendLastReports()]);
    if (boProxy.initialized) await boProxy.sso.logout();
  } finally {
    await asyncStorage.clear(keptKeys);
  }
}

const chosenBackOffice: CrossLoginDataProvider = {
  async getCrossLoginData() {
    const value = mw.configuration.enabledBOSelection ? await getSavedBackOffice() : '';
    return value ? [{ key: AsyncStorageKey.BackOfficeCode, value }] : [];
  },
};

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

/** Answers its key, unless it can't be stored: what stands there in its place may be what signs the viewer in. */
async function storeKeptItem({ key, value }: StoredItem): Promise<string[]> {
  try {
    if ((await asyncStorage.getSecureItem(key)) !== value) await asyncStorage.setSecureItem(key, value);
    return [key];
  } catch (error) {
    Log.error(TAG, 'Keeping an item failed', key, error);
    return [];
  }
}
