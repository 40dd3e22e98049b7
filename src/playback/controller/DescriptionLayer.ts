import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';
import { getEpisodeTitle, getMediaName } from '../../model/media/mediaDescription';
import { getMediaDuration } from '../../model/media/mediaProgress';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlayingContentMetadata, YouboraParameters } from '../../platform/nativePlayer';
import type { AdvertisementParameters, AdvertisementRequest } from '../ads/advertisementHeaders';
import { getAdvertisementHeaders } from '../ads/advertisementHeaders';
import { getPlayingContentMetadata } from '../reporting/playingContentMetadata';
import { getYouboraCustomDimensions } from '../reporting/youbora';
import { TAG } from './ControllerCore';
import { OutputLayer } from './OutputLayer';

/** The layer of `PlaybackController` that tells ad servers, analytics and the device's own controls what plays. */
export abstract class DescriptionLayer extends OutputLayer {
  protected shouldAddAdvertisementHeaders(): boolean {
    return true;
  }

  protected getAdvertisementHeaders(request: AdvertisementRequest): Promise<Readonly<Record<string, string>>> {
    const { currentMedia: media, playable, session } = this;
    return getAdvertisementHeaders({ media, playable, session }, request, (record) =>
      this.addAdditionalAdvertisementHeaders(record, request),
    );
  }

  protected addAdditionalAdvertisementHeaders(_record: AdvertisementParameters, _request: AdvertisementRequest): void {}

  protected getYouboraParameters(): YouboraParameters | undefined {
    const { currentMedia: media, contentType } = this;
    if (!mw.configuration.youbora.EnabledYoubora || !media || !this.playable) return undefined;
    return {
      contentIsLive: contentType === ContentType.LIVE,
      contentId: this.getYouboraContentId(),
      contentPlaybackType: contentType,
      contentType: media.getType(),
      contentTitle: this.getYouboraContentTitle(),
      contentProgram: this.getYouboraContentProgram(),
      contentDuration: getMediaDuration(media, contentType) / SECOND_MS,
      customDimensions: getYouboraCustomDimensions(media, contentType, this.getCurrentAsset()?.transactionType),
    };
  }

  protected getYouboraContentId(): string | undefined {
    return this.currentMedia?.id;
  }

  protected getYouboraContentTitle(): string | undefined {
    return this.currentMedia && getMediaName(this.currentMedia);
  }

  protected getYouboraContentProgram(): string | undefined {
    return getEpisodeTitle(this.currentMedia);
  }

  protected getPlayingContentMetadata(programme?: EventObject): PlayingContentMetadata | undefined {
    return this.currentMedia && getPlayingContentMetadata(this.currentMedia, this.contentType, programme);
  }

  /** Another programme has begun within the stream. Before the start there is nobody to tell. */
  protected updatePlayingContent(programme: EventObject): void {
    if (!this.stream) return;
    this.updateYouboraParameters(programme);
    this.updatePlayingContentMetadataParameters(programme);
  }

  private updateYouboraParameters(programme: EventObject): void {
    const parameters = this.getYouboraParameters();
    if (!parameters) return;
    const contentProgram = getMediaName(programme, { showEpisodeTitle: true });
    if (!contentProgram) {
      Log.warn(TAG, 'updateYouboraParameters: could not update contentProgram');
      return;
    }
    const youbora = { ...parameters, contentId: programme.id, contentProgram };
    this.setParameters({ ...this.convertParameters({}), youbora }).catch((error: unknown) =>
      Log.error(TAG, 'updateYouboraParameters', error),
    );
  }

  private updatePlayingContentMetadataParameters(programme: EventObject): void {
    const playingContentMetadata = this.getPlayingContentMetadata(programme);
    if (!playingContentMetadata) return;
    this.setParameters({ ...this.convertParameters({}), playingContentMetadata }).then(
      () => Log.debug(TAG, 'updateContentMetadataParameters success', playingContentMetadata),
      (error: unknown) => Log.error(TAG, 'updateContentMetadataParameters', error),
    );
  }
}
