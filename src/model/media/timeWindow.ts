/*
 * Measures spans of time against the model context's clock, which is read anew at each call, so
 * two calls may disagree.
 */
import { modelContext } from '../ModelContext';
import { shareOf } from './progress';

/** Both ends count. */
export function isNowBetween(start: Date, end: Date): boolean {
  const nowMs = modelContext.nowMs();
  return start.getTime() <= nowMs && nowMs <= end.getTime();
}

export interface TimeWindow {
  readonly start: Date;
  readonly end: Date;
}

export function getLengthMs({ start, end }: TimeWindow): number {
  return end.getTime() - start.getTime();
}

/** From 0 to 1. */
export function getElapsedShare(window: TimeWindow): number {
  // An hour into a four-hour window, shareOf gets 3,600,000 and 14,400,000.
  return shareOf(modelContext.nowMs() - window.start.getTime(), getLengthMs(window));
}
