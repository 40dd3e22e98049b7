import { RequestHeadersKeys } from '../../backoffice/core/http/httpVocabulary';
import { UserAgent } from '../../backoffice/core/http/UserAgent';
import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { PlaybackSessionEvent } from '../../backoffice/core/playbackSessionEvents';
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
import { sessionOf } from '../PlayerSessions';
import type { PlayerRecord, StartParameters, StartPlaybackRequest } from '../playbackRecords';
import type { PlaybackStopRequest } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import { TAG } from './ControllerCore';
import { mapNativeError } from './nativeFailures';
import { ReportLayer } from './ReportLayer';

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
 * derives from it, and may override the members of its layers too, from the top: `ReportLayer`, `SessionLayer`,
 * `DescriptionLayer`, `OutputLayer`, `PositionLayer` and `ControllerCore`.
 */
export abstract class PlaybackController extends ReportLayer {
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
    this.cancelInitialize();
    void this.playbackRewinder.stopImmediately();
    this.networkConnectionStateListener.uninitialize();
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

  /** The first step of `initialize`, for a kind that waits before the rest or does without it. It may be repeated. */
  protected prepare(viewId: number, media: MediaObject | undefined, { mute, volume }: StartParameters): void {
    if (this.viewId || this.stopRequest) return;
    this.viewId = viewId;
    Object.assign(this.playbackParameters, { audioMuted: mute ?? false, volume: volume ?? 1 });
    this.networkConnectionStateListener.initialize();
    this.setCurrentMedia(media);
  }

  protected async loadEntitlement(media: MediaObject, _parameters: StartParameters): Promise<Playable | undefined> {
    return media.getPlayable();
  }

  /** The address that goes to the delivery network. A kind adds the viewer's region here. */
  protected getStreamUrl(asset: PlaybackAsset): string {
    return asset.url;
  }

  /** Not waited for. */
  protected beforeStart(_request: StartPlaybackRequest): void {}

  protected async startPlayback(request: StartPlaybackRequest): Promise<StreamAnswer> {
    Log.info(TAG, 'startPlayback');
    this.beforeStart(request);
    this.url = request.url;
    if (this.drmSession) Log.info(TAG, 'Setting drm session headers.');
    else Log.debug(TAG, 'Drm session is not defined. Proceeding without drm headers.');

    const converted = this.convertParameters(request.playbackParameters);
    const userAgent = UserAgent.value;
    const requestHeaders = userAgent
      ? { ...this.advertisementHeaders, [RequestHeadersKeys.UserAgent]: userAgent }
      : this.advertisementHeaders;
    return this.setParameters({
      ...converted,
      ...this.getStartOutput(converted),
      ...(this.drmSession && { ...this.drmSession, drmProxyType: mw.configuration.drm.DRMProxyType }),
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

  private async run(run: Run): Promise<StreamAnswer> {
    const { media, playable, playbackParameters, isFallback } = run;
    Log.debug(TAG, 'cancelableInitialize', media.id, playbackParameters, isFallback, this.viewId);
    const lease = this.openPlaybackSession(media, playable, isFallback);
    const offer = await this.stage(() => lease.offer);
    // All that follows needs only the address and the ticket, so it runs while the back office counts the stream.
    if (offer) this.holdOutput();
    const offered = offer ? sessionOf(offer) : await this.stage(() => lease.session);
    this.session = offered;
    const asset = offered.getCurrentAsset();
    const url = await this.openDelivery(asset, this.getStreamUrl(asset), { ...run, session: offered });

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
