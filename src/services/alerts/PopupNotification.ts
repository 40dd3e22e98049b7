import { boProxy } from '../../backoffice/core/boProxy';
import { EventEmitter } from '../../core/EventEmitter';
import { notSupported } from '../../core/errors';
import { Log } from '../../core/log';

/** Messages that the operator pushes to the screen, switched off. */
export class PopupNotification extends EventEmitter<Record<never, never>> {
  initialize(): void {
    if (boProxy.notificationsManager) Log.warn('PopupNotification', 'initialize:', notSupported('Showing a message'));
  }

  uninitialize(): void {
    this.clear();
  }
}
