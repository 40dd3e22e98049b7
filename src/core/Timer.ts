import { startTimer } from './timers';

/** Runs a callback once after a delay or, as an interval, again and again. Its callback may stop or restart it. */
export class Timer {
  private cancel?: () => void;

  constructor(private readonly interval = false) {}

  /** From `start` until `stop`, or until the one run has returned. */
  isRunning(): boolean {
    return this.cancel !== undefined;
  }

  start(callback: () => void, ms: number): void {
    this.stop();
    const cancel = startTimer(this.computeTimeout(ms), () => {
      try {
        callback();
      } finally {
        if (this.cancel === cancel) {
          this.cancel = undefined;
          if (this.interval) this.start(callback, ms);
        }
      }
    });
    this.cancel = cancel;
  }

  stop(): void {
    this.cancel?.();
    this.cancel = undefined;
  }

  /** Asked before each run, so that a subclass can spread the runs. */
  protected computeTimeout(ms: number): number {
    return ms;
  }
}
