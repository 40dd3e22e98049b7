import { boProxy } from '../../backoffice/core/boProxy';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { LaterWork } from '../../core/LaterWork';
import { laterCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import type { OperatorPopup, PopupNotificationsEvents } from './popupEvents';

const loadWork = laterCode(() => import('./PopupNotificationWork'));

/** Messages that the operator pushes to the screen. They are shown one at a time, the oldest first. */
export class PopupNotification extends EventEmitter<PopupNotificationsEvents> {
  private readonly work = new LaterWork(loadWork, ({ PopupNotificationWork }) => new PopupNotificationWork(this));
  private stopListening?: Unsubscribe;

  /** The one to show. */
  get oldest(): OperatorPopup | undefined {
    return this.work.current?.oldest;
  }

  initialize(): void {
    this.stopListening ??= boProxy.notificationsManager?.on('NotificationReceived', (received) => {
      this.work
        .run((work) => work.take(received))
        .catch((error: unknown) => Log.error('PopupNotification', 'A message could not be read', error));
    });
  }

  /** Pending popups stay. */
  uninitialize(): void {
    this.stopListening?.();
    this.stopListening = undefined;
    this.clear();
  }

  /** They were meant for the account that signs out. */
  dropPending(): void {
    void this.work.tell((work) => work.dropPending());
  }

  confirmViewed(id: string): void {
    void this.work.tell((work) => work.confirmViewed(id));
  }
}
