import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { absentNativeSystem } from '../absentNativeSystem';
import { isSmartTV, isWebTV } from '../flags';
import type { NativeSystem } from '../nativeSystem';

/** What televisions add to the window of an application that is installed on them. */
interface TelevisionWindow {
  readonly tizen?: { readonly application: { getCurrentApplication(): { exit(): void } } };
  readonly PalmSystem?: { platformBack?(): void };
}

const DRM_SYSTEMS = [
  { name: 'widevine', keySystem: 'com.widevine.alpha', robustness: 'SW_SECURE_CRYPTO' },
  { name: 'playready', keySystem: 'com.microsoft.playready', robustness: '' },
  { name: 'fairplay', keySystem: 'com.apple.fps', robustness: '' },
];
const PLAIN_VIDEO = 'video/mp4; codecs="avc1.42E01E"';

/** A page can't know whether any other scheme has an application behind it, nor what that would do. */
const PAGE_LINK = /^(https?|mailto|tel):/i;

/** A browser may ask the viewer before it answers, and clear streams must not wait for that. */
const DRM_PATIENCE_MS = 2 * SECOND_MS;

const loadAdvertisingIdentifier = () => import('./advertisingIdentifier');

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

async function openInNewTab(link: string): Promise<void> {
  // A television has no tabs: the page would take the place of the application, with no way back.
  if (isWebTV || !PAGE_LINK.test(link)) return absentNativeSystem.openUrl(link);
  // With "noopener" the answer is always null, and a blocked tab would pass for an opened one.
  const tab = window.open(link, '_blank');
  if (!tab) throw new MWError(MWErrorType.UnknownError, 'The browser blocked the new tab');
  tab.opener = null;
}

export function createBrowserSystem(): NativeSystem {
  const { tizen, PalmSystem } = window as TelevisionWindow;
  let supportedDRMs: Promise<string[]> | undefined;
  return {
    ...absentNativeSystem,

    getSupportedDRMs() {
      supportedDRMs ??= probeDRMs();
      return supportedDRMs;
    },

    getIFAParameters: async () => (await loadAdvertisingIdentifier()).getIFAParameters(),
    resetIFA: async () => (await loadAdvertisingIdentifier()).resetIFA(),
    setLimitAdTracking: async (isLimited) => (await loadAdvertisingIdentifier()).setLimitAdTracking(isLimited),

    async closeApp() {
      if (tizen) return tizen.application.getCurrentApplication().exit();
      return isSmartTV ? window.close() : absentNativeSystem.closeApp();
    },

    async platformBack() {
      return PalmSystem?.platformBack ? PalmSystem.platformBack() : absentNativeSystem.platformBack();
    },

    canOpenNativeApplicationLink: async (link) => !isWebTV && PAGE_LINK.test(link),
    openExternalLink: openInNewTab,
    openUrl: openInNewTab,
  };
}
