import { Log } from '../../../core/log';
import { asyncStorage } from '../../../platform/asyncStorage';

/** One secret value. What was saved in this run is answered from memory, even when the device could not store it. */
export class SecureStorage<Value> {
  private saved: Value | undefined;

  constructor(
    private readonly tag: string,
    private readonly fromJson: (json: unknown) => Value,
  ) {}

  save(value: Value): Promise<void> {
    this.saved = value;
    return asyncStorage.setSecureItem(this.tag, JSON.stringify(value));
  }

  async get(): Promise<Value | undefined> {
    if (this.saved !== undefined) return this.saved;
    try {
      const text = await asyncStorage.getSecureItem(this.tag);
      return text === undefined ? undefined : this.fromJson(JSON.parse(text));
    } catch {
      // Without the error, in which the parser quotes the secret.
      Log.error('SecureStorage', 'The stored value is unreadable', this.tag);
      return undefined;
    }
  }

  clearVolatile(): void {
    this.saved = undefined;
  }
}
