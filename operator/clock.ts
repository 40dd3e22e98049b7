/** Everything that the operator answers follows from its seed and this clock, so that two runs are alike. */
export interface Clock {
  nowMs(): number;
}

export const wallClock: Clock = { nowMs: () => Date.now() };

/** In UTC, with its seconds. */
export function timeOfDay(timeMs: number): string {
  return new Date(timeMs).toISOString().slice(11, 19);
}
