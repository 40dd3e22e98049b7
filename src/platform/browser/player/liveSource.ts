import type shaka from 'shaka-player';
import type { LiveSource } from './FirstSegments';
import type { Shaka } from './loadShaka';

/** The variant that `manager` has read ahead. Nothing if it is not live. */
export function findLiveSource(
  { net: { NetworkingEngine } }: Shaka,
  player: shaka.Player,
  manager: shaka.media.PreloadManager,
  manifest: shaka.extern.Manifest | undefined,
): LiveSource | undefined {
  const variantId = manager.getPrefetchedVariantTrack()?.id;
  const variant = manifest?.variants.find(({ id }) => id === variantId);
  const network = player.getNetworkingEngine();
  if (!manifest?.presentationTimeline.isLive() || !variant || !network) return undefined;

  const streams = [variant.video, variant.audio].filter((stream) => stream !== null);
  const retryParameters = { ...NetworkingEngine.defaultRetryParameters(), maxAttempts: 1 };
  return {
    bandwidth: variant.bandwidth,

    getEdgeS: () => manifest.presentationTimeline.getSeekRangeEnd(),

    findSegments(timeS) {
      const segments = streams.flatMap(({ segmentIndex }) => {
        const position = segmentIndex?.find(timeS) ?? null;
        return (position === null ? null : segmentIndex?.get(position)) ?? [];
      });
      return segments.length === streams.length ? segments : [];
    },

    download(segment) {
      const request = NetworkingEngine.makeRequest(segment.getUris(), retryParameters);
      const [first, last] = [segment.getStartByte(), segment.getEndByte()];
      if (first > 0 || last !== null) request.headers.Range = `bytes=${first}-${last ?? ''}`;
      return network.request(NetworkingEngine.RequestType.SEGMENT, request);
    },
  };
}
