import { createDelegatedPromise } from '../../core/delegatedPromise';
import { Log } from '../../core/log';
import { waitAtMost } from '../../core/timers';
import type { NanoCDNReceiver } from '../../platform/cdnLibrary';

const TAG = 'NanoCDN';
const DISCOVERY_TIMEOUT_MS = 10_000;

/** Waits, once and for a limited time, for the library to tell whether the home network has a cache. */
export class NanoCDNHandler {
  /** False when the library has not answered in time. */
  readonly isAnswered: Promise<boolean>;
  readonly nanoCDNReceiver: NanoCDNReceiver;

  constructor(timeoutMs = DISCOVERY_TIMEOUT_MS) {
    const { promise, delegate } = createDelegatedPromise<boolean>();
    this.isAnswered = waitAtMost(timeoutMs, promise).then(Boolean);
    this.nanoCDNReceiver = {
      onNanoCDNFound(cache, details) {
        Log.info(TAG, 'onNanoCDNFound', cache, details);
        delegate.resolve(true);
      },
      onNanoCDNNotFound(details) {
        Log.info(TAG, 'onNanoCDNNotFound', details);
        delegate.resolve(true);
      },
      onNanoCDNLost: () => Log.info(TAG, 'onNanoCDNLost'),
    };
  }
}
