/*
 * Keeps the device's storage in a map, beside a set that remembers which keys were last written as
 * secure. Writing and removing must touch both, or a key would stay marked as secure after its
 * value has gone.
 */
import type { DeviceStorage, StorageKind } from '../storage';

export class MemoryStorage implements DeviceStorage {
  readonly items = new Map<string, string>();
  /** The keys whose last write was a secure one. */
  readonly secureKeys = new Set<string>();
  owner = '';
  private ownerCount = 0;

  async initialize(): Promise<void> {}

  async getItem(key: string): Promise<string | undefined> {
    return this.items.get(key);
  }

  async setItem(key: string, value: string, kind: StorageKind): Promise<void> {
    this.items.set(key, value);
    if (kind === 'secure') this.secureKeys.add(key);
    else this.secureKeys.delete(key);
  }

  async removeItem(key: string): Promise<void> {
    this.items.delete(key);
    this.secureKeys.delete(key);
  }

  async clear(keptKeys: readonly string[] = []): Promise<void> {
    // The owner changes before the first removal, and does so even if every key is kept.
    this.replaceOwner();
    for (const key of this.items.keys()) if (!keptKeys.includes(key)) await this.removeItem(key);
  }

  replaceOwner(): string {
    // Counts up, so no name comes twice from one instance: "owner 1", then "owner 2".
    this.owner = `owner ${++this.ownerCount}`;
    return this.owner;
  }
}
