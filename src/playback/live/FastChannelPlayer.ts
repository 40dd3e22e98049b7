import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { NO_STREAM } from '../../platform/nativePlayer';
import type { StartParameters } from '../playbackRecords';
import type { MediaUpdate } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import { epochNow } from '../positions';
import { FastChannelEventUpdater } from './FastChannelEventUpdater';
import { LiveChannelPlayer } from './LiveChannelPlayer';
import type { NewEventListener } from './LiveEventUpdater';

/** Starts no stream in a gap of the guide. It then waits for a programme, on which the screen starts the channel again. */
export class FastChannelPlayer extends LiveChannelPlayer {
  declare protected eventUpdater: FastChannelEventUpdater | undefined;

  override async initialize(viewId: number, media: MediaObject | undefined, parameters: StartParameters) {
    if (!isChannel(media)) throw new MWError(MWErrorType.InvalidParameter, 'Not supported media');
    this.prepare(viewId, media, parameters);
    const eventUpdater = this.followGuide(media);
    await this.stage(() => eventUpdater.waitForUpdate(epochNow()));

    const currentEvent = eventUpdater.getCurrentEvent();
    Log.info('FastChannelPlayer', 'The current event', currentEvent, media);
    if (currentEvent) {
      this.notify(PlayerEvent.FastChannelInitialized, { currentEvent });
      return super.initialize(viewId, media, parameters);
    }
    this.initialized = true;
    this.notify(PlayerEvent.Initialize, { position: parameters.position });
    this.notify(PlayerEvent.FastChannelInitialized, {});
    this.onNewEPGEvent();
    return { streamId: NO_STREAM };
  }

  protected override createUpdater(channel: ChannelObject, onNewEvent: NewEventListener): FastChannelEventUpdater {
    return new FastChannelEventUpdater(channel, onNewEvent);
  }

  protected override onNewEPGEvent(update?: MediaUpdate): void {
    super.onNewEPGEvent(update);
    if (update) this.eventUpdater?.stopTrackEventChange();
    else this.eventUpdater?.startTrackEventChange();
  }
}
