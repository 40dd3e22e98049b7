import { boProxy } from '../../backoffice/core/boProxy';
import type { ReportedPlaybackState } from '../../backoffice/core/RootReporter';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';
import { getMediaName } from '../../model/media/mediaDescription';
import { getMediaDuration } from '../../model/media/mediaDuration';
import { getEpisodeTitle } from '../../model/media/mediaTitles';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlayingContentMetadata, YouboraParameters } from '../../platform/nativePlayer';
import { isPreviewView } from '../PlayerViews';
import type { PlayerRecord } from '../playbackRecords';
import type { PlayerEvents } from '../playerEvents';
import { getPlayingContentMetadata } from '../reporting/playingContentMetadata';
import { getYouboraCustomDimensions } from '../reporting/youbora';
import type { PlaybackCore } from './PlaybackCore';

/** What analytics call the content. */
export type ContentNames = Pick<YouboraParameters, 'contentId' | 'contentTitle' | 'contentProgram'>;

interface DescribedPlayback extends PlaybackCore {
  getBookmarkPosition(): number;
  /** Those that this kind of playback gives in place of the media's own. */
  getContentNames(): ContentNames;
}

/** Tells reporters, analytics and the device's own controls what plays. */
export class Description {
  constructor(private readonly playback: DescribedPlayback) {}

  /** Each event of a playback passes here. */
  report<Name extends keyof PlayerEvents>(name: Name, values: PlayerEvents[Name]): void {
    boProxy.reportersBuilder?.reporter.notifyPlayerEvent(() => this.getState(), name, ...values);
  }

  /** For the record that starts the stream. */
  getStartFields(): Pick<PlayerRecord, 'youbora' | 'playingContentMetadata'> {
    return { youbora: this.getYouboraParameters(), playingContentMetadata: this.getPlayingContentMetadata() };
  }

  /** Another programme has begun within the stream. */
  update(programme: EventObject): void {
    const youbora = this.getYouboraParameters();
    const contentProgram = getMediaName(programme, { showEpisodeTitle: true });
    if (youbora && contentProgram) {
      void this.playback.stream.amend({ youbora: { ...youbora, contentId: programme.id, contentProgram } });
    }
    const playingContentMetadata = this.getPlayingContentMetadata(programme);
    if (playingContentMetadata) void this.playback.stream.amend({ playingContentMetadata });
  }

  private getState(): ReportedPlaybackState | undefined {
    const { currentMedia: media, contentType, playable, session, asset, timeline } = this.playback;
    return (
      media && {
        transactionType: asset?.transactionType,
        playable,
        contentType,
        media,
        position: timeline.stored.position,
        contentPosition: this.playback.getBookmarkPosition(),
        isPreview: isPreviewView(this.playback.stream.viewId),
        isRewinding: this.playback.isRewinding(),
        playbackSessionId: session?.id,
      }
    );
  }

  private getYouboraParameters(): YouboraParameters | undefined {
    const { currentMedia: media, contentType, playable, asset } = this.playback;
    if (!mw.configuration.youbora.EnabledYoubora || !media || !playable) return undefined;
    return {
      contentIsLive: contentType === ContentType.LIVE,
      contentId: media.id,
      contentPlaybackType: contentType,
      contentType: media.getType(),
      contentTitle: getMediaName(media),
      contentProgram: getEpisodeTitle(media),
      contentDuration: getMediaDuration(media, contentType) / SECOND_MS,
      customDimensions: getYouboraCustomDimensions(media, contentType, asset?.transactionType),
      ...this.playback.getContentNames(),
    };
  }

  private getPlayingContentMetadata(programme?: EventObject): PlayingContentMetadata | undefined {
    const { currentMedia: media, contentType } = this.playback;
    return media && getPlayingContentMetadata(media, contentType, programme);
  }
}
