/** Maps the share of the time that has passed to the share of the way. */
export type EasingFunction = (progress: number) => number;

export const Easing = {
  linear: (progress) => progress,
  /** Most of the way at once, so that a key is answered in the next frame. */
  out: (progress) => 1 - (1 - progress) ** 3,
} as const satisfies Record<string, EasingFunction>;
