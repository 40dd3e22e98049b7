import { MediaObject } from './MediaObject';
import type { ContentManager } from './mediaTypes';
import { MediaType, PlayableType } from './mediaTypes';
import type { Playable } from './Playable';

/** A sound with an address of its own, such as that of an alert. */
export class AudioObject extends MediaObject implements Playable {
  constructor(
    name: string,
    private readonly url: string,
  ) {
    super('', name);
  }

  getType(): MediaType {
    return MediaType.Audio;
  }

  getPlayable(): AudioObject {
    return this;
  }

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

  getContentManager(): ContentManager | undefined {
    return undefined;
  }
}
