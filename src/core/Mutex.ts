import type { DelegatedPromise } from './delegatedPromise';
import { createDelegatedPromise } from './delegatedPromise';

/** One flag that can be waited for. Locks are not counted, and anybody may unlock. */
export class Mutex {
  private nextUnlock?: DelegatedPromise<void>;

  get locked(): boolean {
    return this.nextUnlock !== undefined;
  }

  lock(): void {
    this.nextUnlock ??= createDelegatedPromise();
  }

  unlock(): void {
    this.nextUnlock?.delegate.resolve();
    this.nextUnlock = undefined;
  }

  /** The waiter goes on in a later turn, when somebody else may have locked again. */
  waitForUnlock(): Promise<void> | undefined {
    return this.nextUnlock?.promise;
  }

  /** Locks as soon as it is free. Of several who wait, one gets it at each unlock. */
  async acquire(): Promise<void> {
    while (this.locked) await this.waitForUnlock();
    this.lock();
  }
}
