import type { EventSource } from '../../../core/EventEmitter';
import type { CAPMessage } from '../../../model/CAPMessage';

export interface BackOfficeNotification {
  readonly instanceId: string;
  readonly notificationType: string;
  readonly messageType?: string;
  readonly actionType?: string;
  readonly payload?: string;
  /** The alerts that a `Cancel` withdraws. */
  readonly reference?: readonly string[];
}

/** The channel over which a back office pushes alerts and messages. */
export interface NotificationsManager extends EventSource<{ NotificationReceived: [BackOfficeNotification] }> {
  start(): void;
  stop(): void;
}

export interface AlertOperations {
  getNotificationsManager(): NotificationsManager | null;
  /** Without languages, in all that it has. */
  getCAPMessage(query: { readonly id: string; readonly languages: readonly string[] }): Promise<CAPMessage>;
}
