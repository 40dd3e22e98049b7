import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { NO_STREAM } from '../../platform/nativePlayer';
import type { StartParameters } from '../playbackRecords';
import type { MediaUpdate } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import { dateToEpoch } from '../positions';
import { EpgBasedLiveBasePlayer } from './EpgBasedLiveBasePlayer';
import { FastChannelEventUpdater } from './FastChannelEventUpdater';

const TAG = 'FastChannelPlayer';

/** Starts no stream in a gap of the guide. It then waits for a programme, on which the screen starts the channel again. */
export class FastChannelPlayer extends EpgBasedLiveBasePlayer<FastChannelEventUpdater> {
  override async initialize(viewId: number, media: MediaObject | undefined, parameters: StartParameters) {
    Log.debug(TAG, 'initialize', media);
    if (!isChannel(media)) throw new MWError(MWErrorType.InvalidParameter, 'Not supported media');
    this.prepare(viewId, media, parameters);
    const eventUpdater = this.followChannel(media, FastChannelEventUpdater);
    await this.stage(() => eventUpdater.waitForUpdate(dateToEpoch(new Date())));

    const currentEvent = eventUpdater.getCurrentEvent();
    if (currentEvent) {
      Log.info(TAG, 'Got current event, proceeding initialization', currentEvent, media);
      this.notify(PlayerEvent.FastChannelInitialized, { currentEvent });
      return super.initialize(viewId, media, parameters);
    }
    Log.info(TAG, 'Current event is not available');
    this.initialized = true;
    this.notify(PlayerEvent.Initialize, { position: parameters.position });
    this.notify(PlayerEvent.FastChannelInitialized, {});
    this.onNewEPGEvent();
    return { streamId: NO_STREAM };
  }

  protected override onNewEPGEvent(update?: MediaUpdate): void {
    super.onNewEPGEvent(update);
    if (update) this.eventUpdater?.stopTrackEventChange();
    else this.eventUpdater?.startTrackEventChange();
  }
}
