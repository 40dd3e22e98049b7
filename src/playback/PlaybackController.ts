import type { PlaybackAsset, PlaybackLimitations, PlaybackSession } from '../backoffice/core/PlaybackSession';
import type { PlaybackRequest } from '../backoffice/core/PlaybackSessionManager';
import { PlaybackSessionEvent, SessionTerminationReason } from '../backoffice/core/playbackSessionEvents';
import { CancelResponse, createDelegatedPromise } from '../core/cancellation';
import type { EventEmitter } from '../core/EventEmitter';
import { isErrorOfType, MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import type { MediaObject } from '../model/media/MediaObject';
import type { ContentType } from '../model/media/mediaTypes';
import { PlaybackStopReason } from '../model/media/mediaTypes';
import type { Playable } from '../model/media/Playable';
import type { NativePlayerParameters, ParametersReport, PlayerType, PositionReport, StreamAnswer } from '../platform/nativePlayer';
import { NO_STREAM, NO_VIEW } from '../platform/nativePlayer';
import { platformServices } from '../platform/platformServices';
import { blameNetworkIfOffline, unwrapFailure } from './nativeFailures';
import { PlayerError } from './PlayerError';
import type { SessionLease } from './PlayerSessions';
import type { PlaybackStopRequest, PlayerEvents } from './playerEvents';
import { PlayerEvent } from './playerEvents';

const TAG = 'PlaybackController';

export type StartParameters = Pick<NativePlayerParameters, 'position' | 'playRate' | 'volume' | 'mute'>;

/** What a controller needs of the player that it works for. */
export interface ControllerOwner extends Pick<EventEmitter<PlayerEvents>, 'notify'> {
  readonly playerType: PlayerType;
  openSession(request: PlaybackRequest): SessionLease;
}

/** Turns one media item into running playback, and takes it down again. Each serves a single start. */
export abstract class PlaybackController<Media extends MediaObject = MediaObject> {
  abstract readonly contentType: ContentType;
  private readonly cancellation = createDelegatedPromise<never>();
  private viewId = NO_VIEW;
  /** Where the native player has the stream; `NO_VIEW` before it was sent one. */
  private nativeViewId = NO_VIEW;
  private url = '';
  private lease: SessionLease | undefined;
  private session: PlaybackSession | undefined;
  private initialized = false;
  private audioMuted = false;
  private pcBlocked = false;
  private parameters: ParametersReport = {};
  private stopReason: PlaybackStopReason | undefined;
  private isConnected = true;

  constructor(
    private readonly owner: ControllerOwner,
    readonly media: Media,
  ) {
    // A cancellation that comes when no stage is running concerns nobody.
    this.cancellation.promise.catch(() => {});
  }

  get isPCBlocked(): boolean {
    return this.pcBlocked;
  }

  /** Whatever a failed or cancelled start has opened is closed by the `stop` that must follow it. */
  async initialize(viewId: number, parameters: StartParameters): Promise<StreamAnswer> {
    this.viewId = viewId;
    this.audioMuted = parameters.mute ?? false;
    this.parameters = { playRate: parameters.playRate ?? 1 };

    const playable = await this.stage(this.loadEntitlement());
    this.notify(PlayerEvent.Initialize, { position: parameters.position });
    if (!playable) throw new MWError(MWErrorType.PlaybackSourceNotPlayable, 'No playable');

    const lease = this.owner.openSession({ media: this.media, playable });
    this.lease = lease;
    const offer = await this.stage(lease.offer);
    const asset = offer?.asset ?? (await this.stage(lease.session)).getCurrentAsset();

    // The stream loads while the back office counts it, and is neither seen nor heard before that has agreed.
    const answer = await this.stage(this.startPlayback(this.getStreamUrl(asset), parameters));
    this.session = await this.stage(lease.session);
    this.session.on(PlaybackSessionEvent.SessionError, (error) => void this.onSessionError(error));
    this.session.initialize();

    this.initialized = true;
    await this.stage(this.sendOutput());
    if (this.viewId !== this.nativeViewId) await this.stage(this.switchPlayerView(this.viewId));
    return answer;
  }

  /** Makes `initialize` reject at once, also while it waits for a server. */
  cancelInitialize(): void {
    this.cancellation.delegate.reject(new CancelResponse());
  }

  async stop(request: PlaybackStopRequest): Promise<void> {
    if (this.stopReason) return;
    this.stopReason = request.reason;
    this.notify(PlayerEvent.StopRequested, request);
    const isByViewer = request.reason === PlaybackStopReason.UserAction;
    this.lease?.release(isByViewer ? SessionTerminationReason.UserAction : SessionTerminationReason.Other);
    if (this.url) await this.setParameters({ stop: true });
  }

  /** From now on nothing reaches the player's listeners. */
  disconnect(): void {
    this.isConnected = false;
  }

  async switchPlayerView(viewId: number): Promise<StreamAnswer> {
    this.viewId = viewId;
    if (!this.initialized) return { streamId: NO_STREAM };
    const oldViewId = this.nativeViewId;
    this.nativeViewId = viewId;
    return platformServices.player.switchPlayerView(oldViewId, viewId, this.owner.playerType).catch(unwrapFailure);
  }

  validateUrl(url: string): boolean {
    return url === this.url;
  }

  notify<Name extends keyof PlayerEvents>(name: Name, ...values: PlayerEvents[Name]): void {
    if (this.isConnected) this.owner.notify(name, ...values);
  }

  positionChanged(report: PositionReport): void {
    this.notify(PlayerEvent.PositionChanged, report);
  }

  parametersChanged(change: ParametersReport): void {
    this.parameters = { ...this.parameters, ...change };
    this.notify(PlayerEvent.ParametersChanged, change);
  }

  getPlaybackParameters(): ParametersReport {
    return this.parameters;
  }

  /** The moment of the broadcast at which the viewer tuned in, where the kind of playback keeps it. */
  getPlaybackStartTime(): Date | undefined {
    return undefined;
  }

  getPlaybackLimitations(): PlaybackLimitations {
    return this.session?.getCurrentAsset().playbackLimitations ?? {};
  }

  onStopped(): void {
    this.notify(PlayerEvent.Stopped, { url: this.url, media: this.media, reason: this.stopReason });
  }

  async onError(error: MWError): Promise<void> {
    Log.error(TAG, 'onError:', error);
    this.notify(PlayerEvent.Error, PlayerError.of(await blameNetworkIfOffline(error), this.media));
  }

  protected async loadEntitlement(): Promise<Playable | undefined> {
    return this.media.getPlayable();
  }

  protected getStreamUrl(asset: PlaybackAsset): string {
    return asset.url;
  }

  /** Before the start has ended it is only recorded: the start applies it. */
  protected async setPCBlocked(isBlocked: boolean): Promise<void> {
    if (isBlocked === this.pcBlocked) return;
    this.pcBlocked = isBlocked;
    this.notify(PlayerEvent.VideoHidden, isBlocked);
    if (this.initialized) await this.sendOutput();
  }

  private stage<Result>(work: Promise<Result>): Promise<Result> {
    return Promise.race([this.cancellation.promise, work]);
  }

  private startPlayback(url: string, parameters: StartParameters): Promise<StreamAnswer> {
    this.url = url;
    this.nativeViewId = this.viewId;
    return this.setParameters({
      playRate: 1,
      ...parameters,
      url,
      contentType: this.contentType,
      maxVideoHeight: mw.configuration.playbackMaxResolution,
      hideVideo: true,
      mute: true,
    });
  }

  /** The only place from which picture and sound are let through. */
  private async sendOutput(): Promise<void> {
    if (this.stopReason) return;
    await this.setParameters({ hideVideo: this.pcBlocked, mute: this.pcBlocked || this.audioMuted });
  }

  private setParameters(change: Omit<NativePlayerParameters, 'playerType'>): Promise<StreamAnswer> {
    const record = { ...change, playerType: this.owner.playerType };
    return platformServices.player.setParameters(this.viewId, record).catch(unwrapFailure);
  }

  private async onSessionError(error: MWError): Promise<void> {
    Log.error(TAG, 'onSessionError:', error);
    if (isErrorOfType(error, MWErrorType.PlaybackEntitlementIssue, MWErrorType.PlaybackSessionExpired)) {
      await this.stop({ reason: PlaybackStopReason.Error, error }).catch((failure: unknown) =>
        Log.warn(TAG, 'Error stopping playback', failure),
      );
    }
    this.notify(PlayerEvent.Error, PlayerError.of(error, this.media));
  }
}
