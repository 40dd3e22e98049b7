/*
 * Checks which encoding `mapToolboxRemoteAsset` picks on each platform and which DRM data it draws
 * from it. Every row gives a device and what the partner lists; a row without `url` expects that
 * nothing is playable.
 */
import { expect, it } from 'vitest';
import { BuildPlatform } from '../../../platform/buildPlatform';
import { onDevice } from '../../../testing/onDevice';

/**
 * Uses the format as the address too, so the expected `url` names the encoding that was picked.
 * `target` applies to the DRM parameters alone.
 */
function content(
  format: string,
  drm: Record<string, string> = {},
  { kind = 'media', target = 'ForeignMultiDrm' } = {},
) {
  const drmParameters = Object.entries(drm).map(([type, value]) => ({ type, value, target }));
  const CustomParameters = [{ type: 'Type', value: kind }, { type: 'ContentType', value: format }, ...drmParameters];
  return { PlaybackUrl: format, CustomParameters };
}

const { AndroidTV, TVOS, Web } = BuildPlatform;
const dash = content('DASH', { LA_URL: 'la' });
const hls = content('HLS', { LA_URL: 'la', CA_URL: 'ca' });
const fairPlay = { drmType: 'fairplay', url: 'la', customParameters: { certificateAuthorityUrl: 'ca' } };

// On Android TV, `hls` alone is refused because its certificate makes it FairPlay, while HLS
// without `CA_URL` plays with no DRM.
it.each([
  { on: AndroidTV, Content: [hls, dash], url: 'DASH', drmAsset: { drmType: 'widevine', url: 'la' } },
  { on: AndroidTV, Content: [hls] },
  { on: AndroidTV, Content: content('HLS', { LA_URL: 'la' }), url: 'HLS' },
  { on: TVOS, Content: [dash] },
  { on: TVOS, Content: [dash, hls], url: 'HLS', drmAsset: fairPlay },
  {
    on: TVOS,
    Content: content('HLS', { LA_URL: 'la', CA_URL: 'ca', assetId: '7' }),
    url: 'HLS',
    drmAsset: { ...fairPlay, customParameters: { certificateAuthorityUrl: 'ca', assetId: '7' } },
  },
  { on: Web, Content: content('DASH', { LA_URL: 'la' }, { target: 'Other' }), url: 'DASH' },
  { on: Web, Content: content('DASH', {}, { kind: 'trailer' }) },
  { on: Web, Content: undefined },
])('on $on plays $url with $drmAsset.drmType (%#)', async ({ on, Content, url, drmAsset }) => {
  // The platform has to be set before the import, since the module takes its platform flags as
  // constants.
  await onDevice(on);
  const { mapToolboxRemoteAsset } = await import('./mapToolboxRemoteAsset');
  const asset = mapToolboxRemoteAsset({ Content });
  expect([asset?.url, asset?.drmAsset]).toEqual([url, drmAsset]);
});
