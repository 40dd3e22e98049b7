import { boProxy } from '../../backoffice/core/boProxy';
import { EventEmitter } from '../../core/EventEmitter';
import { notSupported } from '../../core/errors';
import { Log } from '../../core/log';

/** Emergency alerts, switched off. */
export class EAS extends EventEmitter<Record<never, never>> {
  initialize(): void {
    if (boProxy.notificationsManager) Log.warn('EAS', 'initialize:', notSupported('Showing emergency alerts'));
  }

  uninitialize(): void {
    this.clear();
  }
}
