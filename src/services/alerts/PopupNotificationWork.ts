/*
 * Keeps the operator's popups by id and tells the emitter it was given which one to show. `take`
 * sorts a notification into storing, withdrawing or ignoring, and after a change by `take` or
 * `confirmViewed` the oldest popup left is announced again, even if it is the same as before. An
 * empty store announces nothing.
 */
import type { BackOfficeNotification } from '../../backoffice/core/adapter/AlertOperations';
import { ActionType, KELVMessageType, KELVNotificationType } from '../../backoffice/core/notificationTypes';
import { decodeBase64 } from '../../core/base64';
import type { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { readRecord } from '../../core/wire';
import type { OperatorPopup, PopupNotificationsEvents } from './popupEvents';
import { PopupNotificationsEvent } from './popupEvents';

const TAG = 'PopupNotification';

/** Holds the messages until the viewer has seen them. */
export class PopupNotificationWork {
  /**
   * A map keeps the order of insertion, and setting an id that it already has keeps its place. A
   * corrected message therefore does not fall behind newer ones.
   */
  private readonly notifications = new Map<string, OperatorPopup>();

  constructor(private readonly popups: EventEmitter<PopupNotificationsEvents>) {}

  get oldest(): OperatorPopup | undefined {
    return [...this.notifications.values()][0];
  }

  /**
   * Tells listeners nothing, unlike `confirmViewed`.
   */
  dropPending(): void {
    this.notifications.clear();
  }

  confirmViewed(id: string): void {
    this.notifications.delete(id);
    this.showOldest();
  }

  take({ instanceId: id, notificationType, messageType, actionType, payload = '' }: BackOfficeNotification): void {
    if (notificationType !== KELVNotificationType.Message || messageType !== KELVMessageType.Popup || !id) {
      Log.info(TAG, 'Received not a Popup message', id, '- ignoring it');
    } else if (actionType === ActionType.New || actionType === ActionType.Update) {
      // The content is read before the map is touched, so a payload that cannot be parsed throws
      // and leaves the earlier version in place.
      this.notifications.set(id, { id, content: contentFromPayload(payload) });
      this.showOldest();
    } else if (actionType === ActionType.Cancel) {
      this.confirmViewed(id);
    } else {
      Log.warn(TAG, 'Ignoring unsupported type of operation on the incoming message', id);
    }
  }

  private showOldest(): void {
    const { oldest } = this;
    if (oldest) this.popups.notify(PopupNotificationsEvent.Update, oldest);
  }
}

/** In the viewer's language if the operator has written it in that, or else in one that it has. */
function contentFromPayload(payload: string): OperatorPopup['content'] {
  const popup = readRecord(JSON.parse(decodeBase64(payload)), 'popup');
  const { language, configuration } = mw;
  // The order is the preference: interface language, default language, then whatever the payload
  // holds, in its own order.
  const languages = [language.uiLanguage, configuration.defaultUILanguage, ...Object.keys(popup.fields)];
  const texts = popup.optionalRecord(languages.find((name) => popup.has(name)) ?? '');
  return { title: texts?.optionalText('Title'), message: texts?.optionalText('Message') };
}
