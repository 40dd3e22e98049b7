import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { Log } from '../../core/log';
import { Errors } from '../../core/readyErrors';
import type { ContentType } from '../../model/media/mediaTypes';
import type { DrmRecord } from '../../platform/nativePlayer';
import type { AdSession } from '../ads/AdSession';
import { AdSessionManagerFactory } from '../ads/AdSessionManagerFactory';
import type { CDNSession } from '../cdn/CDNSession';
import { CDNSessionManagerFactory } from '../cdn/CDNSessionManagerFactory';
import type { DRMSessionRequest } from '../drm/DRMSessionManager';
import type { PlaybackParametersProvider } from '../playbackRecords';
import { LicenceSession } from './LicenceSession';

const TAG = 'Delivery';

type Headers = Readonly<Record<string, string>>;

export interface DeliveryRequest extends DRMSessionRequest {
  readonly asset: PlaybackAsset;
  /** The address that goes to the delivery network. */
  readonly url: string;
  readonly contentType: ContentType;
  readonly playbackParametersProvider: PlaybackParametersProvider;
  fetchAdvertisementHeaders(waitsForGuide: boolean): Promise<Headers | undefined>;
}

/** What a ticket alone doesn't give a stream: the way through the delivery network, a licence and advertisements. */
export class Delivery {
  readonly licence: LicenceSession;
  licenceRecord: DrmRecord | undefined;
  advertisementHeaders: Headers | undefined;
  cdnSession: CDNSession | undefined;
  adSession: AdSession | undefined;
  private isClosed = false;

  constructor(renewLicence: () => void) {
    this.licence = new LicenceSession(renewLicence);
  }

  /** Answers the address to play. The three don't wait for each other. */
  async open(request: DeliveryRequest): Promise<string> {
    const { asset, url, media, contentType, playbackParametersProvider } = request;
    const isForced = asset.isAdvertisement ?? false;
    const waitsForGuide = isForced || AdSessionManagerFactory.isSessionNeeded(url);
    const [licenceRecord, cdnUrl, advertisementHeaders] = await Promise.all([
      this.licence.open(asset, request),
      this.openCDNSession(request),
      request.fetchAdvertisementHeaders(waitsForGuide),
    ]);
    this.licenceRecord = licenceRecord;
    this.advertisementHeaders = advertisementHeaders;
    if (!cdnUrl) throw Errors.PlaybackSessionMissing;
    this.adSession = AdSessionManagerFactory.createAdSession(
      cdnUrl,
      isForced,
      playbackParametersProvider,
      contentType,
      media,
      advertisementHeaders,
    );
    return this.adSession?.url ?? cdnUrl;
  }

  /** Never rejects. */
  async close(): Promise<void> {
    this.isClosed = true;
    this.licence.close();
    this.adSession?.terminate();
    await this.cdnSession?.terminate().catch((error) => Log.warn(TAG, 'Error terminating CDN session', error));
  }

  private async openCDNSession({ media, asset, url }: DeliveryRequest): Promise<string> {
    const manager = await CDNSessionManagerFactory.getCDNSessionManager(media, asset);
    const cdnSession = await manager.createSession(url);
    if (this.isClosed) await cdnSession.terminate();
    else this.cdnSession = cdnSession;
    return cdnSession.url;
  }
}
