import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';

const DRM_SYSTEMS = [
  { name: 'widevine', keySystem: 'com.widevine.alpha', robustness: 'SW_SECURE_CRYPTO' },
  { name: 'playready', keySystem: 'com.microsoft.playready', robustness: '' },
  { name: 'fairplay', keySystem: 'com.apple.fps', robustness: '' },
];
const PLAIN_VIDEO = 'video/mp4; codecs="avc1.42E01E"';

/** A browser may ask the viewer before it answers, and clear streams must not wait for that. */
const DRM_PATIENCE_MS = 2 * SECOND_MS;

async function probeDRM({ keySystem, robustness }: (typeof DRM_SYSTEMS)[number]): Promise<boolean> {
  try {
    const wish = { videoCapabilities: [{ contentType: PLAIN_VIDEO, robustness }] };
    return Boolean(await waitAtMost(DRM_PATIENCE_MS, navigator.requestMediaKeySystemAccess(keySystem, [wish])));
  } catch {
    // Its way of saying no. On a plain-http origin the function itself is missing.
    return false;
  }
}

async function probeDRMs(): Promise<string[]> {
  const isSupported = await Promise.all(DRM_SYSTEMS.map(probeDRM));
  return DRM_SYSTEMS.filter((_, index) => isSupported[index]).map(({ name }) => name);
}

let supportedDRMs: Promise<string[]> | undefined;

/** Asks the browser once. */
export function getSupportedDRMs(): Promise<string[]> {
  supportedDRMs ??= probeDRMs();
  return supportedDRMs;
}
