import type { MediaObject } from '../../model/media/MediaObject';
import type { PlaybackLimitations, StartParameters } from '../playbackRecords';
import { LiveBasePlayer } from './LiveBasePlayer';

/** A stream outside the line-up. It has no guide, so parental control judges the event as a whole. */
export class LiveEventPlayer extends LiveBasePlayer {
  override async initialize(viewId: number, media: MediaObject | undefined, parameters: StartParameters) {
    this.prepare(viewId, media, parameters);
    await this.output.judge(media);
    return super.initialize(viewId, media, parameters);
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    return { ...super.getPlaybackLimitations(), allowRestart: false };
  }

  protected async beforePositionSet(): Promise<void> {}
}
