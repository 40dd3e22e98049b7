import { AppRoutes } from '../../core/AppRoutes';
import type { Unsubscribe } from '../../core/EventEmitter';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { MINUTE_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { isAnyBrowser } from '../../platform/flags';
import { checkLink } from '../../platform/outsideLinks';
import { clearHash } from '../../platform/pageAddress';
import { getPaymentReturnUrl } from './checkoutReturn';

/** Hears when the browser's Back has led to this very page, as it was left. */
export function onPageReturn(listener: () => void): Unsubscribe {
  const onShown = ({ persisted }: PageTransitionEvent) => {
    if (persisted) listener();
  };
  addEventListener('pageshow', onShown);
  return () => removeEventListener('pageshow', onShown);
}

/**
 * Leaves the application for the page of a payment provider. Resolves only when the viewer comes back by the browser's
 * Back to the very page that was left, which goes on where it was. Where the browser has dropped that page, Back starts
 * the application anew, at the screen `from`.
 */
export async function leaveForPage(url: string, from: AppRoutes): Promise<void> {
  if (!isAnyBrowser) throw notSupported('Checkout payment');
  const page = checkLink(url);
  // A sign-up goes on by itself.
  const needsAddress = from !== AppRoutes.Registration;
  if (needsAddress) history.replaceState(history.state, '', getPaymentReturnUrl({}, from));
  const isBack = new Promise<boolean>((resolve) => {
    const stopListening = onPageReturn(() => {
      stopListening();
      resolve(true);
    });
  });
  location.assign(page);
  const hasReturned = await Promise.race([isBack, delay(MINUTE_MS)]);
  if (needsAddress) clearHash();
  if (hasReturned) return;
  throw new MWError(MWErrorType.UnknownError, 'The page of the payment provider does not open');
}
