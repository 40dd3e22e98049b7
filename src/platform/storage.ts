import type { Unsubscribe } from '../core/EventEmitter';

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
  /**
   * Names the sign-in that the items belong to. Each sign-in and each sign-out replaces it, and a sign-out removes the
   * items too, in whichever tab it happens. What is kept for a viewer is of use only while this is what it was then.
   */
  readonly owner: string;
  /** Reads the items, and once more after another tab has replaced the owner. */
  initialize(): Promise<void>;
  getItem(key: string): Promise<string | undefined>;
  /** What another tab of the same owner may have written: the item as it is now, past any copy in memory. */
  fetchSharedItem?(key: string): Promise<string | undefined>;
  /**
   * Waits until no other tab has the turn of that name, so that what is read of the others' is the newest. Answers how to
   * end it, or nothing where another tab keeps it for long.
   */
  holdTurn?(name: string): Promise<(() => void) | undefined>;
  /** A secure item never lies on the device in the clear. */
  setItem(key: string, value: string, kind: StorageKind): Promise<void>;
  removeItem(key: string): Promise<void>;
  /** Frees the memory of an item that is stored, and that nobody reads before the next start. */
  releaseItem?(key: string): void;
  /**
   * The owner leaves: the items can still be read here, but they are gone for every other tab and for the next start,
   * even if this page is closed before `clear`.
   */
  beginClear?(keptKeys: readonly string[]): Promise<void>;
  /** Begins a new owner, who finds only the items under `keptKeys`. */
  clear(keptKeys?: readonly string[]): Promise<void>;
  /** For a new sign-in: the items stay, and the next write tells the other tabs. Answers the new owner. */
  replaceOwner(): string;
  /** From then on this tab changes nothing of what is stored, until it has been initialised again. */
  onOwnerLost?(listener: () => void): Unsubscribe;
  /** A tab that was asleep may not have heard. */
  checkOwner?(): Promise<void>;
}

export interface CookieJar {
  get(name: string): string | undefined;
  /** An empty domain means the page's own host. */
  set(name: string, value: string, domain: string): void;
  remove(name: string, domain: string): void;
}
