import type shaka from 'shaka-player';
import type { LiveSource, Segment } from './FirstSegments';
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

    // As a segment it would count in the estimate of the line, which looks narrow when several come side by side.
    download: (segment) => download(NetworkingEngine, network, segment, NetworkingEngine.RequestType.APP),
  };
}

/**
 * Fetches a track's segment at the edge while its header is on the way: the library would ask for one after the other.
 * It awaits what it takes for the segment's data. Answers the function that gives the segment up.
 */
export function fetchBesideHeader(
  { net: { NetworkingEngine } }: Shaka,
  network: shaka.net.NetworkingEngine,
  { segmentIndex }: shaka.extern.Stream,
  edgeS: number,
): (() => void) | undefined {
  const position = segmentIndex?.find(edgeS) ?? null;
  const segment = position === null ? undefined : segmentIndex?.get(position);
  if (!segment) return undefined;
  const request = download(NetworkingEngine, network, segment, NetworkingEngine.RequestType.SEGMENT);
  const data = request.promise.then((response) => response.data);
  // A failure is for the library, if it gets that far.
  data.catch(() => {});
  segment.setSegmentData(data as unknown as BufferSource, true);
  return () => void request.abort();
}

function download(
  Engine: typeof shaka.net.NetworkingEngine,
  network: shaka.net.NetworkingEngine,
  segment: Segment,
  type: shaka.net.NetworkingEngine.RequestType,
) {
  const request = Engine.makeRequest(segment.getUris(), { ...Engine.defaultRetryParameters(), maxAttempts: 1 });
  const [first, last] = [segment.getStartByte(), segment.getEndByte()];
  if (first > 0 || last !== null) request.headers.Range = `bytes=${first}-${last ?? ''}`;
  return network.request(type, request);
}
