import type { UseStore } from 'idb-keyval';
import { createStore, entries, get, promisifyRequest, update } from 'idb-keyval';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { getRandomString } from '../../core/random';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import type { DeviceStorage, StorageKind } from '../storage';
import { LEAVING_KEY, OWNER_KEY, SEALING_KEY } from './databaseKeys';
import { holdTurn } from './holdTurn';
import type { SealedText } from './sealing';
import { createSealingKey, seal, unseal } from './sealing';

const TAG = 'BrowserStorage';

const OWNER_LENGTH = 12;

/** Some browsers never answer the request to open a database. */
const OPEN_TIMEOUT_MS = 10 * SECOND_MS;

type Change = (store: IDBObjectStore) => void | Promise<void>;

/** Stands in the database while the storage is being cleared. */
interface Leaving {
  readonly owner: string;
  readonly keptKeys: readonly string[];
}

/**
 * Reads the whole database once and answers from memory from then on; writes follow to the database one by one. What
 * the browser can't keep, or can't keep safely, lasts until the page is closed.
 *
 * All tabs share the database. One that still works for a viewer who has signed out in another must not write over the
 * next viewer's items, so each write makes sure of the owner in its own transaction.
 */
export class BrowserStorage implements DeviceStorage {
  readonly holdTurn = holdTurn;
  owner = '';
  private readonly database = createStore('zorvan', 'items');
  /** What is sealed is opened when it is first read: a start needs few of the secure items. */
  private readonly items = new Map<string, string | SealedText | Promise<string | undefined>>();
  private readonly events = new EventEmitter<{ ownerLost: [] }>();
  private state: 'memoryOnly' | 'connected' | 'leaving' | 'ownerLost' = 'memoryOnly';
  /** As the database has it. An owner that replaces it gets there with the next write. */
  private storedOwner = '';
  private channel?: BroadcastChannel;
  private sealingKey?: CryptoKey;
  private loading?: Promise<void>;
  private lastWrite: Promise<unknown> = Promise.resolve();

  initialize(): Promise<void> {
    if (this.state === 'ownerLost') this.loading = undefined;
    return this.load();
  }

  async getItem(key: string): Promise<string | undefined> {
    await this.load();
    const item = this.items.get(key);
    if (typeof item !== 'object' || item instanceof Promise) return item;
    const text = this.tryUnsealing(key, item);
    this.items.set(key, text);
    return text;
  }

  async fetchSharedItem(key: string): Promise<string | undefined> {
    await this.load();
    if (this.state === 'memoryOnly' || this.state === 'ownerLost') return undefined;
    const value = await waitAtMost(OPEN_TIMEOUT_MS, get<string | SealedText>(key, this.database));
    return typeof value === 'object' ? this.tryUnsealing(key, value) : value;
  }

  async setItem(key: string, value: string, kind: StorageKind): Promise<void> {
    await this.load();
    this.items.set(key, value);
    await this.write(async () => {
      const stored = kind === 'secure' ? await this.trySealing(key, value) : value;
      // An older value must not come back at the next start.
      return (store) => void (stored === undefined ? store.delete(key) : store.put(stored, key));
    });
  }

  async removeItem(key: string): Promise<void> {
    await this.load();
    this.items.delete(key);
    await this.write(async () => (store) => void store.delete(key));
  }

  releaseItem(key: string): void {
    this.items.delete(key);
  }

  async beginClear(keptKeys: readonly string[]): Promise<void> {
    await this.load();
    if (this.state !== 'connected') return;
    this.state = 'leaving';
    await this.lastWrite;
    const leaving: Leaving = { owner: this.storedOwner, keptKeys };
    // Not one of the writes, which ask for the owner first: a page that is being closed may not live to hear the answer.
    await this.database('readwrite', (store) => {
      store.put(leaving, LEAVING_KEY);
      store.transaction.commit?.();
      return promisifyRequest(store.transaction);
    });
  }

  async clear(keptKeys: readonly string[] = []): Promise<void> {
    await this.load();
    await this.clearLoaded(keptKeys);
  }

  replaceOwner(): string {
    this.owner = getRandomString(OWNER_LENGTH);
    return this.owner;
  }

  onOwnerLost(listener: () => void): Unsubscribe {
    return this.events.on('ownerLost', listener);
  }

  async checkOwner(): Promise<void> {
    await this.load();
    await this.write(async () => () => {});
  }

  private load(): Promise<void> {
    this.loading ??= this.readAll().catch((error) =>
      Log.warn(TAG, 'No database: items are kept in memory only', error),
    );
    return this.loading;
  }

  private async readAll(): Promise<void> {
    this.state = 'memoryOnly';
    this.items.clear();
    // Before the reading, or a change right after it would go unheard.
    this.channel ??= this.openChannel();
    const reading = entries<IDBValidKey, unknown>(this.database).catch(async () => {
      const { readOneByOne } = await import('./brokenDatabase');
      return readOneByOne(this.database);
    });
    const pairs = await waitAtMost(OPEN_TIMEOUT_MS, reading);
    if (!pairs) throw new Error('The database does not answer');
    const stored = new Map(pairs);
    this.sealingKey = stored.get(SEALING_KEY) as CryptoKey | undefined;
    this.storedOwner = (stored.get(OWNER_KEY) as string | undefined) ?? '';
    this.owner = this.storedOwner;
    for (const [key, value] of stored) {
      if (typeof key !== 'string') continue;
      this.items.set(key, value as string | SealedText);
    }
    this.state = 'connected';

    const leaving = stored.get(LEAVING_KEY) as Leaving | undefined;
    if (leaving?.owner === this.owner) {
      this.clearLoaded(leaving.keptKeys).catch((error) => Log.error(TAG, 'Ending a sign-out failed', error));
    }
  }

  private async clearLoaded(keptKeys: readonly string[]): Promise<void> {
    this.replaceOwner();
    for (const key of this.items.keys()) if (!keptKeys.includes(key)) this.items.delete(key);
    if (this.state === 'memoryOnly') return this.clearUnread();
    if (this.state === 'leaving') this.state = 'connected';
    const removeOthers: Change = async (store) => {
      for (const key of await promisifyRequest(store.getAllKeys(IDBKeyRange.lowerBound(OWNER_KEY)))) {
        if (typeof key !== 'string' || !keptKeys.includes(key)) store.delete(key);
      }
    };
    try {
      await this.write(async () => removeOthers);
    } catch (error) {
      // A full device refuses the new owner, and all else of that transaction. It still deletes, the old one too.
      Log.warn(TAG, 'Signed out without a new owner', error);
      await this.write(async () => removeOthers, false);
    }
  }

  private async clearUnread(): Promise<void> {
    try {
      const { clearUnread } = await import('./brokenDatabase');
      await clearUnread(this.database, this.owner);
      this.channel?.postMessage('replaced');
    } catch (error) {
      Log.error(TAG, 'What the database has could not be cleared', error);
    }
  }

  private openChannel(): BroadcastChannel | undefined {
    if (typeof BroadcastChannel === 'undefined') return undefined;
    const channel = new BroadcastChannel('zorvan-owner');
    channel.onmessage = () => {
      this.checkOwner().catch((error) => Log.error(TAG, 'Asking for the owner failed', error));
    };
    return channel;
  }

  /** One at a time: sealing takes a while, and a later write must not overtake it. */
  private async write(prepare: () => Promise<Change>, storesOwner = true): Promise<void> {
    const { owner } = this;
    const written = this.lastWrite.then(async () => {
      if (this.state !== 'connected') return;
      const change = await prepare();
      // A sign-out may have begun meanwhile.
      if (this.state === 'connected') await this.transact(owner, change, storesOwner);
    });
    this.lastWrite = Promise.allSettled([written]);
    await written;
  }

  private transact(owner: string, change: Change, storesOwner: boolean): Promise<void> {
    return this.database('readwrite', async (store) => {
      const [storedOwner = '', leaving] = await Promise.all([
        promisifyRequest<string | undefined>(store.get(OWNER_KEY)),
        promisifyRequest<Leaving | undefined>(store.get(LEAVING_KEY)),
      ]);
      if (storedOwner !== this.storedOwner || leaving?.owner === owner) {
        // Otherwise it is only a late write of this tab, whose viewer has signed out here.
        if (owner === this.owner) this.loseOwner();
        return;
      }

      await change(store);
      const newOwner = storesOwner ? owner : '';
      if (newOwner !== storedOwner) {
        if (newOwner) store.put(newOwner, OWNER_KEY);
        // Their question waits for the end of this transaction.
        this.channel?.postMessage('replaced');
      }
      await promisifyRequest(store.transaction);
      this.storedOwner = newOwner;
    });
  }

  private loseOwner(): void {
    Log.info(TAG, 'Another tab has signed out or in');
    this.state = 'ownerLost';
    this.replaceOwner();
    this.events.notify('ownerLost');
  }

  private async trySealing(key: string, value: string): Promise<SealedText | undefined> {
    try {
      this.sealingKey ??= await storeNewSealingKey(this.database);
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
