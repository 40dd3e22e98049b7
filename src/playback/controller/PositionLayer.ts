import { Log } from '../../core/log';
import { Errors } from '../../core/readyErrors';
import { SECOND_MS } from '../../core/time';
import { getMediaDuration } from '../../model/media/mediaProgress';
import { isChromecast } from '../../platform/flags';
import type { BufferedRange, PositionReport, StreamAnswer, Thumbnail } from '../../platform/nativePlayer';
import { platformServices } from '../../platform/platformServices';
import type { Ad } from '../ads/Ad';
import type { AdBreak } from '../ads/AdBreak';
import type { AdSessionInfo } from '../ads/AdSessionInfo';
import { AdBreakType } from '../ads/adTypes';
import type {
  ParameterChange,
  PlaybackLimitations,
  PlaybackParameters,
  PlaybackParametersProvider,
  PlaybackPositionModifier,
  PlayerRecord,
  StartParameters,
} from '../playbackRecords';
import { PlayerEvent } from '../playerEvents';
import type { EventPosition, StreamPosition } from '../positions';
import {
  contentPosition,
  contentToEvent,
  eventPosition,
  eventToContent,
  eventToStream,
  streamPosition,
  streamToEvent,
} from '../positions';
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
  /** A rewind has ended, and the listeners have yet to hear how the stream goes on. */
  protected hasRewound = false;
  protected readonly playbackRewinder = this.createRewinder();
  private offset = streamPosition(0);
  private bufferedPosition: number | undefined;
  private isConvertingRewinderStep = false;
  /** The seconds skipped forward since the last report, which comes later than the answer to a skip. */
  private unreportedSkip = 0;
  private readonly skips = new SkipChain((change) => this.setParameters(this.convertParameters(change)));

  changeParameters(change: ParameterChange): Promise<StreamAnswer> {
    Log.info(TAG, 'changeParameters', change);
    return this.initialized ? this.skips.change(change) : Promise.reject(Errors.PlayerNotStarted);
  }

  getPlaybackParameters(): PlaybackParameters {
    return { ...this.playbackParameters, ...this.mapPositionParameters() };
  }

  /** A content position, also while an advertisement plays. */
  getBookmarkPosition(): number {
    const { ad, position = 0 } = this.getPlaybackParameters();
    if (!ad) return position;
    const stored = this.playbackParameters.position;
    const bookmark = Math.max(0, eventToContent(stored, this.ads));
    Log.info(TAG, 'bookmark, positions:', stored, bookmark);
    return bookmark;
  }

  /** The content position of the advertisements that follow the programme. */
  getPostrollAdPosition(): number | undefined {
    const postroll = this.ads?.adBreaks.find(({ type }) => type === AdBreakType.PostRoll);
    return postroll && Math.max(0, eventToContent(this.startOf(postroll), this.ads));
  }

  /** Where a move forward to this event position must stop, because an advertisement there can't be skipped. */
  maxForwardSkipOffset(position: number): EventPosition | undefined {
    const ad = this.ads?.findForwardSkippedAd(this.playbackParameters.position, eventPosition(position));
    return ad && this.startOf(ad);
  }

  getPlaybackLimitations(): PlaybackLimitations {
    this.playbackLimitationsSet = true;
    const { ad, adBreak } = this.findAd(this.playbackParameters.position);
    let permissions: PlaybackLimitations | undefined = this.getCurrentAsset()?.playbackLimitations;
    if (ad && this.isRewindingBackwards()) permissions = { ...permissions, allowRestart: false };
    else if (ad && !ad.isSkippable) permissions = { allowRestart: false };
    return {
      ...permissions,
      ...(ad && adBreak && { adBreak: { currentAdIndex: adBreak.ads.indexOf(ad), numberOfAds: adBreak.ads.length } }),
      ...(this.ads && { adBreaksRanges: this.ads.adBreaksRanges }),
      visualSeekSupported: this.visualSeekSupported,
    };
  }

  /** Takes the report as the native player has made it, and stores it as event positions. */
  positionChanged(report: PositionReport): void {
    const stored = this.playbackParameters;
    const previous = stored.position;
    this.unreportedSkip = 0;
    this.bufferedPosition = report.bufferedPosition;
    stored.beginPosition = this.toEvent(report.beginPosition);
    stored.endPosition = this.toEvent(report.endPosition);
    stored.position = report.position ? this.toEvent(report.position) : eventPosition(this.offset);
    const { ad, adBreak } = this.findAd(stored.position);
    const mustResume = ad && !ad.isSkippable && stored.playRate === 0 && !this.isRewindingBackwards();
    this.notifyPositionChanged(previous, ad, adBreak);
    // The end of a closing advertisement is a pause too, and playing from there would start the stream again.
    if (mustResume && stored.position < stored.endPosition) {
      this.changeParameters({ playRate: 1 }).catch((error: unknown) => Log.warn(TAG, 'Could not resume the ad', error));
    }
    Log.trace(TAG, 'onPositionChanged', stored.position);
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
    const toContent = (position: number) => eventToContent(this.toEvent(position), this.ads);
    return ranges.map(({ start, end }) => ({ start: toContent(start), end: toContent(end) }));
  }

  async updateThumbnail(position: number): Promise<Thumbnail | undefined> {
    if (isChromecast) return undefined;
    const wanted = contentToEvent(contentPosition(position), this.ads);
    const nearest = eventPosition(Math.min(wanted, this.playbackParameters.endPosition - 1));
    return platformServices.player
      .updateThumbnail(this.playerType, eventToStream(nearest, this.offset))
      .catch(unwrapFailure);
  }

  /** The stream position at which the followed programme starts. */
  protected get positionOffset(): StreamPosition {
    return this.offset;
  }

  /**
   * For a stream that runs from one programme into the next. The stored positions and the advertisements move along, and
   * from then on reports, seeks, the rewinder and thumbnails allow for it: a kind converts nothing itself.
   */
  protected setPositionOffset(offset: StreamPosition): void {
    const stored = this.playbackParameters;
    for (const name of ['beginPosition', 'endPosition', 'position'] as const) {
      stored[name] = streamToEvent(eventToStream(stored[name], this.offset), offset);
    }
    this.offset = offset;
    this.adSession?.info.setPositionOffset(offset);
  }

  protected getStreamPosition(): StreamPosition {
    return eventToStream(this.playbackParameters.position, this.offset);
  }

  /** Called while the controller is built, before a kind has its fields: read them only when asked. */
  protected getPlaybackParametersProvider(): PlaybackParametersProvider {
    return {
      getPosition: () => this.getStreamPosition(),
      getPlaybackParameters: () => ({
        beginPosition: eventToStream(this.playbackParameters.beginPosition, this.offset),
        endPosition: eventToStream(this.playbackParameters.endPosition, this.offset),
        position: this.getStreamPosition(),
        playRate: this.playbackParameters.playRate,
      }),
    };
  }

  /** Called as early as `getPlaybackParametersProvider`. */
  protected getPlaybackPositionModifier(): PlaybackPositionModifier {
    return { removeOffset: (position) => this.toEvent(position) };
  }

  /** The position of the record is a stream position. A move forward ends at an advertisement that lies in its way. */
  protected override convertParameters(change: StartParameters): PlayerRecord {
    const { position, skip } = change;
    return {
      ...super.convertParameters(change),
      ...(position !== undefined && { position: eventToStream(this.findSeekTarget(position), this.offset) }),
      ...(skip !== undefined && { skip: this.limitSkip(skip) }),
    };
  }

  /** Sends a record as it is. A new position or play rate ends a rewind. */
  protected override setParameters(record: PlayerRecord): Promise<StreamAnswer> {
    this.playbackRewinder.updateParameters(record);
    this.unreportedSkip += Math.max(0, record.skip ?? 0);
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
    const { ad, adBreak } = this.findAd(eventPosition(position));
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

  protected get adReportingRequired(): boolean {
    return this.adSession?.isReportingRequired() ?? false;
  }

  private get ads(): AdSessionInfo | undefined {
    const info = this.adSession?.info;
    return info?.initialized ? info : undefined;
  }

  private createRewinder(): SetBasedPlaybackRewinder {
    const rewinder = new SetBasedPlaybackRewinder(
      this.getPlaybackParametersProvider(),
      (change) => this.sendRewinderStep(change),
      this,
      this.getPlaybackPositionModifier(),
      (position) => {
        const limit = this.maxForwardSkipOffset(this.toEvent(position));
        return limit === undefined ? undefined : eventToStream(limit, this.offset);
      },
    );
    rewinder.on(PlaybackRewinderEvent.Rewinding, (step) => this.notify(PlayerEvent.Rewinding, step));
    rewinder.on(PlaybackRewinderEvent.PositionChanged, (step) => this.onRewindingPositionChanged(step));
    rewinder.on(PlaybackRewinderEvent.Stopped, () => {
      this.hasRewound = true;
      this.notify(PlayerEvent.RewindStopped);
      // Rewinding allowed more inside an advertisement than playing does.
      if (this.findAd(this.playbackParameters.position).ad) void this.onPlaybackLimitationsChanged();
    });
    return rewinder;
  }

  private sendRewinderStep(change: ParameterChange): Promise<StreamAnswer> {
    this.isConvertingRewinderStep = true;
    const record = this.convertParameters(change);
    this.isConvertingRewinderStep = false;
    return this.setPlayerModuleParameters(record);
  }

  private isRewindingBackwards(): boolean {
    return this.getRewindDirection() === RewindDirection.FastBackwards;
  }

  protected toEvent(position: number): EventPosition {
    return streamToEvent(streamPosition(position || 0), this.offset);
  }

  /** The timeline of the advertisements counts like the stream. */
  private startOf({ timeOffset }: Ad | AdBreak): EventPosition {
    return this.toEvent(timeOffset);
  }

  private findAd(position: EventPosition): { ad?: Ad; adBreak?: AdBreak } {
    const adBreak = this.ads?.findAdBreakInPosition(position);
    return { adBreak, ad: this.ads?.findAdInPosition(position, adBreak) };
  }

  private findSeekTarget(position: number): EventPosition {
    // The rewinder counts the advertisements in, and stops at them by itself.
    if (this.isConvertingRewinderStep) return eventPosition(position);
    const target = contentToEvent(contentPosition(position), this.ads);
    const limit = target >= this.playbackParameters.position ? this.maxForwardSkipOffset(target) : undefined;
    if (limit === undefined || limit === target) return target;
    Log.info(
      TAG,
      `convertParameters: requested position: ${target}, skipping to position at the start of Ad: ${limit}`,
    );
    return limit;
  }

  private limitSkip(skip: number): number {
    const position = this.playbackParameters.position + this.unreportedSkip;
    const limit = skip > 0 ? this.maxForwardSkipOffset(position + skip) : undefined;
    if (limit === undefined) return skip;
    const allowed = Math.max(0, limit - position);
    Log.info(TAG, 'convertParameters: requested skip:', skip, allowed);
    return allowed;
  }

  private mapPositionParameters(): Partial<PlaybackParameters> {
    const { ads } = this;
    if (!ads || !this.adReportingRequired) {
      return { duration: getMediaDuration(this.currentMedia, this.contentType) / SECOND_MS };
    }
    const stored = this.playbackParameters;
    const { ad } = this.findAd(stored.position);
    if (ad) {
      const { duration } = ad;
      const position = Math.max(0, Math.floor(stored.position - this.startOf(ad)));
      return { ad, adSessionId: this.adSession?.id, beginPosition: 0, endPosition: duration, position, duration };
    }
    const beginPosition = eventToContent(stored.beginPosition, ads);
    // A window that begins in an earlier programme does not make this one longer.
    const endPosition = eventToContent(eventPosition(stored.endPosition - Math.max(0, stored.beginPosition)), ads);
    const position = eventToContent(stored.position, ads);
    return { beginPosition, endPosition, position, duration: endPosition - beginPosition };
  }

  private announcePosition(previous: EventPosition, ad?: Ad, adBreak?: AdBreak): void {
    const before = this.findAd(previous);
    if (!previous || before.ad !== ad || before.adBreak !== adBreak) {
      Log.info(TAG, 'Progressing into/from ads, sending PlaybackLimitationsChanged');
      void this.onPlaybackLimitationsChanged();
    }
    const { beginPosition, endPosition, position = 0, ad: shownAd } = this.getPlaybackParameters();
    const { bufferedPosition } = this;
    this.notify(PlayerEvent.PositionChanged, { beginPosition, endPosition, position, bufferedPosition, ad: shownAd });
  }
}
