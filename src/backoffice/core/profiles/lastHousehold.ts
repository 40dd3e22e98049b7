import { asyncStorage, booleanToString, stringToBoolean } from '../../../platform/asyncStorage';
import { AsyncStorageKey } from '../../../platform/storageKeys';

const KEY = AsyncStorageKey.LastHouseholdHasLimits;

/**
 * What the device still knows of the household that was signed in last. A guest has no limits, so a child could sign out
 * to be rid of its own. Where the household has any, no guest is let in after it.
 */
export const lastHousehold = {
  hasLimits: false,

  /** At each start: another tab may have been the last to sign out. */
  async recall(): Promise<void> {
    this.hasLimits = stringToBoolean(await asyncStorage.getPersistentItem(KEY));
  },

  async note(hasLimits: boolean): Promise<void> {
    if (hasLimits === this.hasLimits) return;
    this.hasLimits = hasLimits;
    await asyncStorage.setPersistentItem(KEY, booleanToString(hasLimits));
  },
};
