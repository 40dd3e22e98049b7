import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { MINUTE_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { isAnyBrowser } from '../../platform/flags';
import { checkLink } from '../../platform/outsideLinks';

/**
 * Leaves the application for the page of a payment provider. Resolves only when the viewer comes back by the browser's
 * Back to the very page that was left, which goes on where it was.
 */
export async function leaveForPage(url: string): Promise<void> {
  if (!isAnyBrowser) throw notSupported('Checkout payment');
  const isBack = new Promise<boolean>((resolve) => {
    const onShown = ({ persisted }: PageTransitionEvent) => {
      if (!persisted) return;
      removeEventListener('pageshow', onShown);
      resolve(true);
    };
    addEventListener('pageshow', onShown);
  });
  location.assign(checkLink(url));
  if (await Promise.race([isBack, delay(MINUTE_MS)])) return;
  throw new MWError(MWErrorType.UnknownError, 'The page of the payment provider does not open');
}
