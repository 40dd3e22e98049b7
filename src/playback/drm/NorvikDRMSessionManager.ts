import { mw } from '../../core/mw';
import type { DrmRecord } from '../../platform/nativePlayer';
import { CertificateCache } from './CertificateCache';
import type { DRMSessionRequest } from './DRMSessionManager';
import { DRMSessionManager } from './DRMSessionManager';

/** For a partner that names its licence server with each asset, and has one certificate for all. */
export class NorvikDRMSessionManager extends DRMSessionManager {
  private readonly certificates = new CertificateCache('NorvikDRMSessionManager');

  initialize(): Promise<void> {
    return this.certificates.load(mw.configuration.norvik.FairplayAppCertificateURL);
  }

  async createSession({ session }: DRMSessionRequest): Promise<DrmRecord> {
    const { drmAsset, managedBy } = session.getCurrentAsset();
    return {
      drmProperties: {
        widevineLicenseUrl: drmAsset?.url,
        fairplayLicenseUrl: drmAsset?.url,
        fairplayCertificate: this.certificates.find(mw.configuration.norvik.FairplayAppCertificateURL),
        managedBy,
      },
      drmCustomParameters: drmAsset?.customParameters,
    };
  }
}
