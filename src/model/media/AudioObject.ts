import { MediaObject } from './MediaObject';
import { MediaType } from './mediaTypes';
import { PlaybackStreamObject } from './PlaybackStreamObject';

/** A sound with an address of its own, such as that of an alert. */
export class AudioObject extends MediaObject {
  constructor(
    name: string,
    private readonly url: string,
  ) {
    super('', name);
  }

  getType(): MediaType {
    return MediaType.Audio;
  }

  getPlayable(): PlaybackStreamObject {
    return new PlaybackStreamObject(this.id, '', this.url);
  }
}
