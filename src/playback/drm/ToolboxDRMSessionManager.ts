import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import { ToolboxDrmAssetCustomParameter } from '../../backoffice/core/toolbox/toolboxVocabulary';
import type { DrmRecord } from '../../platform/nativePlayer';
import { CertificateCache } from './CertificateCache';
import type { DRMSessionRequest } from './DRMSessionManager';
import { DRMSessionManager } from './DRMSessionManager';

/** For a partner whose assets bring all that their licence needs. */
export class ToolboxDRMSessionManager extends DRMSessionManager {
  private readonly fairplayCertificates = new CertificateCache(
    'ToolboxDRMSessionManager',
    'Error fetching FairPlay certificate',
  );

  initialize(asset?: PlaybackAsset): Promise<void> {
    return this.fairplayCertificates.load(getCertificateAuthorityUrl(asset));
  }

  async createSession({ session }: DRMSessionRequest): Promise<DrmRecord> {
    const asset = session.getCurrentAsset();
    const { url, headers, customParameters } = asset.drmAsset ?? {};
    return {
      drmHeaders: headers,
      drmProperties: {
        widevineLicenseUrl: url,
        fairplayLicenseUrl: url,
        fairplayCertificate: this.fairplayCertificates.find(getCertificateAuthorityUrl(asset)),
        fairplayContentId: customParameters?.[ToolboxDrmAssetCustomParameter.AssetId],
        managedBy: asset.managedBy,
      },
      drmCustomParameters: customParameters,
    };
  }
}

function getCertificateAuthorityUrl(asset: PlaybackAsset | undefined): string | undefined {
  return asset?.drmAsset?.customParameters?.[ToolboxDrmAssetCustomParameter.CertificateAuthorityUrl];
}
