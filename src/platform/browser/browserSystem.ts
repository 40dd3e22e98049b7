import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { absentNativeSystem } from '../absentNativeSystem';
import { isSmartTV, isWebTV } from '../flags';
import type { NativeSystem } from '../nativeSystem';

/** What televisions add to the window of an application that is installed on them. */
interface TelevisionWindow {
  readonly tizen?: { readonly application: { getCurrentApplication(): { exit(): void } } };
  readonly PalmSystem?: { platformBack?(): void };
}

const KEY_SYSTEMS = { widevine: 'com.widevine.alpha', playready: 'com.microsoft.playready', fairplay: 'com.apple.fps' };
const PLAIN_VIDEO = [{ videoCapabilities: [{ contentType: 'video/mp4; codecs="avc1.42E01E"' }] }];

async function probeDRMs(): Promise<string[]> {
  const probes = await Promise.allSettled(
    Object.entries(KEY_SYSTEMS).map(async ([name, keySystem]) => {
      await navigator.requestMediaKeySystemAccess(keySystem, PLAIN_VIDEO);
      return name;
    }),
  );
  return probes.flatMap((probe) => (probe.status === 'fulfilled' ? [probe.value] : []));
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

    async closeApp() {
      if (tizen) return tizen.application.getCurrentApplication().exit();
      return isSmartTV ? window.close() : absentNativeSystem.closeApp();
    },

    async platformBack() {
      return PalmSystem?.platformBack ? PalmSystem.platformBack() : absentNativeSystem.platformBack();
    },

    async openExternalLink(link) {
      if (isWebTV) return absentNativeSystem.openExternalLink(link);
      // Links come from the content service, and a "javascript:" one would run with the viewer's session.
      if (!/^(https?|mailto|tel):/i.test(link)) throw new MWError(MWErrorType.InvalidParameter, 'Not an outside link');
      window.open(link, '_blank', 'noopener');
    },
  };
}
