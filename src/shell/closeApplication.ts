import { isNotSupportedError } from '../core/errors';
import { Log } from '../core/log';
import { mw } from '../core/mw';

/** A launcher and a page in a browser refuse, which is no fault. */
export function closeApplication(): void {
  mw.system.closeApp().catch((error: unknown) => {
    if (!isNotSupportedError(error)) Log.error('SystemUtils', 'Close app failed', error);
  });
}
