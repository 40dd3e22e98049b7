import { Log } from '../../core/log';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import type { StreamAnswer } from '../../platform/nativePlayer';
import { NO_STREAM } from '../../platform/nativePlayer';
import type { StartParameters } from '../playbackRecords';
import { dateToEpoch, epochSeconds } from '../positions';
import { EpgBasedLiveBasePlayer } from './EpgBasedLiveBasePlayer';
import { LiveEventUpdater } from './LiveEventUpdater';

/** An ordinary channel. Its start doesn't wait for the guide. */
export class LiveChannelPlayer extends EpgBasedLiveBasePlayer {
  override initialize(viewId: number, media: MediaObject | undefined, parameters: StartParameters) {
    this.prepare(viewId, media, parameters);
    if (isChannel(media)) this.followChannel(media, LiveEventUpdater);
    // Side by side with the ticket, so that the verdict is there before the picture.
    this.eventUpdater?.triggerUpdate(dateToEpoch(new Date()));
    return super.initialize(viewId, media, parameters);
  }

  /** The new view is told the programme and the limitations afresh. */
  override async switchPlayerView(viewId: number): Promise<StreamAnswer> {
    const position = epochSeconds(this.getPosition());
    if (position > 0) {
      await this.eventUpdater
        ?.waitForUpdate(position, { force: true })
        .catch((error: unknown) =>
          Log.warn('LiveChannelPlayer', 'switchPlayerView: Ignoring waitForUpdate error', error),
        );
      // The native player may be showing the next playback by now.
      if (this.stopRequest) return { streamId: NO_STREAM };
    }
    return super.switchPlayerView(viewId);
  }
}
