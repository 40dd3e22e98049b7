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

const found = new Set<string>();
let asking: Promise<unknown> | undefined;

async function askFor({ name, keySystem, robustness }: (typeof DRM_SYSTEMS)[number]): Promise<void> {
  try {
    const wish = { videoCapabilities: [{ contentType: PLAIN_VIDEO, robustness }] };
    await navigator.requestMediaKeySystemAccess(keySystem, [wish]);
    found.add(name);
  } catch {
    // Its way of saying no. On a plain-http origin the function itself is missing.
  }
}

/** Asks the browser once. An answer that comes late counts from then on. */
export async function getSupportedDRMs(): Promise<string[]> {
  asking ??= waitAtMost(DRM_PATIENCE_MS, Promise.all(DRM_SYSTEMS.map(askFor)));
  await asking;
  return DRM_SYSTEMS.map(({ name }) => name).filter((name) => found.has(name));
}
