import { createDelegatedPromise } from '../../../../core/delegatedPromise';
import { startTimer } from '../../../../core/timers';

/** Ends all the waits of one task at once: those under way, and those that it begins afterwards. */
export class Stopper {
  private readonly stopped = createDelegatedPromise<never>();

  /** The waits reject with `reason`. At least one must have begun, or the rejection goes unhandled. */
  stop(reason: Error): void {
    this.stopped.delegate.reject(reason);
  }

  /** The work itself goes on, unheard. */
  guard<Result>(work: Promise<Result>): Promise<Result> {
    return Promise.race([this.stopped.promise, work]);
  }

  wait(ms: number): Promise<void> {
    const { promise, delegate } = createDelegatedPromise();
    return this.guard(promise).finally(startTimer(ms, delegate.resolve));
  }
}
