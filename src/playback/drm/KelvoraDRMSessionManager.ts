import { boProxy } from '../../backoffice/core/boProxy';
import { RequestHeadersKeys } from '../../backoffice/core/http/httpVocabulary';
import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import { encodeObject } from '../../core/base64';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { createUnsignedJWT, isJWTToken } from '../../core/jwt';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { isContent } from '../../model/media/guards';
import { MediaType } from '../../model/media/mediaTypes';
import { DeviceManager } from '../../platform/DeviceManager';
import type { DrmProperties, DrmRecord } from '../../platform/nativePlayer';
import { CertificateCache, fairplayCertificateURLForAsset, getCustomCertificateUrl } from './CertificateCache';
import type { DRMSessionRequest } from './DRMSessionManager';
import { DRMSessionManager } from './DRMSessionManager';
import type { Headers } from './fairPlayCertificate';
import type { LicenceParameters } from './licenceUrls';
import { getLicenceUrls } from './licenceUrls';

const NO_TOKEN = 'Error while creating DRM headers. Could not retrieve SSO token.';
const TOKEN_SET = 'Setting XSSESSION header.';
const TOKEN_NOT_SET = 'XSSESSION header not set. SSO token is of non-JWT type';

/** For the platform's own licence proxy, which knows a stream by its id and the viewer by the headers. */
export class KelvoraDRMSessionManager extends DRMSessionManager {
  private readonly fairplayAppCertificates: CertificateCache;

  constructor(protected readonly tag = 'KelvoraDRMSessionManager') {
    super();
    this.fairplayAppCertificates = new CertificateCache(tag);
  }

  initialize(asset?: PlaybackAsset): Promise<void> {
    const url = fairplayCertificateURLForAsset(asset);
    return this.fairplayAppCertificates.load(url, () => this.createCertificateHeaders(asset));
  }

  async createSession(request: DRMSessionRequest): Promise<DrmRecord> {
    // First, so that a clear stream neither waits for a token nor fails for want of one.
    const drmProperties = this.createDrmProperties(request);
    return { drmHeaders: await this.createDrmHeaders(request), drmProperties };
  }

  protected getParams(request: DRMSessionRequest): LicenceParameters {
    return { streamId: this.getStreamId(request) };
  }

  protected getStreamId({ media, playable }: DRMSessionRequest): string {
    switch (media.getType()) {
      case MediaType.Channel:
        return media.id;
      case MediaType.Event:
      case MediaType.Recording:
      case MediaType.Title: {
        const playbackId = isContent(playable) && playable.externalIds.playbackId;
        if (playbackId) return playbackId;
        Log.error(this.tag, 'fail to prepare drm properties: no playbackId');
        throw new MWError(MWErrorType.PlaybackMetadataCorrupted, 'The content has no playback id');
      }
      case MediaType.Audio:
      case MediaType.Preview:
        throw new MWError(MWErrorType.DRMNotRequired);
      default:
        throw notSupported(`A licence for media of type ${media.getType()}`);
    }
  }

  /** A partner's header wins over one of ours. */
  protected async createDrmHeaders(request: DRMSessionRequest): Promise<Headers> {
    return {
      [RequestHeadersKeys.ClientAttributes]: encodeObject(this.getClientAttributes(request)),
      ...(await this.createTokenHeader()),
      ...request.session.getCurrentAsset().drmAsset?.headers,
    };
  }

  protected getClientAttributes({ session }: DRMSessionRequest) {
    const sessionId = createUnsignedJWT({ session: session.id, cpeId: DeviceManager.getInstance().getId() });
    return { userId: mw.customer.id, sessionId };
  }

  private createDrmProperties(request: DRMSessionRequest): DrmProperties {
    const licenceUrls = getLicenceUrls(this.getParams(request));
    const asset = request.session.getCurrentAsset();
    const fairplayCertificate = this.fairplayAppCertificates.find(fairplayCertificateURLForAsset(asset));
    return { ...licenceUrls, fairplayCertificate, managedBy: asset.managedBy };
  }

  private async createTokenHeader(): Promise<Headers> {
    try {
      const token = await boProxy.sso.getToken();
      const isSent = isJWTToken(token);
      Log.info(this.tag, `[DRM license] ${isSent ? TOKEN_SET : `${TOKEN_NOT_SET}.`}`);
      return isSent ? { [RequestHeadersKeys.XSSession]: token } : {};
    } catch {
      Log.error(this.tag, `[DRM license] ${NO_TOKEN}`);
      return {};
    }
  }

  /** The back office's token, which a partner's server is not to see. */
  private async createCertificateHeaders(asset: PlaybackAsset | undefined): Promise<Headers> {
    try {
      const token = await boProxy.bo.getToken();
      const isSent = isJWTToken(token) && !getCustomCertificateUrl(asset);
      const outcome = isSent ? TOKEN_SET : `${TOKEN_NOT_SET} or asset uses custom certificate url.`;
      Log.info(this.tag, `[Fairplay certificate] ${outcome}`);
      return isSent ? { [RequestHeadersKeys.XSSession]: token } : {};
    } catch {
      Log.error(this.tag, `[Fairplay certificate] ${NO_TOKEN}`);
      return {};
    }
  }
}
