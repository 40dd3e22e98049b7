import type { EventObject } from '../model/media/EventObject';
import type { PlaybackStopReason } from '../model/media/mediaTypes';
import type { MediaUpdate } from '../playback/playerEvents';

/** A playback while the viewer looks at it. What plays by itself beside that is none. */
export interface Viewing {
  /** That of an event or a recording, and of a channel the one on the air, as far as the guide has told. */
  programme?: EventObject;
}

/** What has become of it. */
export type ViewingStep =
  /** Where it was a preview until now, it has a picture already. */
  | { readonly name: 'begin'; readonly position?: number; readonly hasPicture: boolean }
  | { readonly name: 'picture' }
  /** Another programme, or the first that is known. */
  | { readonly name: 'programme'; readonly update: MediaUpdate }
  | { readonly name: 'end'; readonly reason: PlaybackStopReason; readonly error?: unknown };

export type ViewingEnd = Extract<ViewingStep, { name: 'end' }>;
