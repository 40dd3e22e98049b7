import type { UseStore } from 'idb-keyval';
import { createStore, del, entries, get, promisifyRequest, set, update } from 'idb-keyval';
import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import type { DeviceStorage, StorageKind } from '../storage';
import type { SealedText } from './sealing';
import { createSealingKey, seal, unseal } from './sealing';

const TAG = 'BrowserStorage';

/** A number, so that it is no item's key and lies outside the range that `clear` removes. */
const SEALING_KEY = 0;

/** Some browsers never answer the request to open a database. */
const OPEN_TIMEOUT_MS = 10 * SECOND_MS;

/**
 * Reads the whole database once and answers from memory from then on; writes follow to the database one by one. What
 * the browser can't keep, or can't keep safely, lasts until the page is closed.
 */
export class BrowserStorage implements DeviceStorage {
  private readonly items = new Map<string, string | Promise<string | undefined>>();
  private database?: UseStore;
  private sealingKey?: CryptoKey;
  private loading?: Promise<void>;
  private lastWrite: Promise<unknown> = Promise.resolve();

  initialize(): Promise<void> {
    this.loading ??= this.load().catch((error) => Log.warn(TAG, 'No database: items are kept in memory only', error));
    return this.loading;
  }

  async getItem(key: string): Promise<string | undefined> {
    await this.initialize();
    return this.items.get(key);
  }

  async fetchSharedItem(key: string): Promise<string | undefined> {
    await this.initialize();
    const value = this.database && (await waitAtMost(OPEN_TIMEOUT_MS, get<string | SealedText>(key, this.database)));
    return typeof value === 'object' ? this.tryUnsealing(key, value) : value;
  }

  async setItem(key: string, value: string, kind: StorageKind): Promise<void> {
    await this.initialize();
    this.items.set(key, value);
    await this.write(async (database) => {
      const stored = kind === 'secure' ? await this.trySealing(key, value, database) : value;
      // An older value must not come back at the next start.
      await (stored === undefined ? del(key, database) : set(key, stored, database));
    });
  }

  async removeItem(key: string): Promise<void> {
    await this.initialize();
    this.items.delete(key);
    await this.write((database) => del(key, database));
  }

  async clear(): Promise<void> {
    await this.initialize();
    this.items.clear();
    await this.write((database) =>
      database('readwrite', (store) => {
        store.delete(IDBKeyRange.lowerBound(''));
        return promisifyRequest(store.transaction);
      }),
    );
  }

  private async load(): Promise<void> {
    const database = createStore('zorvan', 'items');
    const pairs = await waitAtMost(OPEN_TIMEOUT_MS, entries<IDBValidKey, unknown>(database));
    if (!pairs) throw new Error('The database does not answer');
    const stored = new Map(pairs);
    this.database = database;
    this.sealingKey = stored.get(SEALING_KEY) as CryptoKey | undefined;
    for (const [key, value] of stored) {
      if (typeof key !== 'string') continue;
      this.items.set(key, typeof value === 'string' ? value : this.tryUnsealing(key, value as SealedText));
    }
  }

  /** One at a time: sealing takes a while, and a later write must not overtake it. */
  private async write(change: (database: UseStore) => Promise<unknown>): Promise<void> {
    const { database } = this;
    if (!database) return;
    const written = this.lastWrite.then(() => change(database));
    this.lastWrite = Promise.allSettled([written]);
    await written;
  }

  private async trySealing(key: string, value: string, database: UseStore): Promise<SealedText | undefined> {
    try {
      this.sealingKey ??= await storeNewSealingKey(database);
      return await seal(value, key, this.sealingKey);
    } catch (error) {
      Log.warn(TAG, 'No encryption: the item is kept in memory only', key, error);
      return undefined;
    }
  }

  private async tryUnsealing(key: string, sealed: SealedText): Promise<string | undefined> {
    try {
      return this.sealingKey && (await unseal(sealed, key, this.sealingKey));
    } catch (error) {
      Log.warn(TAG, 'An item no longer decrypts and counts as absent', key, error);
      return undefined;
    }
  }
}

/** When another tab has stored one meanwhile, that one is used: replacing it would lose what that tab sealed. */
async function storeNewSealingKey(database: UseStore): Promise<CryptoKey> {
  let sealingKey = await createSealingKey();
  await update<CryptoKey>(
    SEALING_KEY,
    (stored) => {
      sealingKey = stored ?? sealingKey;
      return sealingKey;
    },
    database,
  );
  return sealingKey;
}
