import { steadyNowMs } from './steadyClock';
import { MINUTE_MS } from './time';
import { startTimer } from './timers';

/** Timers stand still while a device sleeps, so the clock is looked at again and again. */
const LONGEST_WAIT_MS = MINUTE_MS;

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

  /** Runs the callback once, at that moment of the steady clock. One that has passed is now. */
  startAt(callback: () => void, momentMs: number): void {
    this.stop();
    const leftMs = momentMs - steadyNowMs();
    if (leftMs <= 0) callback();
    else this.start(() => this.startAt(callback, momentMs), Math.min(leftMs, LONGEST_WAIT_MS));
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
