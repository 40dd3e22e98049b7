import type { PlayerReport, ReportedPlaybackState } from '../../backoffice/core/RootReporter';
import { dateToDateString } from '../../core/dates';
import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { isChannel, isEvent, isLiveEvent, isRecording } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { getMediaName } from '../../model/media/mediaDescription';
import { ContentType, PlaybackStopReason } from '../../model/media/mediaTypes';
import { PlayerEvent } from '../../playback/playerEvents';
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

const ENDS: readonly PlayerEvent[] = [PlayerEvent.Initialize, PlayerEvent.StopRequested, PlayerEvent.Stopped];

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
  /** The last one that a channel has told of, which may have been a preview then. */
  private onAir?: EventObject;
  /** To where the viewer is on the way. */
  private tunedDirectly?: ChannelObject;
  private isPlaying = false;
  private readonly stopwatch = new Stopwatch();
  private readonly resolutions = new ResolutionLog();

  constructor(private readonly report: (report: KvoPlaybackReport) => void) {}

  handleDirectTune(channel: ChannelObject): void {
    const { playback } = this;
    if (playback?.hasBegun && playback.media.id === channel.id) this.tell(playback, KvoPlaybackEvent.DirectTune);
    else this.tunedDirectly = channel;
  }

  handlePlayerEvent({ name, payload }: PlayerReport, state: ReportedPlaybackState): void {
    const { media, isPreview } = state;
    const eventType = isLiveEvent(media) ? LiveTV : EVENT_TYPES[state.contentType];
    if (!eventType) return;
    if (name === PlayerEvent.Initialize) this.resolutions.clear();
    if (name === PlayerEvent.VideoResolutionsChanged) {
      const { videoResolutions, currentResolution } = payload.videoResolutionList;
      this.resolutions.note(videoResolutions[currentResolution]);
    }
    if (name === PlayerEvent.MediaUpdate && payload) this.onAir = payload.event;
    if (name === PlayerEvent.Ready) this.isPlaying = true;
    if (ENDS.includes(name)) this.isPlaying = false;
    if (isPreview) {
      if (this.playback?.media.id === media.id) this.stop();
      return;
    }

    switch (name) {
      case PlayerEvent.Initialize:
        this.stop();
        this.playback = this.open(media, eventType);
        break;
      case PlayerEvent.Ready:
      case PlayerEvent.PlayerViewSwitched:
        // What the viewer has seen in a preview before isn't initialised anew.
        if (!this.isPlaying) break;
        this.playback ??= this.open(media, eventType);
        this.begin(this.playback);
        break;
      case PlayerEvent.MediaUpdate:
        if (payload) this.followGuide(payload.event);
        break;
      case PlayerEvent.ParametersChanged:
        if (payload.playRate === 1) this.stopwatch.resume();
        else if (payload.playRate !== undefined) this.stopwatch.pause();
        break;
      case PlayerEvent.StopRequested:
        if (payload.reason === PlaybackStopReason.Error) this.fail(payload.error);
        else this.stop();
        break;
      case PlayerEvent.Stopped:
        this.stop();
        break;
      case PlayerEvent.Error:
        if (!isErrorOfType(payload, MWErrorType.NativePlayerErrorToLogOnly)) this.fail(payload);
        break;
    }
  }

  /** Nobody is told of what has never begun. */
  stop(): void {
    const { playback } = this;
    this.playback = undefined;
    if (playback?.hasBegun) this.tellEnd(playback, this.resolutions.describe());
  }

  private open(media: MediaObject, eventType: Playback['eventType']): Playback {
    const { onAir } = this;
    const isOnAir = isChannel(media) && onAir?.channelId === media.id;
    return { media, eventType, programme: isOnAir ? onAir : findProgramme(media), hasBegun: false };
  }

  private begin(playback: Playback): void {
    if (playback.hasBegun) return;
    playback.hasBegun = true;
    this.stopwatch.start();
    if (this.tunedDirectly?.id === playback.media.id) this.tell(playback, KvoPlaybackEvent.DirectTune);
    this.tunedDirectly = undefined;
    this.tell(playback, KvoPlaybackEvent.PlayoutStarted);
  }

  private followGuide(programme: EventObject): void {
    const { playback } = this;
    if (!playback || isLiveEvent(playback.media) || playback.programme?.id === programme.id) return;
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

function findProgramme(media: MediaObject): EventObject | undefined {
  if (isEvent(media)) return media;
  return isRecording(media) ? media.event : undefined;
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
