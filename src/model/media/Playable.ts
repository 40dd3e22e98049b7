import type { ContentManager, PlayableType } from './mediaTypes';

/** What the player is handed for a media record. */
export interface Playable {
  getId(): string;
  getPlayableType(): PlayableType;
  /** Empty when the address comes with a playback session. */
  getUrl(): string;
  isAllowed(): boolean;
  hasFallbackPlayback(): boolean;
  getContentManager(): ContentManager | undefined;
}
