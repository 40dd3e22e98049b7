/*
 * Passes reads and commands on to the current PlaybackController and its parts, such as position,
 * tracks and output, and gives reads a fallback while there is no controller. Volume and mute take
 * a second path: VolumeController stores them in any state, and the output receives them at once
 * only when the playback is initialized. The fields controller, awaitedMedia and playbackState are
 * read here but not assigned after construction, so a subclass has to set them, and keep them in
 * step, because several getters combine them.
 */
import { EventEmitter } from '../core/EventEmitter';
import { Log } from '../core/log';
import type { MediaObject } from '../model/media/MediaObject';
import { ContentType } from '../model/media/mediaTypes';
import type { BufferedRange, PlayerType, Thumbnail, Track, TrackList } from '../platform/nativePlayer';
import { NO_TRACKS, NO_VIEW } from '../platform/nativePlayer';
import { getContentType } from './contentTypes';
import type { PlaybackController } from './controller/PlaybackController';
import { DefaultPlayerLogLevel } from './DefaultPlayerLogLevel';
import type { ParameterChange, PlaybackLimitations, PlaybackParameters } from './playbackRecords';
import type { PlayerEvents, PlayerLogLevel } from './playerEvents';
import { PlayerEvent, PlayerState } from './playerEvents';
import { RememberedItem } from './RememberedItem';
import type { RewindDirection } from './rewinder/rewinderTypes';
import { VolumeController } from './VolumeController';

const TAG = 'Player';

/**
 * Lacks volume and mute, which getParameters adds at the time of the call.
 */
const IDLE_PARAMETERS = { beginPosition: 0, endPosition: 0, duration: 0, position: 0 };

/** The half of `Player` that acts on the running playback. While there is none, a change does nothing and succeeds. */
export abstract class PlayerControls extends EventEmitter<PlayerEvents> {
  protected controller: PlaybackController | undefined;
  /** That of the start that runs or waits, until its controller has it. */
  protected awaitedMedia: MediaObject | undefined;
  /**
   * Decides, through runningController, whether volume and mute changes reach the output.
   */
  protected playbackState = PlayerState.Invalid;
  protected readonly volumeController = new VolumeController();
  private readonly debugViewItem = new RememberedItem('playbackDebugViewTag');
  private logLevel = DefaultPlayerLogLevel;

  constructor(readonly playerType: PlayerType) {
    super();
  }

  /**
   * The controller's media wins; the awaited one fills in when there is no controller or it has no
   * media yet.
   */
  getCurrentMedia(): MediaObject | undefined {
    return this.controller?.currentMedia ?? this.awaitedMedia;
  }

  get contentType(): ContentType {
    return this.controller?.contentType ?? getContentType(this.awaitedMedia) ?? ContentType.UNKNOWN;
  }

  get playbackStartTime(): Date | undefined {
    return this.controller?.playbackStartTime;
  }

  getPlayerViewId(): number {
    return this.controller?.viewId ?? NO_VIEW;
  }

  getPlaybackSessionId(): string | undefined {
    return this.controller?.session?.id;
  }

  /**
   * Without a controller the answer is the cautious one: a connection is needed.
   */
  requiresNetworkConnection(): boolean {
    return this.controller?.requiresNetworkConnection() ?? true;
  }

  getParameters(): PlaybackParameters {
    const parameters = this.controller?.getPlaybackParameters();
    // The spread makes a new object for each caller, so the shared constant stays unchanged. It
    // has no playRate, for which PlayerSuspender assumes 1.
    return parameters ?? { ...IDLE_PARAMETERS, volume: this.getVolume(), audioMuted: this.isAudioMuted() };
  }

  /**
   * PlayerSuspender pauses through this with playRate 0 and later passes the earlier rate, so a
   * failure must reach the caller as a rejection.
   */
  async changeParameters(change: ParameterChange): Promise<void> {
    Log.info(TAG, 'Changing parameters of', this.playerType, change);
    await this.controller?.changeParameters(change);
  }

  getPlaybackLimitations(): PlaybackLimitations {
    return this.controller?.getPlaybackLimitations() ?? {};
  }

  getBookmarkPosition(): number {
    return this.controller?.getBookmarkPosition() ?? 0;
  }

  getPostrollAdPosition(): number | undefined {
    return this.controller?.timeline.findPostroll();
  }

  maxForwardSkipOffset(position: number): number | undefined {
    return this.controller?.timeline.findLimit(position);
  }

  async getBufferedRanges(): Promise<readonly BufferedRange[]> {
    return this.controller?.position.getBufferedRanges() ?? [];
  }

  async updateThumbnail(position: number): Promise<Thumbnail | undefined> {
    return this.controller?.position.updateThumbnail(position);
  }

  async startRewind(direction: RewindDirection): Promise<void> {
    await this.controller?.position.startRewind(direction);
  }

  isRewinding(): boolean {
    return this.controller?.isRewinding() ?? false;
  }

  getRewindDirection(): RewindDirection | undefined {
    return this.controller?.position.rewinder.getRewindDirection();
  }

  async startNativeSeekGesture(): Promise<void> {
    await this.controller?.position.startNativeSeekGesture();
  }

  async endNativeSeekGesture(): Promise<void> {
    await this.controller?.position.endNativeSeekGesture();
  }

  async cancelNativeSeekGesture(): Promise<void> {
    await this.controller?.position.cancelNativeSeekGesture();
  }

  /**
   * Without a controller, callers share the one NO_TRACKS object and must not modify it.
   */
  getAudioLanguages(): TrackList {
    return this.controller?.tracks.audioLanguages ?? NO_TRACKS;
  }

  getSubtitleLanguages(): TrackList {
    return this.controller?.tracks.subtitleLanguages ?? NO_TRACKS;
  }

  async setCurrentAudioLanguageTrack(track: Track): Promise<void> {
    Log.info(TAG, 'setCurrentAudioLanguageTrack', this.playerType, track);
    await this.controller?.tracks.setAudioTrack(track);
  }

  async setCurrentSubtitleTrack(track: Track): Promise<void> {
    Log.info(TAG, 'setCurrentSubtitleTrack', this.playerType, track);
    await this.controller?.tracks.setSubtitleTrack(track);
  }

  get isPCBlocked(): boolean {
    return this.controller?.output.isBlocked ?? false;
  }

  /** To be called when the locks of parental control have changed. */
  judgeAgain(): void {
    this.controller?.judgeAgain();
  }

  /**
   * Reads the stored volume even during playback, unlike isAudioMuted, which asks the output
   * first.
   */
  getVolume(): number {
    return this.volumeController.getVolume();
  }

  async setVolume(wanted: number): Promise<void> {
    Log.info(TAG, 'Setting volume to', wanted);
    // Limits the value to the range 0 to 1 before it is stored or applied: 1.5 becomes 1 and -0.2
    // becomes 0.
    const volume = Math.min(1, Math.max(0, wanted));
    // Both calls begin together, and a failure of either one rejects the whole. Without a running
    // controller the second entry is undefined, which Promise.all accepts.
    await Promise.all([this.volumeController.setVolume(volume), this.runningController?.output.setVolume(volume)]);
  }

  /**
   * The output may be muted while the stored setting is not, as during a suspension, so a running
   * playback has the first word. PlayerSuspender reads this before it mutes, to know what to
   * restore.
   */
  isAudioMuted(): boolean {
    return this.runningController?.output.isMuted ?? this.volumeController.isAudioMuted();
  }

  async setAudioMuted(isMuted: boolean): Promise<void> {
    await Promise.all([this.volumeController.setAudioMuted(isMuted), this.runningController?.output.setMuted(isMuted)]);
  }

  async isDebugViewEnabled(): Promise<boolean> {
    // A value that is missing or is anything but true counts as disabled.
    return (await this.debugViewItem.get()) === true;
  }

  async setDebugViewEnabled(isEnabled: boolean): Promise<void> {
    // Compares with the remembered value, so repeating the same setting neither saves nor touches
    // the output.
    if (isEnabled === (await this.isDebugViewEnabled())) return;
    // Not awaited: the view changes without waiting for storage, and a failed save is logged
    // instead of rejecting.
    this.debugViewItem
      .save(isEnabled)
      .catch((error: unknown) => Log.error(TAG, 'Could not save the debug view', error));
    // Uses the controller in any state, so the change also goes to a playback that is still
    // starting.
    await this.controller?.output.setDebugViewShown(isEnabled);
  }

  getLogLevel(): PlayerLogLevel {
    return this.logLevel;
  }

  setLogLevel(level: PlayerLogLevel): void {
    // Set before the notification, so a listener that calls getLogLevel gets the new level.
    // Listeners are told even when the level is the same as before.
    this.logLevel = level;
    this.controller?.setLogLevel(level);
    this.notify(PlayerEvent.LogLevelChanged, { level });
  }

  /** One that is still starting takes up volume and mute at the end of its start. */
  protected get runningController(): PlaybackController | undefined {
    // Stopping also gives undefined, even if a controller is still there. For example,
    // setVolume(0.3) during Starting is stored as 0.3 and skips the output.
    return this.playbackState === PlayerState.Initialized ? this.controller : undefined;
  }
}
