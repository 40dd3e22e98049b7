/** Everything that the operator answers follows from its seed and this clock, so that two runs are alike. */
export interface Clock {
  nowMs(): number;
}

export const wallClock: Clock = { nowMs: () => Date.now() };
