import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { asyncStorage } from '../../../platform/asyncStorage';

export interface LoginStorage<Value> {
  /** Makes a viewer who has just signed in the owner of the device's storage. Answers the owner. */
  claim(): string;
  save(value: Value): Promise<void>;
  get(): Promise<Value | undefined>;
  /** What the device holds by now, which another tab may have written. */
  fetchShared(): Promise<Value | undefined>;
  remove(): Promise<void>;
  /** Forgets the copy in memory only. */
  clearVolatile(): void;
}

/**
 * For an answer of the provider to whoever owned the storage when it was asked. It must not sign the viewer in again,
 * now or at the next start, who has signed out meanwhile, be it in another tab.
 */
export function stopIfSignedOut(owner: string): void {
  if (owner !== asyncStorage.getOwner()) throw new MWError(MWErrorType.SSONotLoggedIn, 'Signed out meanwhile');
}

/** One secret value. What was saved in this run is answered from memory, even when the device could not store it. */
export class SecureStorage<Value> implements LoginStorage<Value> {
  private saved: Value | undefined;

  constructor(
    private readonly tag: string,
    private readonly fromJson: (json: unknown) => Value,
  ) {}

  claim(): string {
    return asyncStorage.replaceOwner();
  }

  save(value: Value): Promise<void> {
    this.saved = value;
    return asyncStorage.setSecureItem(this.tag, JSON.stringify(value));
  }

  async get(): Promise<Value | undefined> {
    return this.saved ?? this.read(asyncStorage.getSecureItem(this.tag));
  }

  fetchShared(): Promise<Value | undefined> {
    return this.read(asyncStorage.fetchSharedItem(this.tag));
  }

  remove(): Promise<void> {
    this.clearVolatile();
    return asyncStorage.removeSecureItem(this.tag);
  }

  clearVolatile(): void {
    this.saved = undefined;
  }

  private async read(item: Promise<string | undefined>): Promise<Value | undefined> {
    try {
      const text = await item;
      return text === undefined ? undefined : this.fromJson(JSON.parse(text));
    } catch {
      // Without the error, in which the parser quotes the secret.
      Log.error('SecureStorage', 'The stored value is unreadable', this.tag);
      return undefined;
    }
  }
}

/** For a sign-in that must leave no trace on the device. */
export class DisabledStorage<Value> implements LoginStorage<Value> {
  claim(): string {
    return asyncStorage.getOwner();
  }

  async save(): Promise<void> {}

  async get(): Promise<undefined> {}

  async fetchShared(): Promise<undefined> {}

  async remove(): Promise<void> {}

  clearVolatile(): void {}
}
