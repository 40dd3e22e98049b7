import type { PlaybackAsset, PlaybackSession } from '../../backoffice/core/playback/PlaybackSession';
import { PlaybackSessionEvent, SessionTerminationReason } from '../../backoffice/core/playback/playbackSessionEvents';
import type { MWError } from '../../core/errors';
import { Log } from '../../core/log';
import { Errors } from '../../core/readyErrors';
import type { MediaObject } from '../../model/media/MediaObject';
import { PlaybackStopReason } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';
import type { DrmRecord } from '../../platform/nativePlayer';
import type { AdSession } from '../ads/AdSession';
import { AdSessionManagerFactory } from '../ads/AdSessionManagerFactory';
import type { AdvertisementParameters } from '../ads/advertisementHeaders';
import { getAdvertisementHeaders } from '../ads/advertisementHeaders';
import type { CDNSession } from '../cdn/CDNSession';
import { CDNSessionManagerFactory } from '../cdn/CDNSessionManagerFactory';
import type { SessionLease } from '../PlayerSessions';
import { sessionOf } from '../PlayerSessions';
import type { StartParameters } from '../playbackRecords';
import { PlayerEvent } from '../playerEvents';
import { LicenceSession } from './LicenceSession';
import type { PlaybackCore } from './PlaybackCore';

const TAG = 'Delivery';

interface DeliveredPlayback extends PlaybackCore {
  /** The address that goes to the delivery network. */
  getStreamUrl(asset: PlaybackAsset): string;
  /** What only this kind of playback tells the ad server. Nothing where that server has no part in it. */
  getAdvertisementFields(startPosition?: number): AdvertisementParameters | undefined;
  onSessionError(error?: MWError): Promise<void>;
}

/** What one attempt to play is given: a session, the way through the delivery network, a licence and advertisements. */
export class Delivery {
  /** Until the back office has counted the stream, what it has offered. */
  session: PlaybackSession | undefined;
  /** For the native player, beside the address. */
  licenceRecord: DrmRecord | undefined;
  advertisementHeaders: Readonly<Record<string, string>> | undefined;
  cdnSession: CDNSession | undefined;
  adSession: AdSession | undefined;
  private isClosed = false;
  private readonly licence = new LicenceSession(() => void this.renewLicence());

  constructor(
    private readonly playback: DeliveredPlayback,
    private readonly playable: Playable,
    private readonly lease: SessionLease,
  ) {}

  get asset(): PlaybackAsset | undefined {
    return this.session?.assets[this.session.getCurrentAssetNumber()];
  }

  /** Answers whether the stream may load while the back office still counts it. */
  async openSession(): Promise<boolean> {
    const offer = await this.lease.offer;
    this.session = offer ? sessionOf(offer) : await this.lease.session;
    return offer !== undefined;
  }

  /** Answers the address to play. Licence, delivery network and ad server don't wait for each other. */
  async open(media: MediaObject, parameters: StartParameters): Promise<string> {
    const { playback, playable, session } = this;
    if (!session) throw Errors.PlaybackSessionMissing;
    const asset = session.getCurrentAsset();
    const url = playback.getStreamUrl(asset);
    const isForced = asset.isAdvertisement ?? false;
    const { contentLocation, position: startPosition } = parameters;
    const advertisementFields = playback.getAdvertisementFields(startPosition);
    const waitsForGuide = isForced || AdSessionManagerFactory.isSessionNeeded(url);
    const [licenceRecord, cdnUrl, advertisementHeaders] = await Promise.all([
      this.licence.open(asset, { media, playable, session }),
      this.openCDNSession(media, asset, url),
      advertisementFields &&
        getAdvertisementHeaders({ media, playable, session }, { contentLocation, waitsForGuide }, advertisementFields),
    ]);
    this.licenceRecord = licenceRecord;
    this.advertisementHeaders = advertisementHeaders;
    if (!cdnUrl) throw Errors.PlaybackSessionMissing;
    this.adSession = AdSessionManagerFactory.createAdSession(
      cdnUrl,
      isForced,
      playback.timeline,
      playback.contentType,
      media,
      advertisementHeaders,
    );
    if (this.adSession && !this.isClosed) playback.notify(PlayerEvent.AdSessionInitialized, this.adSession);
    return this.adSession?.url ?? cdnUrl;
  }

  /** Resolves when the back office has counted the stream, and listens to the session from then on. */
  async confirmSession(): Promise<void> {
    const session = await this.lease.session;
    if (this.isClosed) return;
    this.session = session;
    session.on(PlaybackSessionEvent.SessionError, (error) => void this.playback.onSessionError(error));
    session.on(PlaybackSessionEvent.DRMNeedsRenewal, () => void this.renewLicence());
    session.initialize();
  }

  /** Finds out where the advertisements lie. The listeners hear of the end. */
  async readAdvertisements(): Promise<void> {
    const { adSession } = this;
    if (!adSession) return;
    const outcome = await adSession.info.initialize().then(
      () => PlayerEvent.AdSessionInfoInitializeFinished as const,
      () => PlayerEvent.AdSessionInfoInitializeFailed as const,
    );
    if (!this.isClosed) this.playback.notify(outcome);
  }

  /** Never rejects. The back office hears of the end later: no start waits for that. */
  async close(reason: PlaybackStopReason): Promise<void> {
    const isByViewer = reason === PlaybackStopReason.UserAction;
    this.lease.release(isByViewer ? SessionTerminationReason.UserAction : SessionTerminationReason.Other);
    this.isClosed = true;
    this.licence.close();
    this.adSession?.terminate();
    await this.cdnSession?.terminate().catch((error) => Log.warn(TAG, 'Error terminating CDN session', error));
  }

  private async renewLicence(): Promise<void> {
    const { playable, session } = this;
    const { currentMedia: media } = this.playback;
    const record = media && session && (await this.licence.renew({ media, playable, session }));
    if (record) await this.playback.stream.amend(record);
  }

  private async openCDNSession(media: MediaObject, asset: PlaybackAsset, url: string): Promise<string> {
    const manager = await CDNSessionManagerFactory.getCDNSessionManager(media, asset);
    const cdnSession = await manager.createSession(url);
    if (this.isClosed) await cdnSession.terminate();
    else this.cdnSession = cdnSession;
    return cdnSession.url;
  }
}
