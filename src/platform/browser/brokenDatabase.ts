import type { UseStore } from 'idb-keyval';
import { del, get, keys, promisifyRequest } from 'idb-keyval';
import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { KEYS_OF_DEVICE } from '../keysOfDevice';
import { AsyncStorageKey } from '../storageKeys';
import { OWNER_KEY } from './databaseKeys';

const TAG = 'BrowserStorage';

/** Somebody waits for the end of the sign-out. */
const CLEAR_TIMEOUT_MS = 3 * SECOND_MS;

/** What outlasts a sign-out just as it is stored, so that none of it can sign anybody in. */
const KEPT_KEYS: readonly string[] = [
  ...KEYS_OF_DEVICE,
  AsyncStorageKey.BackOfficeCode,
  AsyncStorageKey.PaymentMethodId,
  AsyncStorageKey.UidUsageAgreement,
];

/** One damaged record makes the browser refuse all that are asked for with it. */
export async function readOneByOne(database: UseStore): Promise<[IDBValidKey, unknown][]> {
  const pairs = (await keys(database)).map(async (key): Promise<[IDBValidKey, unknown][]> => {
    const read = () => get<unknown>(key, database);
    try {
      // A connection that was lost in between is no damage.
      return [[key, await read().catch(read)]];
    } catch (error) {
      Log.warn(TAG, 'An item is damaged and counts as absent', key, error);
      // The storage reads its own records before it writes, so that one would keep all later ones from being stored.
      if (typeof key === 'number') await del(key, database);
      return [];
    }
  });
  return (await Promise.all(pairs)).flat();
}

/** The next start may find in it what this one could not read. Once the time is up, it may have another viewer's. */
export async function clearUnread(database: UseStore, owner: string): Promise<void> {
  let isTimeUp = false;
  const clearing = database('readwrite', async (store) => {
    const storedKeys = await promisifyRequest(store.getAllKeys());
    if (isTimeUp) return false;
    for (const key of storedKeys) if (typeof key === 'string' && !KEPT_KEYS.includes(key)) store.delete(key);
    store.put(owner, OWNER_KEY);
    await promisifyRequest(store.transaction);
    return true;
  });
  const isCleared = await waitAtMost(CLEAR_TIMEOUT_MS, clearing);
  isTimeUp = true;
  if (!isCleared) throw new Error('The database does not answer');
}
