/*
 * Relays link presses from the platform's push service to its own listeners. initialize subscribes
 * to the service and uninitialize takes that subscription back, while the module's listeners stay.
 * Without a push service initialize and getToken reject, whereas the other two methods resolve
 * quietly.
 */
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { notSupported } from '../../core/errors';
import type { PushNotifications } from '../../platform/notifications';
import { platformServices } from '../../platform/platformServices';
import type { PushNotificationEvents } from './systemEvents';
import { PushNotificationEvent } from './systemEvents';

function getPushService(): PushNotifications {
  if (!platformServices.pushNotifications) throw notSupported('Receiving push notifications');
  return platformServices.pushNotifications;
}

/** Push notifications. Its listeners outlast a sign-out. */
export class NotificationsModule extends EventEmitter<PushNotificationEvents> {
  private stopListening?: Unsubscribe;

  async initialize(): Promise<void> {
    const service = getPushService();
    // Subscribed before the service starts, so a press during the start is not missed. A repeated
    // call keeps the first subscription, or each press would be passed on twice.
    this.stopListening ??= service.onLinkPress((url) => this.notify(PushNotificationEvent.LinkPress, { url }));
    await service.initialize();
  }

  async uninitialize(): Promise<void> {
    this.stopListening?.();
    // Cleared so that the next initialize subscribes again.
    this.stopListening = undefined;
    await platformServices.pushNotifications?.uninitialize();
  }

  /** It may be empty, which is no token. */
  async getToken(): Promise<string> {
    return getPushService().getToken();
  }

  /** The link of the notification that started the application. */
  async getInitialNotificationUrl(): Promise<string | undefined> {
    return platformServices.pushNotifications?.getInitialNotificationUrl();
  }
}

export const notificationsModule = new NotificationsModule();
