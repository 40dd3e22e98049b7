import type { PlayerReport, ReportedPlaybackState } from '../../backoffice/core/RootReporter';
import { dateToDateString } from '../../core/dates';
import { MWError } from '../../core/errors';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { isChannel, isLiveEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { getMediaName } from '../../model/media/mediaDescription';
import { ContentType, PlaybackStopReason } from '../../model/media/mediaTypes';
import { PlayerEvent } from '../../playback/playerEvents';
import type { Viewing, ViewingStep } from '../viewing';
import type { KvoMedia, KvoPlaybackReport } from './kvoProtocol';
import { KvoEventType, KvoPlaybackEvent } from './kvoProtocol';
import { ResolutionLog } from './ResolutionLog';
import { Stopwatch } from './Stopwatch';

const { LiveTV, Vod, Dvr } = KvoEventType;

const EVENT_TYPES: Partial<Record<ContentType, KvoPlaybackReport['eventType']>> = {
  [ContentType.VOD]: Vod,
  [ContentType.REEL]: Vod,
  [ContentType.LIVE]: LiveTV,
  [ContentType.NPLTV]: LiveTV,
  [ContentType.TSTV]: LiveTV,
  [ContentType.NPVR]: Dvr,
};

interface Playback {
  readonly media: MediaObject;
  readonly eventType: KvoPlaybackReport['eventType'];
  /** Of what has been on the air. */
  programme?: EventObject;
  hasBegun: boolean;
}

/** Tells when something plays and for how long, a channel by its programmes. */
export class KvoPlaybackHandler {
  private playback?: Playback;
  /** To where the viewer is on the way. */
  private tunedDirectly?: ChannelObject;
  private readonly stopwatch = new Stopwatch();
  private readonly resolutions = new ResolutionLog();

  constructor(private readonly report: (report: KvoPlaybackReport) => void) {}

  handleDirectTune(channel: ChannelObject): void {
    const { playback } = this;
    if (playback?.hasBegun && playback.media.id === channel.id) this.tell(playback, KvoPlaybackEvent.DirectTune);
    else this.tunedDirectly = channel;
  }

  handleViewing(step: ViewingStep, { media, contentType }: ReportedPlaybackState, { programme }: Viewing): void {
    const { playback } = this;
    switch (step.name) {
      case 'begin': {
        const eventType = isLiveEvent(media) ? LiveTV : EVENT_TYPES[contentType];
        this.playback = eventType && { media, eventType, programme, hasBegun: false };
        break;
      }
      case 'picture':
        if (playback) this.begin(playback);
        break;
      case 'programme':
        if (playback) this.follow(playback, step.update.event);
        break;
      case 'end':
        if (step.reason === PlaybackStopReason.Error) this.fail(step.error);
        else this.stop();
        break;
    }
  }

  handlePlayerEvent({ name, payload }: PlayerReport): void {
    switch (name) {
      case PlayerEvent.Initialize:
        this.resolutions.clear();
        break;
      case PlayerEvent.VideoResolutionsChanged: {
        const { videoResolutions, currentResolution } = payload.videoResolutionList;
        this.resolutions.note(videoResolutions[currentResolution]);
        break;
      }
      case PlayerEvent.ParametersChanged:
        if (!this.playback?.hasBegun) break;
        if (payload.playRate === 1) this.stopwatch.resume();
        else if (payload.playRate !== undefined) this.stopwatch.pause();
        break;
    }
  }

  /** What was left before its first picture has ended, too, after no time at all. */
  stop(): void {
    const { playback } = this;
    this.playback = undefined;
    if (playback) this.tellEnd(playback, this.resolutions.describe());
  }

  private begin(playback: Playback): void {
    playback.hasBegun = true;
    this.stopwatch.start();
    if (this.tunedDirectly?.id === playback.media.id) this.tell(playback, KvoPlaybackEvent.DirectTune);
    this.tunedDirectly = undefined;
    this.tell(playback, KvoPlaybackEvent.PlayoutStarted);
  }

  private follow(playback: Playback, programme: EventObject): void {
    if (playback.hasBegun) this.tellEnd(playback);
    playback.programme = programme;
    if (!playback.hasBegun) return;
    this.stopwatch.start();
    this.tell(playback, KvoPlaybackEvent.AutoTune);
    this.tell(playback, KvoPlaybackEvent.PlayoutStarted);
  }

  private fail(error: unknown): void {
    const { playback } = this;
    this.playback = undefined;
    if (!playback) return;
    const playbackErrorCode = MWError.fromUnknown(error).type;
    this.tell(playback, KvoPlaybackEvent.PlayoutFailed, { playbackDur: this.stopwatch.stop(), playbackErrorCode });
  }

  private tellEnd(playback: Playback, details: Partial<KvoPlaybackReport> = {}): void {
    this.tell(playback, KvoPlaybackEvent.PlayoutStopped, { playbackDur: this.stopwatch.stop(), ...details });
  }

  private tell(playback: Playback, event: KvoPlaybackEvent, details: Partial<KvoPlaybackReport> = {}): void {
    this.report({ eventType: playback.eventType, event, ...describeMedia(playback), ...details });
  }
}

function describeMedia({ media, programme }: Playback): KvoMedia {
  const channel = isChannel(media) ? media : programme && mw.catalog.getChannelById(programme.channelId);
  const shown = programme ?? (isChannel(media) ? undefined : media);
  const dated = programme ?? (isLiveEvent(media) ? media : undefined);
  return {
    stationID: channel?.name,
    tmsID: shown?.id ?? '',
    tmsTitle: shown ? getMediaName(shown) : '',
    tmsDate: dated && dateToDateString(dated.start, ''),
    airDate: dated?.start.getTime(),
  };
}
