import type shaka from 'shaka-player';
import { broadcastNowMs, serverNowMs } from '../../../core/serverClock';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';

/** A small first segment is what makes a start fast. The limit is lifted with the first picture. */
export const START_HEIGHT = 480;

const retryParameters = {
  maxAttempts: 3,
  baseDelay: 400,
  backoffFactor: 2,
  connectionTimeout: 5000,
  stallTimeout: 5000,
  timeout: 20_000,
};

/**
 * The library never asks again for the playlist of a track that it is changing to, and stands still for good. So once a
 * stream plays, such a request must outlast an outage.
 */
const patientRetryParameters = { ...retryParameters, maxAttempts: 60, baseDelay: 1000, backoffFactor: 1 };

export const START_CONFIG = {
  abr: {
    restrictions: { maxHeight: START_HEIGHT },
    switchInterval: 4,
    // Two seconds, the default, would make a hiccup count.
    advanced: { droppedFramesInterval: 5 },
  },
  manifest: {
    retryParameters,
    // With the default of 1000, segments of two seconds reach back half an hour, and a longer programme has no beginning.
    dash: { initialSegmentLimit: 10_000, manifestPreprocessorTXml: tellTime },
    // Looking for captions downloads a whole segment of the best quality before anything plays.
    hls: { disableClosedCaptionsDetection: true, ignoreTextStreamFailures: true, ignoreImageStreamFailures: true },
  },
  // Clear Key is the last resort.
  drm: { retryParameters, preferredKeySystems: ['com.widevine.alpha', 'com.apple.fps'] },
  streaming: {
    retryParameters,
    // A television ends an application that keeps much video in memory.
    bufferBehind: 6,
    ignoreTextStreamFailures: true,
    // With a tolerance, the segment before the first is downloaded first.
    inaccurateManifestTolerance: 0,
    // With it a live segment that failed is asked for ten times a second.
    lowLatencyMode: false,
  },
};

/** What changes with the first picture. `maxVideoHeight` is 0 where the operator sets no limit. */
export function phaseConfig(maxVideoHeight: number, hasPicture: boolean) {
  const limit = maxVideoHeight || Infinity;
  return {
    abr: { restrictions: { maxHeight: hasPicture ? limit : Math.min(limit, START_HEIGHT) } },
    manifest: { retryParameters: hasPicture ? patientRetryParameters : retryParameters },
  };
}

export function languageConfig({ audioLanguage: language = '' }: { readonly audioLanguage?: string }) {
  return { preferredAudio: [{ language, role: '', label: '', channelCount: 2, codec: '' }] };
}

/** Servers tell whole seconds, which are on their way for a while. A device that is no further ahead is right. */
const SERVER_LAG_MS = 2 * SECOND_MS;

/**
 * A live stream that doesn't tell the time, or names a clock that can't be asked, goes by the device's. Where that is half a
 * minute ahead, segments are asked for that don't exist yet.
 */
function tellTime(manifest: shaka.extern.xml.Node): void {
  if (manifest.tagName !== 'MPD') return;
  const [serverMs, broadcastMs] = [serverNowMs(), broadcastNowMs()];
  const aheadMs = broadcastMs - serverMs;
  // A server may run ahead too, and its time stands still while the device sleeps.
  const nowMs = aheadMs > SERVER_LAG_MS && aheadMs < MINUTE_MS ? serverMs : broadcastMs;
  const attributes = { schemeIdUri: 'urn:mpeg:dash:utc:direct:2014', value: new Date(nowMs).toISOString() };
  // The stream's own clocks come first.
  manifest.children.push({ tagName: 'UTCTiming', attributes, children: [], parent: manifest });
}
