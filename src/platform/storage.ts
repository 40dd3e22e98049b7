export type StorageKind = 'persistent' | 'volatile' | 'secure';

export interface StoredItem {
  readonly key: string;
  readonly value: string;
}

/**
 * Text under text keys. The three kinds share one space of keys, so that an item is read whichever kind wrote it.
 * Writes of one key are stored in the order of their calls, and a read sees the writes that were called before it.
 */
export interface DeviceStorage {
  initialize(): Promise<void>;
  getItem(key: string): Promise<string | undefined>;
  /** Where other runs write to the same storage, as a browser's tabs do: what it holds now, past any copy in memory. */
  fetchSharedItem?(key: string): Promise<string | undefined>;
  /** A secure item never lies on the device in the clear. */
  setItem(key: string, value: string, kind: StorageKind): Promise<void>;
  removeItem(key: string): Promise<void>;
  clear(): Promise<void>;
}

export interface CookieJar {
  get(name: string): string | undefined;
  /** An empty domain means the page's own host. */
  set(name: string, value: string, domain: string): void;
  remove(name: string, domain: string): void;
}
