import { delay } from '../../../core/timers';

let busyUntilMs = 0;

/** Tells heavy work to keep away for that long. Every animation of a value does so by itself. */
export function markInteraction(durationMs: number): void {
  busyUntilMs = Math.max(busyUntilMs, performance.now() + durationMs);
}

/** Resolves when what runs now is over, and never in the same turn. What starts later doesn't prolong the wait. */
export function awaitInteractions(): Promise<void> {
  return delay(Math.max(0, busyUntilMs - performance.now()));
}
