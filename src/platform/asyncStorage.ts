import { KeyedQueue } from '../core/KeyedQueue';
import { Log } from '../core/log';
import { doNothing } from '../core/stableDefaults';
import { KEYS_OF_DEVICE } from './keysOfDevice';
import { platformServices } from './platformServices';
import type { StoredItem } from './storage';

const getItem = async (key: string) => (await platformServices.storage.getItem(key)) || undefined;
const removeItem = (key: string) => platformServices.storage.removeItem(key);
const fetchSharedItem = async (key: string) => platformServices.storage.fetchSharedItem?.(key);
/** As all tabs have left it. A damaged one must not stand in the way of what is written next. */
const getNewestItem = async (key: string) => (await fetchSharedItem(key).catch(doNothing)) ?? getItem(key);

/** Persistent items are the viewer's choices, volatile ones can be rebuilt, secure ones are identities and consents. */
export const asyncStorage = {
  initialize: () => platformServices.storage.initialize(),
  getPersistentItem: getItem,
  getVolatileItem: getItem,
  getSecureItem: getItem,
  fetchSharedItem,
  getNewestItem,
  async holdTurn(name: string): Promise<(() => void) | undefined> {
    const { storage } = platformServices;
    return storage.holdTurn ? storage.holdTurn(name) : doNothing;
  },
  /** Runs `task` while no other tab runs one of that name. */
  async takeTurn<Result>(task: () => Promise<Result>, name = 'turn'): Promise<Result> {
    // A tab that the system has suspended keeps its turn for as long as it sleeps.
    const end = await asyncStorage.holdTurn(name);
    try {
      return await task();
    } finally {
      end?.();
    }
  },
  getOwner: () => platformServices.storage.owner,
  replaceOwner: () => platformServices.storage.replaceOwner(),
  onOwnerLost: (listener: () => void) => platformServices.storage.onOwnerLost?.(listener) ?? (() => {}),
  checkOwner: async () => platformServices.storage.checkOwner?.(),
  setPersistentItem: (key: string, value: string) => platformServices.storage.setItem(key, value, 'persistent'),
  setVolatileItem: (key: string, value: string) => platformServices.storage.setItem(key, value, 'volatile'),
  setSecureItem: (key: string, value: string) => platformServices.storage.setItem(key, value, 'secure'),
  removePersistentItem: removeItem,
  removeSecureItem: removeItem,
  releaseItem: (key: string) => platformServices.storage.releaseItem?.(key),
  beginClear: async (keptKeys: readonly string[]) => platformServices.storage.beginClear?.(keptKeys),
  clear: (keptKeys?: readonly string[]) => platformServices.storage.clear(keptKeys),

  async getCrossLoginData(): Promise<StoredItem[]> {
    const items = await Promise.all(
      KEYS_OF_DEVICE.map(async (key) => ({ key, value: (await getNewestItem(key)) ?? '' })),
    );
    return items.filter(({ value }) => value);
  },
};

export function booleanToString(flag: boolean | undefined): string {
  return flag ? 'true' : 'false';
}

/** A flag that was never stored reads as false. */
export function stringToBoolean(text: string | null | undefined): boolean {
  return text === 'true';
}

/** Of this page, whose engine may know no turns between tabs. */
const changes = new KeyedQueue();

/** One JSON value under one key. It comes back as `unknown`: another version may have written it. */
export class Storage {
  constructor(private readonly tag: string) {}

  async get(): Promise<unknown> {
    return this.parse(await getItem(this.tag));
  }

  async save(value: unknown): Promise<void> {
    return asyncStorage.setPersistentItem(this.tag, JSON.stringify(value));
  }

  /** As all tabs have left it. */
  async getNewest(): Promise<unknown> {
    let newest: unknown;
    await this.change((value) => {
      newest = value;
    });
    return newest;
  }

  /** `edit` is told what all tabs have left there. Without an answer it stays. */
  change(edit: (value: unknown) => unknown): Promise<void> {
    const changeNewest = async () => {
      const value = edit(this.parse(await getNewestItem(this.tag)));
      if (value !== undefined) await this.save(value);
    };
    return changes.run(this.tag, () => asyncStorage.takeTurn(changeNewest, this.tag));
  }

  /** What is damaged counts as absent, or no change could ever replace it. */
  private parse(text: string | undefined): unknown {
    try {
      return text === undefined ? undefined : JSON.parse(text);
    } catch (error) {
      Log.error('Storage', 'Damaged', this.tag, error);
      return undefined;
    }
  }
}

export interface LocalSettings {
  get(name: string): Promise<string | undefined>;
  set(name: string, value: string): Promise<void>;
  remove(name: string): Promise<void>;
}

/** The prefix is asked for at every operation, so that the settings follow a change of customer or profile. */
export function createLocalSettings(getPrefix: () => string): LocalSettings {
  return {
    get: async (name) => asyncStorage.getPersistentItem(getPrefix() + name),
    set: async (name, value) => asyncStorage.setPersistentItem(getPrefix() + name, value),
    remove: async (name) => asyncStorage.removePersistentItem(getPrefix() + name),
  };
}
