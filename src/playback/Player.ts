import type { PlaybackLimitations } from '../backoffice/core/PlaybackSession';
import { CancelResponse, isCancelResponse } from '../core/cancellation';
import { EventEmitter } from '../core/EventEmitter';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import type { ChannelObject } from '../model/media/ChannelObject';
import type { MediaObject } from '../model/media/MediaObject';
import { PlaybackStopReason } from '../model/media/mediaTypes';
import type { NativePlaybackEvent, ParametersReport, PlayerType } from '../platform/nativePlayer';
import { NO_STREAM, NO_VIEW } from '../platform/nativePlayer';
import { createController } from './createController';
import { DefaultPlayerLogLevel } from './DefaultPlayerLogLevel';
import { blameNetworkIfOffline } from './nativeFailures';
import type { ControllerOwner, PlaybackController, StartParameters } from './PlaybackController';
import { PlayerError } from './PlayerError';
import { PlayerSessions } from './PlayerSessions';
import { PlayerTasks } from './PlayerTasks';
import { Preloader } from './Preloader';
import type { PlaybackStopRequest, PlayerEvents, PlayerLogLevel } from './playerEvents';
import { PlayerEvent } from './playerEvents';
import { routeNativeEvent } from './routeNativeEvent';
import { validateMedia } from './validateMedia';

const TAG = 'Player';

export interface StartOptions extends StartParameters {
  readonly allowPictureInPicture?: boolean;
}

/** A stop that is under way and saves a bookmark. */
export interface BookmarkedStopRequest {
  readonly promise: Promise<void>;
  readonly mediaId: string;
  /** In seconds. */
  readonly position: number;
}

interface StartRequest {
  readonly media: MediaObject;
  readonly parameters: StartParameters;
  readonly viewId: number;
  readonly allowPictureInPicture: boolean;
  isCanceled: boolean;
}

/** What the screens play through. It outlives its playbacks, each of which has a controller of its own. */
export class Player extends EventEmitter<PlayerEvents> {
  private readonly tasks = new PlayerTasks();
  private readonly sessions = new PlayerSessions();
  private readonly preloader: Preloader;
  private controller: PlaybackController | undefined;
  private logLevel = DefaultPlayerLogLevel;
  private viewId = NO_VIEW;
  private streamId = NO_STREAM;
  private allowPictureInPicture = false;
  /** A stream may report before its start has been answered with its id. */
  private earlyEvents: NativePlaybackEvent[] = [];

  constructor(readonly playerType: PlayerType) {
    super();
    this.preloader = new Preloader(playerType);
  }

  /**
   * Resolves when the stream is under way; `Ready` tells of its first picture. A failure is also emitted as `Error`.
   * When a newer start or a stop comes first, it rejects with a cancel response or with `OperationCanceled`.
   */
  async start(viewId: number, media: MediaObject, options: StartOptions = {}): Promise<void> {
    if (viewId === NO_VIEW) throw new MWError(MWErrorType.InvalidParameter, 'ViewId cannot be empty or 0');
    const { allowPictureInPicture = false, ...parameters } = options;
    const request: StartRequest = { viewId, media, parameters, allowPictureInPicture, isCanceled: false };
    return this.tasks.add({
      type: 'start',
      viewId,
      run: () => this.runStart(request),
      cancel: () => {
        request.isCanceled = true;
        this.controller?.cancelInitialize();
      },
    });
  }

  /** With a view id, it stops only what belongs to that view. The session ends after it has resolved. */
  async stop(reason = PlaybackStopReason.UserAction, viewId?: number): Promise<void> {
    if (viewId !== undefined && this.willInterruptPlaybackOnOtherView(viewId)) return;
    this.preloader.drop();
    return this.tasks.add({ type: 'stop', run: () => this.stopIndefinitely({ reason }) });
  }

  /** Makes the start of this channel faster, should it be the next. It replaces the one that was named before. */
  preload(channel: ChannelObject | undefined): void {
    if (channel?.isSubscribed && channel.isAvailableByPolicy && !channel.isPPV) this.preloader.prepare(channel);
    else this.preloader.drop();
  }

  async switchPlayerView(viewId: number): Promise<void> {
    if (!this.controller && this.tasks.running?.type !== 'start') {
      throw new MWError(MWErrorType.PlayerNotStarted, 'Player needs to be started before calling switchPlayerView');
    }
    this.viewId = viewId;
    try {
      await this.controller?.switchPlayerView(viewId);
    } finally {
      this.notify(PlayerEvent.PlayerViewSwitched, viewId);
    }
  }

  willInterruptPlaybackOnOtherView(viewId: number): boolean {
    const task = this.tasks.newest;
    if (task) return task.type === 'start' && task.viewId !== viewId;
    return this.viewId !== NO_VIEW && this.viewId !== viewId;
  }

  getCurrentMedia(): MediaObject | undefined {
    return this.controller?.media;
  }

  get playbackStartTime(): Date | undefined {
    return this.controller?.getPlaybackStartTime();
  }

  getParameters(): ParametersReport {
    return this.controller?.getPlaybackParameters() ?? {};
  }

  getPlaybackLimitations(): PlaybackLimitations {
    return this.controller?.getPlaybackLimitations() ?? {};
  }

  isPictureInPictureAllowed(): boolean {
    return this.allowPictureInPicture;
  }

  /** Stops what the catalogue no longer offers, and tells the listeners why. */
  async validatePlayingMedia(): Promise<void> {
    await validateMedia(this).catch((error: unknown) => Log.error(TAG, 'Failed to verify media - got error', error));
  }

  getLogLevel(): PlayerLogLevel {
    return this.logLevel;
  }

  setLogLevel(level: PlayerLogLevel): void {
    this.logLevel = level;
    this.notify(PlayerEvent.LogLevelChanged, { level });
  }

  /** Nothing: only live channels are played, and they have no bookmark. */
  getBookmarkedPlayerRunningStopRequest(): BookmarkedStopRequest | undefined {
    return undefined;
  }

  waitForSessionsToEnd(): Promise<void> {
    return this.sessions.waitForEndings();
  }

  handleEvent(event: NativePlaybackEvent): void {
    if (!this.controller) return;
    if (this.streamId === NO_STREAM) this.earlyEvents.push(event);
    else if (event.streamId === this.streamId) routeNativeEvent(event, this.controller);
    else Log.debug(TAG, 'Caught event for unowned stream ID:', event.streamId);
  }

  private async runStart(request: StartRequest): Promise<void> {
    const { media, parameters } = request;
    this.viewId = request.viewId;
    await this.stopTemporarily({ reason: PlaybackStopReason.UserAction });
    if (request.isCanceled) throw new CancelResponse();
    try {
      this.controller = createController(this.asOwner(), media);
      this.streamId = (await this.controller.initialize(this.viewId, parameters)).streamId;
    } catch (error) {
      await this.onStartFailed(request, error);
      throw error;
    }
    this.allowPictureInPicture = request.allowPictureInPicture;
    for (const event of this.earlyEvents.splice(0)) this.handleEvent(event);
  }

  private async onStartFailed(request: StartRequest, error: unknown): Promise<void> {
    if (isCancelResponse(error)) return this.stopIndefinitely({ reason: PlaybackStopReason.UserAction });
    Log.warn(TAG, 'Teardown all sessions on failure', error);
    await this.stopIndefinitely({ reason: PlaybackStopReason.Error, error });
    const cause = await blameNetworkIfOffline(MWError.fromUnknown(error));
    if (!request.isCanceled) this.notify(PlayerEvent.Error, PlayerError.of(cause, request.media));
  }

  private async stopTemporarily(request: PlaybackStopRequest): Promise<void> {
    const { controller } = this;
    await controller?.stop(request).catch((error: unknown) => Log.warn(TAG, 'Error stopping playback', error));
    controller?.disconnect();
    this.controller = undefined;
    this.streamId = NO_STREAM;
    this.earlyEvents = [];
  }

  private async stopIndefinitely(request: PlaybackStopRequest): Promise<void> {
    this.viewId = NO_VIEW;
    await this.stopTemporarily(request);
    this.notify(PlayerEvent.PlayerViewSwitched, NO_VIEW);
  }

  private asOwner(): ControllerOwner {
    return {
      playerType: this.playerType,
      notify: (name, ...values) => this.notify(name, ...values),
      openSession: (request) => this.sessions.open(request, this.preloader.take(request.media)),
    };
  }
}
