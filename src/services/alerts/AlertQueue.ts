/*
 * Turns notifications from the back office into a list of current alerts. A new or updated alert
 * is fetched, converted and put in the list, which tells the listeners; a cancellation removes the
 * alerts it refers to. Fetches can overlap, so each notification gets a number, and the number
 * decides whether an answer may still change the list.
 */
import type { BackOfficeNotification } from '../../backoffice/core/adapter/AlertOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { ActionType, KELVMessageType, KELVNotificationType } from '../../backoffice/core/notificationTypes';
import type { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { EASAlert, EASEvents } from './alertEvents';
import { EASEvent } from './alertEvents';
import { createAlert } from './createAlert';

const TAG = 'EAS';

/** Fetches the alerts that the back office announces, and keeps them until they are removed. */
export class AlertQueue {
  /** The oldest first. */
  alerts: readonly EASAlert[] = [];
  private notificationCount = 0;
  /** By alert, the number of the last notification that told of it. An answer to an earlier one comes too late. */
  private readonly lastNotifications = new Map<string, number>();

  constructor(private readonly events: Pick<EventEmitter<EASEvents>, 'notify'>) {}

  async take(notification: BackOfficeNotification): Promise<void> {
    const { instanceId: id, notificationType, messageType, actionType, reference = [] } = notification;
    // Taken before anything is awaited, so the numbers follow the order of arrival and not the
    // order in which answers come back.
    const number = ++this.notificationCount;
    // A notification without a message type is treated as an alert.
    const isAlert = !messageType || messageType.toUpperCase() === KELVMessageType.CAP;
    if (notificationType !== KELVNotificationType.Message || !isAlert) {
      Log.info(TAG, 'Received not a CAP message', id, '- ignoring it');
    } else if (actionType === ActionType.New || actionType === ActionType.Update) {
      await this.fetch(id, number);
    } else if (actionType === ActionType.Cancel) {
      // A cancellation names its alerts in `reference`; its own `instanceId` is not used to find
      // them.
      for (const alertId of reference) {
        if (this.isLatest(alertId, number)) this.remove(alertId);
      }
    } else {
      Log.warn(TAG, 'Ignoring unsupported type of operation on the incoming CAP message', id);
    }
  }

  remove(id: string): void {
    // Makes a new array, so a list that someone has already read doesn't change under them.
    this.alerts = this.alerts.filter((alert) => alert.id !== id);
  }

  private async fetch(id: string, number: number): Promise<void> {
    Log.info(TAG, 'Requesting CAP message', id);
    // A rejected request passes through `take` to its caller, and the list stays as it was.
    const message = await boProxy.bo.getCAPMessage({ id, languages: mw.configuration.easLanguages });
    Log.info(TAG, 'Got CAP message', message.id);
    const alert = createAlert(message);
    if (!alert) Log.warn(TAG, 'Skipping from processing CAP message', message.id);
    else if (this.isLatest(alert.id, number)) this.put(alert);
  }

  private put(alert: EASAlert): void {
    // A known alert is replaced where it stands, which keeps the list in order of first arrival;
    // an unknown one goes to the end.
    const isKnown = this.alerts.some(({ id }) => id === alert.id);
    this.alerts = isKnown
      ? this.alerts.map((known) => (known.id === alert.id ? alert : known))
      : [...this.alerts, alert];
    Log.info(TAG, isKnown ? 'Updated EAS alert' : 'Received EAS alert', alert.id);
    this.events.notify(isKnown ? EASEvent.AlertUpdated : EASEvent.AlertReceived, alert);
  }

  /**
   * Also records the number when it passes, so it is more than a question. Example: update 1 is
   * being fetched when cancellation 2 arrives and records 2; the late answer to 1 finds 1 < 2 and
   * is dropped, so the cancelled alert doesn't return. For this the entry has to outlive the
   * alert's removal.
   */
  private isLatest(alertId: string, number: number): boolean {
    if (number < (this.lastNotifications.get(alertId) ?? 0)) return false;
    this.lastNotifications.set(alertId, number);
    return true;
  }
}
