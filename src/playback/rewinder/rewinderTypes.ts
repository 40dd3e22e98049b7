/** The value is the sign of the jumps. */
export enum RewindDirection {
  FastForward = 1,
  FastBackwards = -1,
}

export enum PlaybackRewinderEvent {
  Rewinding = 'Rewinding',
  PositionChanged = 'PositionChanged',
  Stopped = 'Stopped',
}

export interface PlaybackRewinderEvents {
  /** From which stream position the rewind counts, and its new jump, negative for backwards. */
  [PlaybackRewinderEvent.Rewinding]: [{ readonly position: number; readonly delta: number }];
  /** The event position that it is moving to. */
  [PlaybackRewinderEvent.PositionChanged]: [{ readonly position: number }];
  [PlaybackRewinderEvent.Stopped]: [];
}
