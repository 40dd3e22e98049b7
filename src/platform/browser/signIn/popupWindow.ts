import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { delay } from '../../../core/timers';
import type { SignInWindow } from './CodeFlow';

const WATCH_INTERVAL_MS = 100;

/** A window of its own, so that the application keeps running and the proof key never has to be stored. */
export const popupWindow: SignInWindow = {
  resolveReturnAddress(configured) {
    const address = new URL(configured || 'sign-in-return.html', document.baseURI);
    if (address.origin !== location.origin) {
      throw new MWError(MWErrorType.ImproperConfiguration, "The redirect URI is not on the application's origin");
    }
    return address.href;
  },

  async visit(url, returnAddress) {
    const popup = window.open(url, '_blank', 'popup,width=480,height=680');
    if (!popup) throw new MWError(MWErrorType.SSOWindowBlocked, 'The browser refused to open a window');
    // Else the provider's page, or whatever that leads to, could replace the application's.
    popup.opener = null;
    const { pathname } = new URL(returnAddress);
    while (!popup.closed) {
      const address = findOwnAddress(popup);
      if (address?.pathname === pathname) {
        popup.close();
        return address.searchParams;
      }
      await delay(WATCH_INTERVAL_MS);
    }
    throw new MWError(MWErrorType.SSOCanceledByUser, 'The window was closed');
  },
};

function findOwnAddress(popup: Window): URL | undefined {
  try {
    return new URL(popup.location.href);
  } catch {
    // The browser hides the address for as long as the window shows another origin's page.
    return undefined;
  }
}
