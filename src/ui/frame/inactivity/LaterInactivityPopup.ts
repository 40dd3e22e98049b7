import { MINUTE_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import { zorvanExtra } from '../../kit/zorvanExtra';

/** Nobody is inactive in the first minute. */
export const LaterInactivityPopup = zorvanExtra(async () => {
  await delay(MINUTE_MS);
  return (await import('./InactivityPopup')).InactivityPopup;
});
