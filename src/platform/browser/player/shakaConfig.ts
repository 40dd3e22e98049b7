/** A small first segment is what makes a start fast. The limit is lifted with the first picture. */
const START_HEIGHT = 480;

const retryParameters = {
  maxAttempts: 3,
  baseDelay: 400,
  backoffFactor: 2,
  connectionTimeout: 5000,
  stallTimeout: 5000,
  timeout: 20_000,
};

export const START_CONFIG = {
  abr: { restrictions: { maxHeight: START_HEIGHT }, switchInterval: 4 },
  manifest: {
    retryParameters,
    disableThumbnails: true,
    // Looking for captions downloads a whole segment of the best quality before anything plays.
    hls: { disableClosedCaptionsDetection: true },
  },
  streaming: {
    retryParameters,
    // A television ends an application that keeps much video in memory.
    bufferBehind: 6,
    // Elsewhere the decoder would first have to work its way there from the key frame.
    startAtSegmentBoundary: true,
    // With a tolerance, the segment before the first is downloaded first.
    inaccurateManifestTolerance: 0,
    // With it a live segment that failed is asked for ten times a second.
    lowLatencyMode: false,
  },
};

/** `maxVideoHeight` is 0 where the operator sets no limit. */
export function qualityConfig(maxVideoHeight: number, hasPicture: boolean) {
  const limit = maxVideoHeight || Infinity;
  return { abr: { restrictions: { maxHeight: hasPicture ? limit : Math.min(limit, START_HEIGHT) } } };
}
