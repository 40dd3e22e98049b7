import { steadyNowMs } from '../../core/steadyClock';
import { SECOND_MS } from '../../core/time';

/** Counts seconds, without the pauses. */
export class Stopwatch {
  private countedMs = 0;
  private resumedMs?: number;

  start(): void {
    this.countedMs = 0;
    this.resumedMs = steadyNowMs();
  }

  pause(): void {
    if (this.resumedMs !== undefined) this.countedMs += steadyNowMs() - this.resumedMs;
    this.resumedMs = undefined;
  }

  resume(): void {
    this.resumedMs ??= steadyNowMs();
  }

  /** Answers what it has counted since its start. */
  stop(): number {
    this.pause();
    const seconds = Math.round(this.countedMs / SECOND_MS);
    this.countedMs = 0;
    return seconds;
  }
}
