import { mw } from '../../core/mw';
import type { Content } from '../../model/media/Content';
import type { MediaObject } from '../../model/media/MediaObject';

/** Tells what an advertising platform of the device wants the ad server to know of a playback. */
export class AdService {
  /** A playback goes on when it rejects. */
  async getAdHeaders(content: Content, media: MediaObject): Promise<Readonly<Record<string, string>>> {
    if (!mw.configuration.amazonFireTVAdsEnabled) return {};
    const { fetchAmazonParameters } = await import('./fetchAmazonParameters');
    return { aps_params: await fetchAmazonParameters(content, media) };
  }

  uninitialize(): void {}
}
