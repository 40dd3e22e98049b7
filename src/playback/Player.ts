import { CancelResponse, isCancelResponse, makeCancelable } from '../core/cancellation';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import type { ChannelObject } from '../model/media/ChannelObject';
import type { MediaObject } from '../model/media/MediaObject';
import { PlaybackStopReason } from '../model/media/mediaTypes';
import type { NativePlaybackEvent } from '../platform/nativePlayer';
import { NO_STREAM, NO_VIEW } from '../platform/nativePlayer';
import { isOnline } from '../platform/network';
import { platformServices } from '../platform/platformServices';
import { isBookmarkedPlayer } from './contentTypes';
import type { PlaybackController } from './controller/PlaybackController';
import { loadPlaybackEngine } from './loadPlaybackEngine';
import type { PlaybackEngine } from './PlaybackEngine';
import { PlayerControls } from './PlayerControls';
import { PlayerError } from './PlayerError';
import { PlayerSuspender } from './PlayerSuspender';
import type { StartTask } from './PlayerTasks';
import { PlayerTasks } from './PlayerTasks';
import type { StartParameters } from './playbackRecords';
import type { PlaybackStopRequest } from './playerEvents';
import { PlayerEvent, PlayerState } from './playerEvents';

const TAG = 'Player';

/** A stop that is under way and saves a bookmark. */
export interface BookmarkedStopRequest {
  readonly promise: Promise<void>;
  readonly mediaId: string;
  /** In seconds. */
  readonly position: number;
}

type SwitchOptions = Pick<StartParameters, 'allowPictureInPicture' | 'storageTag'>;

interface StartRequest {
  readonly media: MediaObject;
  readonly parameters: StartParameters;
  isCanceled: boolean;
  /** Ends the wait for the step that runs. */
  interrupt?: () => void;
}

/** What the screens play through. It outlives its playbacks, each of which has a controller of its own. */
export class Player extends PlayerControls {
  private readonly tasks = new PlayerTasks(this.playerType);
  private readonly suspender = new PlayerSuspender(this, async (isMuted) =>
    this.runningController?.output.setMuted(isMuted),
  );
  private engine: PlaybackEngine | undefined;
  private viewId = NO_VIEW;
  private streamId = NO_STREAM;
  private pictureInPictureSupported = false;
  private allowPictureInPicture = false;
  private likelyChannels: readonly ChannelObject[] = [];
  /** A stream may report before its start has been answered with its id. */
  private queuedEvents: NativePlaybackEvent[] = [];

  /**
   * Resolves when the stream is under way; `Ready` tells of its first picture. A failure is also emitted as `Error`.
   * When a newer start or a stop comes first, it rejects with a cancel response or with `OperationCanceled`.
   */
  async start(viewId: number, media: MediaObject | undefined, parameters: StartParameters = {}) {
    Log.info(TAG, 'Start called on player:', this.playerType, viewId);
    if (!media) throw new MWError(MWErrorType.PlayerSourceMissing, 'The player has no source');
    if (!viewId) throw new MWError(MWErrorType.InvalidParameter, 'ViewId cannot be empty or 0');
    if (!this.controller) this.awaitedMedia = media;
    const request: StartRequest = { media, parameters, isCanceled: false };
    const task: StartTask = {
      type: 'start',
      viewId,
      run: () => this.runStart(request, task.viewId),
      cancel: () => {
        request.isCanceled = true;
        request.interrupt?.();
      },
    };
    return this.tasks.add(task);
  }

  /** With a view id, it stops only what belongs to that view. The session ends after it has resolved. */
  async stop(reason = PlaybackStopReason.UserAction, viewId?: number): Promise<void> {
    if (viewId !== undefined && this.willInterruptPlaybackOnOtherView(viewId)) return;
    Log.info(TAG, 'Stop called on player:', this.playerType);
    this.preload();
    return this.tasks.add({ type: 'stop', run: () => this.stopIndefinitely({ reason }) });
  }

  async restart(): Promise<void> {
    Log.info(TAG, 'restart');
    const { controller, viewId } = this;
    if (controller?.allowInternalRestart) {
      await controller.restartInternally();
      return;
    }
    const media = controller?.currentMedia;
    if (!viewId || !media) throw new MWError(MWErrorType.InvalidParameter, 'Player should be initialized first');
    await this.start(viewId, media);
  }

  /** Makes the start of these channels faster, the likeliest first. They replace those that were named before. */
  preload(...channels: readonly (ChannelObject | undefined)[]): void {
    this.likelyChannels = [...new Map(channels.map((channel) => [channel?.id, channel])).values()].filter(
      (channel) => channel !== undefined,
    );
    if (this.engine) this.engine.preloader.prepare(this.likelyChannels);
    // A failure is for the start to report.
    else if (this.likelyChannels.length > 0) {
      this.loadEngine().then(({ preloader }) => preloader.prepare(this.likelyChannels), ignore);
    }
  }

  /** With a storage tag, the sound becomes that of the playbacks with this tag. */
  async switchPlayerView(viewId: number, options: SwitchOptions = {}): Promise<void> {
    const { allowPictureInPicture = false, storageTag } = options;
    Log.info(TAG, `switchPlayerView(${viewId}) of player:`, this.playerType);
    if (this.getPlayerState() === PlayerState.Invalid) {
      throw new MWError(MWErrorType.PlayerNotStarted, 'Player needs to be started before calling switchPlayerView');
    }
    this.viewId = viewId;
    const task = this.tasks.newest;
    if (task?.type === 'start') task.viewId = viewId;
    try {
      if (this.controller?.viewId) await this.controller.switchPlayerView(viewId);
      this.allowPictureInPicture = allowPictureInPicture;
      if (storageTag !== undefined) await this.takeUpSound(storageTag);
    } finally {
      // Through the controller, whose events reach the reporters too.
      (this.controller ?? this).notify(PlayerEvent.PlayerViewSwitched, viewId);
    }
  }

  willInterruptPlaybackOnOtherView(viewId: number): boolean {
    const task = this.tasks.newest;
    if (task) return task.type === 'start' && task.viewId !== viewId;
    return this.viewId !== NO_VIEW && this.viewId !== viewId;
  }

  getPlayerState(): PlayerState {
    if (this.controller) return this.playbackState;
    return this.tasks.running?.task.type === 'start' ? PlayerState.Starting : PlayerState.Invalid;
  }

  isPlayerInitialized(): boolean {
    return this.getPlayerState() === PlayerState.Initialized;
  }

  isPlayerActive(): boolean {
    return this.getPlayerState() === PlayerState.Starting || this.isPlayerInitialized();
  }

  /** A stream is on its way that has yet to show where it stands. */
  isAwaitingPicture(): boolean {
    return this.isPlayerActive() && this.getParameters().endPosition === 0;
  }

  isPictureInPictureSupported(): boolean {
    return this.pictureInPictureSupported;
  }

  isPictureInPictureAllowed(): boolean {
    return this.allowPictureInPicture;
  }

  /** Until every requester has resumed, the player is muted, and paused unless it is live. */
  suspend(requester: string): Promise<void> {
    return this.suspender.suspend(requester);
  }

  resume(requester: string): Promise<void> {
    return this.suspender.resume(requester);
  }

  /** Stops what the catalogue no longer offers, and tells the listeners why. */
  async validatePlayingMedia(): Promise<void> {
    this.engine?.validateMedia(this).catch((error) => Log.error(TAG, 'Failed to verify media - got error', error));
  }

  /** Whoever is about to read the bookmark of this media waits for it. */
  getBookmarkedPlayerRunningStopRequest(): BookmarkedStopRequest | undefined {
    const { controller } = this;
    const { running } = this.tasks;
    const media = controller?.currentMedia;
    if (!controller || !media || running?.task.type !== 'stop' || !isBookmarkedPlayer(this.contentType)) return;
    return { promise: running.promise, mediaId: media.id, position: controller.timeline.stored.position };
  }

  async waitForSessionsToEnd(): Promise<void> {
    await this.engine?.sessions.waitForEndings();
  }

  handleEvent(event: NativePlaybackEvent): void {
    const { controller } = this;
    if (!controller) Log.debug(TAG, 'Dropping playback event:', event.eventType);
    else if (this.playbackState === PlayerState.Starting) this.queuedEvents.push(event);
    else if (event.streamId !== this.streamId) Log.debug(TAG, 'Caught event for unowned stream ID:', event.streamId);
    else if (event.eventType === 'pipSupported')
      this.pictureInPictureSupported = event.pipSupported?.supported ?? false;
    else this.engine?.routeNativeEvent(event, controller);
  }

  private async takeUpSound(storageTag: string): Promise<void> {
    await this.volumeController.initialize(this.playerType + storageTag);
    const isMuted = this.suspender.muteStart(() => this.volumeController.isAudioMuted());
    const { runningController } = this;
    await Promise.all([
      runningController?.output.setVolume(this.getVolume()),
      runningController?.output.setMuted(isMuted),
    ]);
  }

  private async loadEngine(): Promise<PlaybackEngine> {
    const { PlaybackEngine } = await loadPlaybackEngine().catch(async (error: unknown) => {
      // Without it there is no controller yet that would blame the network.
      if (isOnline(await platformServices.network.fetch())) throw error;
      throw new MWError(MWErrorType.NetworkNoConnection, String(error));
    });
    this.engine ??= new PlaybackEngine(this.playerType, (name, ...values) => this.notify(name, ...values));
    return this.engine;
  }

  private async runStart(request: StartRequest, viewId: number): Promise<void> {
    const { allowPictureInPicture = false } = request.parameters;
    this.viewId = viewId;
    this.likelyChannels = [];
    // The ticket is on its way while the playback before is taken down.
    this.engine?.preloader.prepareStart(request.media);
    await this.stopTemporarily({ reason: PlaybackStopReason.UserAction });
    this.awaitedMedia = request.media;
    this.allowPictureInPicture = allowPictureInPicture;
    try {
      const controller = await this.attachController(request);
      await this.initializeController(controller, request);
    } catch (error) {
      await this.onStartFailed(request, error);
      throw error;
    }
    Log.info(TAG, 'Started player:', this.playerType);
  }

  private async attachController(request: StartRequest): Promise<PlaybackController> {
    const { mute, storageTag = '' } = request.parameters;
    const engine = this.engine ?? (await unlessCanceled(request, () => this.loadEngine()));
    const [controller, isDebugViewEnabled] = await unlessCanceled(request, () =>
      Promise.all([
        engine.createController(request.media),
        this.isDebugViewEnabled().catch((error) => Log.warn(TAG, 'Could not read the debug view', error)),
        this.volumeController.initialize(this.playerType + storageTag),
      ]),
    );
    // Only now: what was stored would take its place.
    if (mute !== undefined) this.setAudioMuted(mute).catch(logMuteFailure);
    this.controller = controller;
    this.playbackState = PlayerState.Starting;
    controller.connect(engine);
    controller.setLogLevel(this.getLogLevel());
    if (isDebugViewEnabled) await controller.output.setDebugViewShown(true);
    return controller;
  }

  private async initializeController(controller: PlaybackController, request: StartRequest): Promise<void> {
    const isMuted = () => this.suspender.muteStart(() => this.volumeController.isAudioMuted());
    const parameters = { ...request.parameters, volume: this.getVolume(), mute: isMuted() };
    const answer = await unlessCanceled(request, () => controller.initialize(this.viewId, request.media, parameters));
    this.streamId = answer.streamId;
    this.playbackState = PlayerState.Initialized;
    // Either may have been changed during the start. Nothing waits for them, least of all the first picture.
    if (isMuted() !== parameters.mute) controller.output.setMuted(isMuted()).catch(logMuteFailure);
    if (this.getVolume() !== parameters.volume) controller.output.setVolume(this.getVolume()).catch(ignore);
    for (const event of this.queuedEvents.splice(0)) this.handleEvent(event);
    if (this.viewId !== controller.viewId) {
      await controller.switchPlayerView(this.viewId).catch((error) => Log.warn(TAG, 'onPlayerViewReady', error));
    }
  }

  private async onStartFailed(request: StartRequest, error: unknown): Promise<void> {
    // Also what the device was to drop with the start.
    if (!request.isCanceled) this.preload();
    if (isCancelResponse(error)) return this.stopIndefinitely({ reason: PlaybackStopReason.UserAction });
    Log.warn(TAG, 'Teardown all sessions on failure', error);
    const failure = MWError.fromUnknown(error);
    const cause = (await this.controller?.blameNetworkIfOffline(failure)) ?? failure;
    const media = this.getCurrentMedia();
    await this.stopIndefinitely({ reason: PlaybackStopReason.Error, error });
    if (!request.isCanceled) this.notify(PlayerEvent.Error, PlayerError.of(cause, media));
  }

  private async stopTemporarily(request: PlaybackStopRequest): Promise<void> {
    const { controller } = this;
    await controller?.stop(request).then(
      () => Log.info(TAG, 'Stopped player:', this.playerType),
      (error: unknown) => Log.warn(TAG, 'Error stopping playback', error),
    );
    this.volumeController.uninitialize();
    controller?.disconnect();
    this.controller = undefined;
    this.queuedEvents = [];
  }

  private async stopIndefinitely(request: PlaybackStopRequest): Promise<void> {
    this.playbackState = PlayerState.Stopping;
    this.viewId = NO_VIEW;
    await this.stopTemporarily(request);
    // Again, since the view may have been switched meanwhile.
    this.viewId = NO_VIEW;
    this.awaitedMedia = undefined;
    this.notify(PlayerEvent.PlayerViewSwitched, NO_VIEW);
  }
}

/** A newer request gets through whatever the step waits for, be it a server or a screen. */
function unlessCanceled<Result>(request: StartRequest, step: () => Promise<Result>): Promise<Result> {
  if (request.isCanceled) return Promise.reject(new CancelResponse());
  const outcome = makeCancelable(step());
  request.interrupt = outcome.cancel;
  // A listener that the step has called may have stopped the player.
  if (request.isCanceled) outcome.cancel();
  return outcome;
}

function logMuteFailure(error: unknown): void {
  Log.error(TAG, 'Error setting audio muted state:', error);
}

/** For a failure that has been logged, or will come again where it matters. */
function ignore(): void {}
