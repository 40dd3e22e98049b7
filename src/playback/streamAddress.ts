import type { PlaybackAsset } from '../backoffice/core/playback/PlaybackSession';
import { mw } from '../core/mw';
import { appendOptionsToUrl } from '../core/url';

/** Live television differs from region to region. */
export function addRegion(asset: PlaybackAsset): string {
  return appendOptionsToUrl(asset.url, { id_region: mw.customer.regionId || undefined });
}
