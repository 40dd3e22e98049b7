export interface NormalizedScrollEvent {
  readonly event: WheelEvent;
  /** In CSS pixels. */
  readonly deltaX: number;
  readonly deltaY: number;
}

/** By `deltaMode`: some browsers count a wheel's turn in lines or in pages. */
const PIXELS_PER_UNIT = [1, 40, 800];

export function normalizeScrollEvent(event: WheelEvent): NormalizedScrollEvent {
  const pixels = PIXELS_PER_UNIT[event.deltaMode] ?? 1;
  return { event, deltaX: event.deltaX * pixels, deltaY: event.deltaY * pixels };
}
