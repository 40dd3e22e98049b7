import { RequestHeadersKeys } from '../../backoffice/core/http/httpVocabulary';
import { UserAgent } from '../../backoffice/core/http/UserAgent';
import type { PlaybackAsset, PlaybackSession } from '../../backoffice/core/PlaybackSession';
import { PlaybackSessionEvent, SessionTerminationReason } from '../../backoffice/core/playbackSessionEvents';
import { CancelResponse, makeCancelable } from '../../core/cancellation';
import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { Errors } from '../../core/readyErrors';
import type { MediaObject } from '../../model/media/MediaObject';
import { PlaybackStopReason } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';
import type { StreamAnswer } from '../../platform/nativePlayer';
import { NO_STREAM } from '../../platform/nativePlayer';
import { PlayerError } from '../PlayerError';
import type { SessionLease } from '../PlayerSessions';
import { sessionOf } from '../PlayerSessions';
import type { PlayerRecord, StartParameters, StartPlaybackRequest } from '../playbackRecords';
import type { PlaybackStopRequest } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import { TAG } from './ControllerCore';
import { Delivery } from './Delivery';
import { DescriptionLayer } from './DescriptionLayer';
import { NetworkConnectionStateListener } from './NetworkConnectionStateListener';
import { mapNativeError, noConnectionError } from './nativeFailures';

export interface UrlReport {
  readonly url: string;
}

const TUNER_ACCESS_ERRORS = [
  MWErrorType.NativePlayerDrmDvbUnsupported,
  MWErrorType.NativePlayerDrmDvbCasInternalError,
  MWErrorType.NativePlayerDrmDvbKeyError,
];

interface Run {
  readonly media: MediaObject;
  readonly playable: Playable;
  readonly playbackParameters: StartParameters;
  readonly isFallback: boolean;
}

/**
 * Turns one media item into running playback, and takes it down again. Each serves a single start. A kind of playback
 * derives from it, and may override the members of its layers too, from the top: `DescriptionLayer`, `OutputLayer`,
 * `PositionLayer` and `ControllerCore`.
 */
export abstract class PlaybackController extends DescriptionLayer {
  private readonly network = new NetworkConnectionStateListener();
  private lease: SessionLease | undefined;
  private cancelStep: (() => void) | undefined;
  private stopping: Promise<StreamAnswer> | undefined;

  /** A restart needs no new start, unless a failed session has ended the stream. */
  get allowInternalRestart(): boolean {
    return !this.stopRequest;
  }

  /** Whatever a failed or cancelled start has opened is closed by the `stop` that must follow it. */
  async initialize(viewId: number, media: MediaObject | undefined, parameters: StartParameters): Promise<StreamAnswer> {
    this.prepare(viewId, media, parameters);
    if (!media) throw Errors.PlayerSourceMissing;
    const playable = await this.stage(() => this.loadEntitlement(media, parameters));
    this.notify(PlayerEvent.Initialize, { position: parameters.position });
    if (!playable) throw new MWError(MWErrorType.PlaybackSourceNotPlayable, 'No playable');
    this.playable = playable;
    return this.run({ media, playable, playbackParameters: parameters, isFallback: false });
  }

  /** A second call joins the first. */
  stop(request: PlaybackStopRequest): Promise<StreamAnswer> {
    if (this.stopRequest) return this.stopping ?? Promise.resolve({ streamId: NO_STREAM });
    this.stopRequest = request;
    this.cancelStep?.();
    void this.playbackRewinder.stopImmediately();
    this.network.uninitialize();
    this.stopping = this.onStop(request, { playerType: this.playerType, stop: true });
    return this.stopping;
  }

  restartInternally(): Promise<StreamAnswer> {
    return this.changeParameters({ position: 0, playRate: 1 });
  }

  /** The moment of the broadcast at which the viewer tuned in, where the kind of playback keeps it. */
  getPlaybackStartTime(): Date | undefined {
    return undefined;
  }

  requiresNetworkConnection(): boolean {
    return true;
  }

  onReady(report: UrlReport): void {
    this.notify(PlayerEvent.Ready, report);
  }

  onStopped({ url }: UrlReport): void {
    this.notify(PlayerEvent.Stopped, { url, media: this.currentMedia, reason: this.stopRequest?.reason });
  }

  onBeginOfContent({ url }: UrlReport): void {
    this.notify(PlayerEvent.BeginOfContent, { url, media: this.currentMedia });
  }

  onEndOfContent({ url }: UrlReport): void {
    this.notify(PlayerEvent.EndOfContent, { url, media: this.currentMedia });
  }

  /** The playback is not stopped: the screen decides on that. */
  async onError({ error, message, extra }: { error: number; message?: string; extra?: unknown }): Promise<void> {
    Log.error(TAG, 'onError:', error, message, extra);
    this.notifyError(await this.blameNetworkIfOffline(mapNativeError(error, message, extra)));
  }

  /** Without a network a stream fails in many ways, and none of them is the cause. */
  async blameNetworkIfOffline(error: MWError): Promise<MWError> {
    if (error.type === MWErrorType.NetworkNoConnection) return error;
    return (await this.network.isConnected()) ? error : noConnectionError(error);
  }

  /** The first step of `initialize`, for a kind that waits before the rest or does without it. It may be repeated. */
  protected prepare(viewId: number, media: MediaObject | undefined, { mute, volume }: StartParameters): void {
    if (this.viewId || this.stopRequest) return;
    this.viewId = viewId;
    Object.assign(this.playbackParameters, { audioMuted: mute ?? false, volume: volume ?? 1 });
    this.network.initialize();
    this.setCurrentMedia(media);
  }

  protected async loadEntitlement(media: MediaObject, _parameters: StartParameters): Promise<Playable | undefined> {
    return media.getPlayable();
  }

  /** The address that goes to the delivery network. A kind adds the viewer's region here. */
  protected getStreamUrl(asset: PlaybackAsset): string {
    return asset.url;
  }

  protected async startPlayback(request: StartPlaybackRequest): Promise<StreamAnswer> {
    Log.info(TAG, 'startPlayback');
    this.url = request.url;
    const { licenceRecord, advertisementHeaders } = this.delivery ?? {};
    if (licenceRecord) Log.info(TAG, 'Setting drm session headers.');
    else Log.debug(TAG, 'Drm session is not defined. Proceeding without drm headers.');

    const converted = this.convertParameters(request.playbackParameters);
    const userAgent = UserAgent.value;
    const requestHeaders = userAgent
      ? { ...advertisementHeaders, [RequestHeadersKeys.UserAgent]: userAgent }
      : advertisementHeaders;
    return this.setParameters({
      ...converted,
      ...(licenceRecord && { ...licenceRecord, drmProxyType: mw.configuration.drm.DRMProxyType }),
      ...(this.isDebugViewEnabled && { enableDebugView: true }),
      // The fallback is tried only after a start that fails, so the start must not succeed before its stream has.
      ...(request.playable.hasFallbackPlayback() && { confirmsStart: true }),
      url: request.url,
      audioLanguage: mw.customer.currentProfile?.audioLanguage,
      requestHeaders,
      youbora: this.getYouboraParameters(),
      playingContentMetadata: this.getPlayingContentMetadata(),
    });
  }

  protected async onStop(request: PlaybackStopRequest, record: PlayerRecord): Promise<StreamAnswer> {
    Log.info(TAG, 'onStop');
    this.url = '';
    this.notify(PlayerEvent.StopRequested, request);
    try {
      return this.stream ? await this.setParameters(record) : { streamId: NO_STREAM };
    } finally {
      await this.stopSessions(request.reason);
    }
  }

  protected async onSessionError(error?: MWError): Promise<void> {
    Log.error(TAG, 'onSessionError:', error);
    if (isErrorOfType(error, MWErrorType.PlaybackEntitlementIssue, MWErrorType.PlaybackSessionExpired)) {
      await this.stopForSessionError({ reason: PlaybackStopReason.Error, error }).catch((failure: unknown) =>
        Log.warn(TAG, 'Error stopping playback', failure),
      );
    }
    this.notifyError(error ?? new MWError(MWErrorType.UnknownError));
  }

  protected stopForSessionError(request: PlaybackStopRequest): Promise<unknown> {
    return this.stop(request);
  }

  /** A step of the start: it doesn't begin after the stop, and isn't waited for beyond it. */
  protected async stage<Result>(work: () => Promise<Result>): Promise<Result> {
    if (this.stopRequest) throw new CancelResponse();
    const step = makeCancelable(work());
    this.cancelStep = step.cancel;
    const result = await step;
    if (this.stopRequest) throw new CancelResponse();
    return result;
  }

  protected async renewDrmSession(): Promise<void> {
    const { delivery, playable, session, currentMedia: media } = this;
    if (!delivery || !playable || !session || !media) {
      Log.error(TAG, 'renewDrmSession error: not enough data');
      return;
    }
    const record = await delivery.licence.renew({ media, playable, session });
    if (!record) return;
    await this.setParameters({ ...this.convertParameters({}), ...record }).catch((error: unknown) =>
      Log.error(TAG, 'renewDrmSession: setParameters failed:', error),
    );
    Log.info(TAG, 'renewDrmSession: drm session renewed');
  }

  /** It is known now where the advertisements lie. */
  protected onAdSessionInitialized(): void {
    void this.onPlaybackLimitationsChanged();
  }

  /** The stream plays on as if it had no advertisements. */
  protected onAdSessionInitializeFailed(): void {}

  private async run(run: Run): Promise<StreamAnswer> {
    const { media, playable, playbackParameters, isFallback } = run;
    Log.debug(TAG, 'cancelableInitialize', media.id, playbackParameters, isFallback, this.viewId);
    const lease = this.openPlaybackSession(run);
    const offer = await this.stage(() => lease.offer);
    // All that follows needs only the address and the ticket, so it runs while the back office counts the stream.
    if (offer) this.holdOutput();
    const offered = offer ? sessionOf(offer) : await this.stage(() => lease.session);
    this.session = offered;
    const url = await this.openDelivery(run, offered);
    const answer = await this.startInCurrentView({ url, playable, playbackParameters }).catch((failure: unknown) =>
      this.rethrowUnlessFallbackHelps(failure, run),
    );
    if (!answer) {
      Log.warn(TAG, 'Start playback failed, creating fallback session');
      await this.stage(() => this.stopSessions(PlaybackStopReason.Error));
      return this.run({ ...run, isFallback: true });
    }

    const session = await this.stage(() => lease.session);
    this.session = session;
    session.on(PlaybackSessionEvent.SessionError, (error) => void this.onSessionError(error));
    session.on(PlaybackSessionEvent.DRMNeedsRenewal, () => void this.renewDrmSession());
    session.initialize();
    this.initialized = true;
    await this.stage(() => this.releaseOutput());
    if (this.viewId !== this.stream?.viewId) await this.stage(() => this.moveStream());
    void this.initializeAdSessionInfo();
    return answer;
  }

  private openPlaybackSession({ media, playable, isFallback }: Run): SessionLease {
    if (this.stopRequest) throw new CancelResponse();
    if (!this.eventProxy) throw Errors.PlaybackSessionMissing;
    const request = { media, playable, playbackParametersProvider: this.timeline };
    this.lease = this.eventProxy.openSession(request, isFallback);
    return this.lease;
  }

  /** Answers the address to play. */
  private async openDelivery({ media, playable, playbackParameters }: Run, session: PlaybackSession): Promise<string> {
    const { contentLocation, position: startPosition } = playbackParameters;
    const asset = session.getCurrentAsset();
    const delivery = new Delivery(() => void this.renewDrmSession());
    this.delivery = delivery;
    const url = await this.stage(() =>
      delivery.open({
        asset,
        url: this.getStreamUrl(asset),
        media,
        playable,
        session,
        contentType: this.contentType,
        playbackParametersProvider: this.timeline,
        fetchAdvertisementHeaders: async (waitsForGuide) =>
          this.shouldAddAdvertisementHeaders()
            ? this.getAdvertisementHeaders({ contentLocation, startPosition, waitsForGuide })
            : undefined,
      }),
    );
    if (this.adSession) this.notify(PlayerEvent.AdSessionInitialized, this.adSession);
    return url;
  }

  private async initializeAdSessionInfo(): Promise<void> {
    const { adSession } = this;
    if (!adSession) return;
    const isRead = await adSession.info.initialize().then(
      () => true,
      () => false,
    );
    if (adSession !== this.adSession) return;
    if (isRead) this.onAdSessionInitialized();
    else this.onAdSessionInitializeFailed();
    this.notify(isRead ? PlayerEvent.AdSessionInfoInitializeFinished : PlayerEvent.AdSessionInfoInitializeFailed);
  }

  /** Never rejects. The back office hears of the end later: no start waits for that. */
  private async stopSessions(reason: PlaybackStopReason): Promise<void> {
    const isByViewer = reason === PlaybackStopReason.UserAction;
    this.lease?.release(isByViewer ? SessionTerminationReason.UserAction : SessionTerminationReason.Other);
    const { delivery } = this;
    this.lease = this.session = this.delivery = undefined;
    const closing = delivery?.close();
    if (delivery?.adSession) this.notify(PlayerEvent.AdSessionTerminated);
    await closing;
  }

  private notifyError(error: MWError): void {
    this.notify(PlayerEvent.Error, PlayerError.of(error, this.currentMedia));
  }

  private async startInCurrentView(request: StartPlaybackRequest): Promise<StreamAnswer> {
    const { viewId } = this;
    try {
      return await this.stage(() => this.startPlayback(request));
    } catch (error) {
      if (!isErrorOfType(error, MWErrorType.NativePlayerPlayerNotFound) || viewId === this.viewId) throw error;
      Log.info(
        TAG,
        `View id changed while starting playback from ${viewId} to ${this.viewId}. Retrying in new view id.`,
      );
      return this.startInCurrentView(request);
    }
  }

  private async rethrowUnlessFallbackHelps(failure: unknown, { playable, isFallback }: Run): Promise<undefined> {
    if (!(failure instanceof MWError)) throw failure;
    const error = await this.stage(() => this.blameNetworkIfOffline(failure));
    if (error !== failure) throw error;
    if (TUNER_ACCESS_ERRORS.includes(error.type)) throw mapNativeError(error.type, error.message, error.extra);
    if (isFallback) throw error;
    if (playable.hasFallbackPlayback()) return undefined;
    throw error.type === MWErrorType.NativePlayerNoDVBSignal ? Errors.NativePlayerNoSignal : error;
  }
}
