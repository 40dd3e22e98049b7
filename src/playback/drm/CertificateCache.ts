import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { hasFairPlay } from '../../platform/flags';
import type { FairPlayCertificate, Headers } from './fairPlayCertificate';
import { getFairPlayCertificate } from './fairPlayCertificate';

/** FairPlay certificates by their address. One that has arrived is kept for good. */
export class CertificateCache {
  private readonly certificates = new Map<string | undefined, FairPlayCertificate>();

  constructor(
    private readonly tag: string,
    private readonly failureMessage = 'getFairPlayCertificate error:',
  ) {}

  find(url: string | undefined): FairPlayCertificate | undefined {
    return this.certificates.get(url);
  }

  /** Never rejects. After a failure the next call tries again. */
  async load(url: string | undefined, createHeaders?: () => Promise<Headers>): Promise<void> {
    if (!hasFairPlay || !url || this.certificates.has(url)) return;
    try {
      const certificate = await getFairPlayCertificate(url, await createHeaders?.());
      if (certificate?.length) this.certificates.set(url, certificate);
    } catch (error) {
      Log.error(this.tag, this.failureMessage, error);
    }
  }
}

/** A partner's asset may name a certificate of its own. */
export function getCustomCertificateUrl(asset: PlaybackAsset | undefined): string | undefined {
  return asset?.drmAsset?.customParameters?.customCertificateUrl;
}

export function fairplayCertificateURLForAsset(asset: PlaybackAsset | undefined): string | undefined {
  const { FairPlayCertificateURL: base, MerchantId: merchant = '' } = mw.configuration.drm;
  return getCustomCertificateUrl(asset) || (base && `${base}/${merchant}`);
}
