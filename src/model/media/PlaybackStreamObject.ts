import { PlayableType } from './mediaTypes';
import type { Playable } from './Playable';

/** Picks the stream that the device can play. */
export type StreamSelector = (streams: readonly PlaybackStreamObject[]) => PlaybackStreamObject | undefined;

/** One stream of a preview or a live event. */
export class PlaybackStreamObject implements Playable {
  constructor(
    readonly id: string,
    /** Its format, as the back office names it. */
    readonly type: string,
    readonly url: string,
  ) {}

  getId(): string {
    return this.id;
  }

  getPlayableType(): PlayableType {
    return PlayableType.Content;
  }

  getUrl(): string {
    return this.url;
  }

  isAllowed(): boolean {
    return true;
  }

  hasFallbackPlayback(): boolean {
    return false;
  }

  getContentManager(): undefined {
    return undefined;
  }
}
