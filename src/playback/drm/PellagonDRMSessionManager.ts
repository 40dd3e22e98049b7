import { RequestHeadersKeys } from '../../backoffice/core/http/httpVocabulary';
import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { DrmRecord } from '../../platform/nativePlayer';
import { CertificateCache, fairplayCertificateURLForAsset } from './CertificateCache';
import type { DRMSessionRequest } from './DRMSessionManager';
import { DRMSessionManager } from './DRMSessionManager';
import { getLicenceUrls } from './licenceUrls';

/** Its licence service wants the key and the tokens of a session's first asset, whichever asset plays. */
export class PellagonDRMSessionManager extends DRMSessionManager {
  private readonly fairplayAppCertificates = new CertificateCache('PellagonDRMSessionManager');

  initialize(asset?: PlaybackAsset): Promise<void> {
    return this.fairplayAppCertificates.load(fairplayCertificateURLForAsset(asset));
  }

  async createSession({ session }: DRMSessionRequest): Promise<DrmRecord> {
    const { drmAsset, ticket } = session.getAsset(0);
    const { encKeyId, drmToken = '' } = drmAsset?.customParameters ?? {};
    const certificateUrl = fairplayCertificateURLForAsset(session.getCurrentAsset());
    return {
      drmHeaders: { [RequestHeadersKeys.XPellagonDrmToken]: drmToken },
      drmProperties: {
        ...getLicenceUrls({ keyID: encKeyId, tokenID: ticket }),
        fairplayCertificate: this.fairplayAppCertificates.find(certificateUrl),
      },
    };
  }

  override async renewSession(): Promise<DrmRecord> {
    throw new MWError(MWErrorType.NotSupported, 'Session renewal is not supported');
  }
}
