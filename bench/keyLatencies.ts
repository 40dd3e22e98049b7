import type { KeyRecord, MoveRecord } from './probe';

/** A frame, with the number of tiles that the focus has travelled by then. */
export type Progress = Pick<MoveRecord, 'frameStartMs' | 'frameEndMs'> & { readonly steps: number };

/**
 * From each key to the end of the frame that shows its move. A dropped key counts too, until the next frame that
 * shows any move: leaving it out would reward dropping. Only keys that no move follows at all have no latency.
 */
export function keyLatencies(keys: readonly KeyRecord[], frames: readonly Progress[]) {
  const dropped = keys.length - (frames.at(-1)?.steps ?? 0);
  const latenciesMs = keys.flatMap(({ pressedMs, handledMs }, index) => {
    const frame = frames.find(({ frameStartMs, steps }) => frameStartMs >= handledMs && steps > index - dropped);
    return frame ? [frame.frameEndMs - pressedMs] : [];
  });
  return { latenciesMs, dropped };
}
