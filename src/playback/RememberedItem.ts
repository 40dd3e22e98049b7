import { Storage } from '../platform/asyncStorage';

/** A stored value that is read once: a start waits for no storage but the first time. */
export class RememberedItem extends Storage {
  private value: Promise<unknown> | undefined;

  override get(): Promise<unknown> {
    this.value ??= super.get().catch((error: unknown) => {
      this.value = undefined;
      throw error;
    });
    return this.value;
  }

  override save(value: unknown): Promise<void> {
    this.value = Promise.resolve(value);
    return super.save(value);
  }
}
