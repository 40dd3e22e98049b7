import type { ActionType, KELVMessageType, KELVNotificationType } from '../../core/notificationTypes';

/** What the client sends now and then, so that nobody on the way takes the connection for a dead one. */
export const PING = 'ping';

/** Who listens, in the query of the socket's address. */
export enum ListenerParameter {
  CustomerId = 'CustomerId',
  CpeId = 'CpeId',
}

/** What a message of the socket says, as JSON. */
export interface NotificationMessage {
  readonly Notification: NotificationJson;
}

export interface NotificationJson {
  /** Of an alert, the id under which its text can be asked for. */
  readonly InstanceId: string;
  readonly NotificationType: `${KELVNotificationType}`;
  /** Without one it is an alert. */
  readonly MessageType?: `${KELVMessageType}`;
  readonly ActionType: `${ActionType}`;
  /** The alerts that a "Cancel" withdraws. */
  readonly Reference?: readonly string[];
  /** Of a popup: `{ "en": { "Title", "Message" } }` as JSON in Base64. */
  readonly Payload?: string;
  /** ISO 8601. Outside its window a notification is void. */
  readonly DeliveryWindowStart?: string;
  readonly DeliveryWindowEnd?: string;
}
