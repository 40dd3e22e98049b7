import { Log } from '../../core/log';
import type { Download } from '../../model/downloads/downloadTypes';
import type { MediaObject } from '../../model/media/MediaObject';
import type { PlayerType, StreamAnswer } from '../../platform/nativePlayer';
import type { PlaybackLimitations, StartParameters } from '../playbackRecords';
import { PlayerEvent } from '../playerEvents';
import { VODPlayer } from './VODPlayer';

/** Plays from the device, and opens no session of any kind. */
export class DownloadPlayer extends VODPlayer {
  constructor(
    playerType: PlayerType,
    private readonly download: Download,
  ) {
    super(playerType);
  }

  override async initialize(
    viewId: number,
    media: MediaObject | undefined,
    parameters: StartParameters,
  ): Promise<StreamAnswer> {
    Log.debug('DownloadPlayer', 'initialize Download playback');
    this.prepare(viewId, media, parameters);
    await this.output.judge(media);
    this.notify(PlayerEvent.Initialize, { position: parameters.position });
    const url = `download://${this.download.id}`;
    this.unreachedPosition = parameters.position;
    const answer = await this.stage(() => this.stream.set({ ...this.convertParameters(parameters), url }));
    // Not before: the stop that follows a failed start must save no bookmark.
    this.initialized = true;
    await this.stage(() => this.stream.followView());
    return answer;
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    return {
      allowPause: true,
      allowSkipForward: true,
      allowSkipBackward: true,
      allowFastForward: true,
      allowRewind: true,
      visualSeekSupported: this.position.isVisualSeekSupported,
    };
  }

  override requiresNetworkConnection(): boolean {
    return false;
  }
}
