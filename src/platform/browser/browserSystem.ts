import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { laterCode } from '../../core/loadCode';
import { absentNativeSystem } from '../absentNativeSystem';
import { isSmartTV, isWebTV } from '../flags';
import type { NativeSystem } from '../nativeSystem';

/** What televisions add to the window of an application that is installed on them. */
interface TelevisionWindow {
  readonly tizen?: { readonly application: { getCurrentApplication(): { exit(): void } } };
  readonly PalmSystem?: { platformBack?(): void };
}

/** A page can't know whether any other scheme has an application behind it, nor what that would do. */
const PAGE_LINK = /^(https?|mailto|tel):/i;

const loadSupportedDRMs = laterCode(() => import('./supportedDRMs'));
const loadAdvertisingIdentifier = () => import('./advertisingIdentifier');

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
  return {
    ...absentNativeSystem,

    getSupportedDRMs: async () => (await loadSupportedDRMs()).getSupportedDRMs(),

    getIFAParameters: async () => (await loadAdvertisingIdentifier()).getIFAParameters(),
    resetIFA: async () => (await loadAdvertisingIdentifier()).resetIFA(),
    setLimitAdTracking: async (isLimited) => (await loadAdvertisingIdentifier()).setLimitAdTracking(isLimited),
    isAdTrackingLimited: async () => (await loadAdvertisingIdentifier()).isAdTrackingLimited(),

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
