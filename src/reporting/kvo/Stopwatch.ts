import { SECOND_MS } from '../../core/time';
import { reportTickMs } from '../reportClock';

/** Counts seconds, without the pauses, and without the time for which the device has slept. */
export class Stopwatch {
  private countedMs = 0;
  private resumedMs?: number;

  start(): void {
    this.countedMs = 0;
    this.resumedMs = reportTickMs();
  }

  pause(): void {
    if (this.resumedMs !== undefined) this.countedMs += reportTickMs() - this.resumedMs;
    this.resumedMs = undefined;
  }

  resume(): void {
    this.resumedMs ??= reportTickMs();
  }

  /** Answers what it has counted since its start. */
  stop(): number {
    this.pause();
    const seconds = Math.round(this.countedMs / SECOND_MS);
    this.countedMs = 0;
    return seconds;
  }
}
