import type { PlaybackAsset, PlaybackSession } from '../../backoffice/core/PlaybackSession';
import { SessionTerminationReason } from '../../backoffice/core/playbackSessionEvents';
import { CancelResponse, createDelegatedPromise } from '../../core/cancellation';
import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { Errors } from '../../core/readyErrors';
import type { MediaObject } from '../../model/media/MediaObject';
import { PlaybackStopReason } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';
import { AutoRetry } from '../../platform/AutoRetry';
import type { DrmRecord } from '../../platform/nativePlayer';
import { AdSessionManagerFactory } from '../ads/AdSessionManagerFactory';
import { CDNSessionManagerFactory } from '../cdn/CDNSessionManagerFactory';
import type { DRMSessionManager } from '../drm/DRMSessionManager';
import type { SessionLease } from '../PlayerSessions';
import type { StartParameters } from '../playbackRecords';
import { PlayerEvent } from '../playerEvents';
import { TAG } from './ControllerCore';
import { DescriptionLayer } from './DescriptionLayer';
import { openDrmSession } from './drmSession';

interface DeliveryRequest {
  readonly media: MediaObject;
  readonly playable: Playable;
  readonly session: PlaybackSession;
  readonly playbackParameters: StartParameters;
}

/** The layer of `PlaybackController` that opens and closes the sessions: back office, DRM, delivery network and ads. */
export abstract class SessionLayer extends DescriptionLayer {
  protected drmSession: DrmRecord | undefined;
  protected advertisementHeaders: Readonly<Record<string, string>> | undefined;
  private drmSessionManager: DRMSessionManager | undefined;
  private lease: SessionLease | undefined;
  private readonly renewalRetry = new AutoRetry(() => void this.renewDrmSession());
  private readonly cancellation = createDelegatedPromise<void>();
  private isCanceled = false;

  /** Makes `initialize` reject at once, also while it waits for a server. */
  cancelInitialize(): void {
    this.isCanceled = true;
    this.cancellation.delegate.resolve();
  }

  /** A step of the start: it doesn't begin after a cancellation, and isn't waited for beyond one. */
  protected async stage<Result>(work: () => Promise<Result>): Promise<Result> {
    if (this.isCanceled) throw new CancelResponse();
    const canceled = () => Promise.reject(new CancelResponse());
    const result = await Promise.race([work(), this.cancellation.promise.then(canceled)]);
    if (this.isCanceled) throw new CancelResponse();
    return result;
  }

  protected openPlaybackSession(media: MediaObject, playable: Playable, isFallback: boolean): SessionLease {
    if (this.isCanceled) throw new CancelResponse();
    if (!this.eventProxy) throw Errors.PlaybackSessionMissing;
    const playbackParametersProvider = this.getPlaybackParametersProvider();
    this.lease = this.eventProxy.openSession({ media, playable, playbackParametersProvider }, isFallback);
    return this.lease;
  }

  /** Answers the address to play. Licence data, delivery network and headers don't wait for each other. */
  protected async openDelivery(asset: PlaybackAsset, url: string, request: DeliveryRequest): Promise<string> {
    const { media, playable, session, playbackParameters } = request;
    const { contentLocation, position: startPosition } = playbackParameters;
    const isForced = asset.isAdvertisement ?? false;
    const waitsForGuide = isForced || AdSessionManagerFactory.isSessionNeeded(url);
    const [drm, cdnUrl, headers] = await this.stage(() =>
      Promise.all([
        openDrmSession(asset, { session, media, playable }),
        this.openCDNSession(media, asset, url),
        this.shouldAddAdvertisementHeaders()
          ? this.getAdvertisementHeaders({ contentLocation, startPosition, waitsForGuide })
          : undefined,
      ]),
    );
    this.drmSessionManager = drm.manager;
    this.drmSession = drm.record;
    this.advertisementHeaders = headers;
    if (!cdnUrl) throw Errors.PlaybackSessionMissing;

    const provider = this.getPlaybackParametersProvider();
    this.adSession = AdSessionManagerFactory.createAdSession(
      cdnUrl,
      isForced,
      provider,
      this.contentType,
      media,
      headers,
    );
    if (!this.adSession) return cdnUrl;
    this.notify(PlayerEvent.AdSessionInitialized, this.adSession);
    this.adReportingRequired = AdSessionManagerFactory.isReportingRequiredForContent(this.contentType);
    return this.adSession.url;
  }

  protected async initializeAdSessionInfo(): Promise<void> {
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

  /** It is known now where the advertisements lie. */
  protected onAdSessionInitialized(): void {
    void this.onPlaybackLimitationsChanged();
  }

  /** The stream plays on as if it had no advertisements. */
  protected onAdSessionInitializeFailed(): void {}

  protected async renewDrmSession(): Promise<void> {
    const { drmSessionManager, playable, session, currentMedia: media } = this;
    if (!drmSessionManager || !playable || !session || !media) {
      Log.error(TAG, 'renewDrmSession error: not enough data');
      return;
    }
    try {
      this.drmSession = await drmSessionManager.renewSession({ media, playable, session });
    } catch (error) {
      this.drmSession = undefined;
      if (isErrorOfType(error, MWErrorType.DRMNotRequired)) {
        return Log.info(TAG, 'renewDrmSession: DRM session not required');
      }
      Log.error(TAG, 'renewDrmSession error:', error);
      // The stream plays on until it needs its next licence, which asks for a valid ticket.
      if (session === this.session) this.renewalRetry.schedule();
      return;
    }
    this.renewalRetry.reset();
    await this.setParameters({ ...this.convertParameters({}), ...this.drmSession }).catch((error: unknown) =>
      Log.error(TAG, 'renewDrmSession: setParameters failed:', error),
    );
    Log.info(TAG, 'renewDrmSession: drm session renewed');
  }

  /** Never rejects. The back office hears of the end later: no start waits for that. */
  protected async stopSessions(reason: PlaybackStopReason): Promise<void> {
    const isByViewer = reason === PlaybackStopReason.UserAction;
    this.lease?.release(isByViewer ? SessionTerminationReason.UserAction : SessionTerminationReason.Other);
    this.renewalRetry.cancel();
    const { adSession, cdnSession } = this;
    this.adSession = this.cdnSession = undefined;
    this.adReportingRequired = false;
    if (adSession) {
      adSession.terminate();
      this.notify(PlayerEvent.AdSessionTerminated);
    }
    this.lease = this.session = this.drmSessionManager = this.drmSession = undefined;
    await cdnSession?.terminate().catch((error: unknown) => Log.warn(TAG, 'Error terminating CDN session', error));
  }

  private async openCDNSession(media: MediaObject, asset: PlaybackAsset, url: string): Promise<string> {
    const manager = await CDNSessionManagerFactory.getCDNSessionManager(media, asset);
    const cdnSession = await manager.createSession(url);
    // The stop that would have closed it has come and gone.
    if (this.stopRequest) await cdnSession.terminate();
    else this.cdnSession = cdnSession;
    return cdnSession.url;
  }
}
