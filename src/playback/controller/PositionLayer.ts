import { Log } from '../../core/log';
import { Errors } from '../../core/readyErrors';
import { SECOND_MS } from '../../core/time';
import { getMediaDuration } from '../../model/media/mediaProgress';
import { isChromecast } from '../../platform/flags';
import type {
  BufferedRange,
  ParametersReport,
  PositionReport,
  StreamAnswer,
  Thumbnail,
} from '../../platform/nativePlayer';
import { platformServices } from '../../platform/platformServices';
import type { Ad } from '../ads/Ad';
import type { AdBreak } from '../ads/AdBreak';
import type {
  ParameterChange,
  PlaybackLimitations,
  PlaybackParameters,
  PlayerRecord,
  StartParameters,
} from '../playbackRecords';
import { PlayerEvent } from '../playerEvents';
import type { EventPosition } from '../positions';
import { contentPosition, contentToEvent, eventPosition, eventToContent } from '../positions';
import { PlaybackRewinderEvent, RewindDirection } from '../rewinder/rewinderTypes';
import { SetBasedPlaybackRewinder } from '../rewinder/SetBasedPlaybackRewinder';
import { ControllerCore, TAG } from './ControllerCore';
import { causeOf, unwrapFailure } from './nativeFailures';
import { SkipChain } from './SkipChain';

/** The layer of `PlaybackController` that moves through a stream and around its advertisements. */
export abstract class PositionLayer extends ControllerCore {
  protected visualSeekSupported = false;
  /** The limitations have been asked for at least once. */
  protected playbackLimitationsSet = false;
  protected readonly playbackRewinder = this.createRewinder();
  private bufferedPosition: number | undefined;
  /** A rewind has ended, and the listeners have yet to hear how the stream goes on. */
  private hasRewound = false;
  private readonly skips = new SkipChain((change) => this.setParameters(this.convertParameters(change)));

  changeParameters(change: ParameterChange): Promise<StreamAnswer> {
    Log.info(TAG, 'changeParameters', change);
    return this.initialized ? this.skips.change(change) : Promise.reject(Errors.PlayerNotStarted);
  }

  getPlaybackParameters(): PlaybackParameters {
    const { timeline, playbackParameters } = this;
    if (timeline.ads && this.adReportingRequired) {
      const shown = timeline.getShownPositions();
      return { ...playbackParameters, ...shown, ...(shown.ad && { adSessionId: this.adSession?.id }) };
    }
    return { ...playbackParameters, duration: getMediaDuration(this.currentMedia, this.contentType) / SECOND_MS };
  }

  /** A content position, also while an advertisement plays. */
  getBookmarkPosition(): number {
    const { ad, position = 0 } = this.getPlaybackParameters();
    if (!ad) return position;
    const stored = this.playbackParameters.position;
    const bookmark = Math.max(0, eventToContent(stored, this.timeline.ads));
    Log.info(TAG, 'bookmark, positions:', stored, bookmark);
    return bookmark;
  }

  /** The content position of the advertisements that follow the programme. */
  getPostrollAdPosition(): number | undefined {
    return this.timeline.findPostroll();
  }

  /** Where a move forward to this event position must stop, because an advertisement there can't be skipped. */
  maxForwardSkipOffset(position: number): EventPosition | undefined {
    return this.timeline.findLimit(position);
  }

  getPlaybackLimitations(): PlaybackLimitations {
    this.playbackLimitationsSet = true;
    const { ads } = this.timeline;
    const { ad, adBreak } = this.timeline.findAd();
    let permissions: PlaybackLimitations | undefined = this.getCurrentAsset()?.playbackLimitations;
    if (ad && this.isRewindingBackwards()) permissions = { ...permissions, allowRestart: false };
    else if (ad && !ad.isSkippable) permissions = { allowRestart: false };
    return {
      ...permissions,
      ...(ad && adBreak && { adBreak: { currentAdIndex: adBreak.ads.indexOf(ad), numberOfAds: adBreak.ads.length } }),
      ...(ads && { adBreaksRanges: ads.adBreaksRanges }),
      visualSeekSupported: this.visualSeekSupported,
    };
  }

  /** Takes the report as the native player has made it, and stores it as event positions. */
  positionChanged(report: PositionReport): void {
    const stored = this.playbackParameters;
    const previous = stored.position;
    this.bufferedPosition = report.bufferedPosition;
    this.timeline.store(report);
    const { ad, adBreak } = this.timeline.findAd();
    const mustResume = ad && !ad.isSkippable && stored.playRate === 0 && !this.isRewindingBackwards();
    this.notifyPositionChanged(previous, ad, adBreak);
    // The end of a closing advertisement is a pause too, and playing from there would start the stream again.
    if (mustResume && stored.position < stored.endPosition) {
      this.changeParameters({ playRate: 1 }).catch((error: unknown) => Log.warn(TAG, 'Could not resume the ad', error));
    }
    Log.trace(TAG, 'onPositionChanged', stored.position);
  }

  /** A reported mute is neither stored nor passed on: it may be that of parental control, and not the viewer's. */
  onParametersChanged({ playRate, volume, position, audioMuted }: ParametersReport): void {
    // A kind tells a pause by the rate before it, so the rate of a record on its way is stored when that is accepted.
    if (playRate !== undefined && this.pendingPlayRates === 0) this.playbackParameters.playRate = playRate;
    if (volume !== undefined) this.playbackParameters.volume = volume;
    const newPlayRate = playRate ?? (this.hasRewound ? this.playbackParameters.playRate : undefined);
    this.hasRewound = false;
    this.notify(PlayerEvent.ParametersChanged, {
      ...(newPlayRate !== undefined && { playRate: newPlayRate }),
      ...(volume !== undefined && { volume }),
      ...(position !== undefined && { position: this.timeline.toEvent(position) }),
      ...(audioMuted !== undefined && { audioMuted: this.playbackParameters.audioMuted }),
    });
  }

  onVisualSeekSupported(isSupported: boolean): void {
    this.visualSeekSupported = isSupported;
    this.notify(PlayerEvent.VisualSeekSupported, isSupported);
  }

  async startRewind(direction: RewindDirection): Promise<void> {
    if (!this.initialized) throw Errors.PlayerNotStarted;
    // Before the first report it would count from 0, and lose the place where the stream starts.
    if (this.playbackParameters.endPosition === 0) return;
    await this.playbackRewinder.start(direction);
  }

  async stopRewind(): Promise<void> {
    await this.playbackRewinder.stop();
  }

  isRewinding(): boolean {
    return this.playbackRewinder.isRewinding();
  }

  getRewindDirection(): RewindDirection | undefined {
    return this.playbackRewinder.getRewindDirection();
  }

  async startNativeSeekGesture(): Promise<void> {
    await platformServices.player.startNativeSeekGesture?.(this.playerType).catch(unwrapFailure);
  }

  async endNativeSeekGesture(): Promise<void> {
    await platformServices.player.endNativeSeekGesture?.(this.playerType).catch(unwrapFailure);
  }

  async cancelNativeSeekGesture(): Promise<void> {
    await platformServices.player.cancelNativeSeekGesture?.(this.playerType).catch(unwrapFailure);
  }

  /** In content positions. */
  async getBufferedRanges(): Promise<readonly BufferedRange[]> {
    const ranges = await platformServices.player.getBufferedRanges(this.playerType).catch(unwrapFailure);
    const { timeline } = this;
    const toContent = (position: number) => eventToContent(timeline.toEvent(position), timeline.ads);
    return ranges.map(({ start, end }) => ({ start: toContent(start), end: toContent(end) }));
  }

  async updateThumbnail(position: number): Promise<Thumbnail | undefined> {
    if (isChromecast) return undefined;
    const wanted = contentToEvent(contentPosition(position), this.timeline.ads);
    const nearest = eventPosition(Math.min(wanted, this.playbackParameters.endPosition - 1));
    return platformServices.player
      .updateThumbnail(this.playerType, this.timeline.toStream(nearest))
      .catch(unwrapFailure);
  }

  protected get adReportingRequired(): boolean {
    return this.adSession?.isReportingRequired() ?? false;
  }

  /** The position of the record is a stream position. A move forward ends at an advertisement that lies in its way. */
  protected override convertParameters(change: StartParameters): PlayerRecord {
    const { timeline } = this;
    const { position, skip } = change;
    return {
      ...super.convertParameters(change),
      ...(position !== undefined && { position: timeline.toStream(timeline.findSeekTarget(position)) }),
      ...(skip !== undefined && { skip: timeline.limitSkip(skip) }),
    };
  }

  /** Sends a record as it is. A new position or play rate ends a rewind. */
  protected override setParameters(record: PlayerRecord): Promise<StreamAnswer> {
    this.playbackRewinder.updateParameters(record);
    this.timeline.noteSkip(record.skip);
    return super.setParameters(record);
  }

  /** In stream positions. An end of 0 is open. */
  protected async setPlaybackBoundaries(begin: number, end: number): Promise<void> {
    try {
      await platformServices.player.setPlaybackBoundaries(this.playerType, begin, end);
      Log.info(TAG, 'setPlaybackBoundaries succeeded');
    } catch (failure) {
      Log.error(TAG, 'setPlaybackBoundaries failed', causeOf(failure));
      throw failure;
    }
  }

  protected notifyPositionChanged(previous: EventPosition, ad?: Ad, adBreak?: AdBreak): void {
    if (!this.isRewinding()) this.announcePosition(previous, ad, adBreak);
  }

  /** The position is an event position. */
  protected onRewindingPositionChanged({ position }: { readonly position: number }): void {
    Log.debug(TAG, 'onRewindingPositionChanged', position);
    const previous = this.playbackParameters.position;
    this.playbackParameters.position = eventPosition(position);
    const { ad, adBreak } = this.timeline.findAd();
    this.announcePosition(previous, ad, adBreak);
  }

  /** Never rejects. */
  protected async onPlaybackLimitationsChanged(): Promise<void> {
    const trickPlayLimitations = this.getPlaybackLimitations();
    Log.info(TAG, 'Sending PlaybackLimitationsChanged event');
    this.notify(PlayerEvent.PlaybackLimitationsChanged, trickPlayLimitations);
    if (!this.stream) return;
    await this.setParameters({ ...this.convertParameters({}), trickPlayLimitations }).catch((error: unknown) =>
      Log.error(TAG, 'Error while sending playback limitations to player module', error),
    );
  }

  private createRewinder(): SetBasedPlaybackRewinder {
    const { timeline } = this;
    const rewinder = new SetBasedPlaybackRewinder(
      timeline,
      (change) => this.sendRewinderStep(change),
      this,
      { removeOffset: (position) => timeline.toEvent(position) },
      (position) => {
        const limit = timeline.findLimit(timeline.toEvent(position));
        return limit === undefined ? undefined : timeline.toStream(limit);
      },
    );
    rewinder.on(PlaybackRewinderEvent.Rewinding, (step) => this.notify(PlayerEvent.Rewinding, step));
    rewinder.on(PlaybackRewinderEvent.PositionChanged, (step) => this.onRewindingPositionChanged(step));
    rewinder.on(PlaybackRewinderEvent.Stopped, () => {
      this.hasRewound = true;
      this.notify(PlayerEvent.RewindStopped);
      // Rewinding allowed more inside an advertisement than playing does.
      if (timeline.findAd().ad) void this.onPlaybackLimitationsChanged();
    });
    return rewinder;
  }

  /** The rewinder counts the advertisements in, and stops at them by itself. */
  private sendRewinderStep(step: { readonly position: number }): Promise<StreamAnswer> {
    const { position, ...record } = this.convertParameters(step);
    // There is none for a kind that never seeks.
    if (position === undefined) return this.setPlayerModuleParameters(record);
    return this.setPlayerModuleParameters({
      ...record,
      position: this.timeline.toStream(eventPosition(step.position)),
    });
  }

  private isRewindingBackwards(): boolean {
    return this.getRewindDirection() === RewindDirection.FastBackwards;
  }

  private announcePosition(previous: EventPosition, ad?: Ad, adBreak?: AdBreak): void {
    const before = this.timeline.findAd(previous);
    if (!previous || before.ad !== ad || before.adBreak !== adBreak) {
      Log.info(TAG, 'Progressing into/from ads, sending PlaybackLimitationsChanged');
      void this.onPlaybackLimitationsChanged();
    }
    const { beginPosition, endPosition, position = 0, ad: shownAd } = this.getPlaybackParameters();
    const { bufferedPosition } = this;
    this.notify(PlayerEvent.PositionChanged, { beginPosition, endPosition, position, bufferedPosition, ad: shownAd });
  }
}
