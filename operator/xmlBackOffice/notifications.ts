/*
 * Keeps what is currently announced and sends each change to the connected WebSocket clients. A
 * connection enters through accept, which remembers it until it closes; announce and withdraw
 * first update the map and then push one message to whoever is connected at that moment. Earlier
 * announcements are not sent again to a client that connects later. Announcements that come in as
 * JSON are checked by announcementFromJson, which refuses a wrong kind or texts without a known
 * language.
 */
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { ActionType, KELVMessageType, KELVNotificationType } from '../../src/backoffice/core/notificationTypes';
import type { NotificationJson, NotificationMessage } from '../../src/backoffice/xml/protocol/notification';
import { encodeObject } from '../../src/core/base64';
import type { Language } from '../language';
import { LANGUAGES } from '../language';
import { orNotFound, Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import { isRecord, optionalText, requireText } from '../server/request';

export interface Announcement {
  readonly id: string;
  /** An alert lies above everything, and a message is a popup. */
  readonly kind: 'alert' | 'message';
  readonly texts: Readonly<Partial<Record<Language, { readonly title: string; readonly text: string }>>>;
  /** Of an alert: what is played with it. */
  readonly soundUrl?: string;
}

const MESSAGE_TYPES = { alert: KELVMessageType.CAP, message: KELVMessageType.Popup } as const;

/** Pushes what the operator has to say to all devices that listen. */
export class Notifications {
  /** By id. A notification only names an alert, and whoever hears of it asks for the text. */
  readonly announced = new Map<string, Announcement>();
  /**
   * With noServer it opens no port of its own, so the owner of the HTTP server has to hand each
   * upgrade request to accept.
   */
  private readonly server = new WebSocketServer({ noServer: true });
  /**
   * Each client with the raw connection beneath it, which hangUp needs.
   */
  private readonly listeners = new Map<WebSocket, Duplex>();

  accept(request: IncomingMessage, socket: Duplex, head: Buffer): void {
    this.server.handleUpgrade(request, socket, head, (client) => {
      this.listeners.set(client, socket);
      // Without this, push would go on sending to clients that are gone.
      client.onclose = () => this.listeners.delete(client);
    });
  }

  /** Again under the same id: its text has changed. */
  announce(announcement: Announcement): void {
    const { id, kind, texts } = announcement;
    // Has to be asked before the map is set, or even the first announcement would go out as an
    // Update.
    const isKnown = this.announced.has(id);
    this.announced.set(id, announcement);
    // For example, { en: { title: 'Flood', text: 'Go north' } } becomes en with Title "Flood" and
    // Message "Go north". Only a popup carries this as its payload.
    const popupTexts = Object.entries(texts).map(([language, { title, text }]) => [
      language,
      { Title: title, Message: text },
    ]);
    this.push({
      InstanceId: id,
      NotificationType: KELVNotificationType.Message,
      MessageType: MESSAGE_TYPES[kind],
      ActionType: isKnown ? ActionType.Update : ActionType.New,
      Payload: kind === 'message' ? encodeObject(Object.fromEntries(popupTexts)) : undefined,
    });
  }

  withdraw(id: string): void {
    // Fetched before it is deleted, because the Cancel message still needs its kind.
    const announcement = orNotFound(this.announced.get(id), 'announcement');
    this.announced.delete(id);
    this.push({
      InstanceId: id,
      NotificationType: KELVNotificationType.Message,
      MessageType: MESSAGE_TYPES[announcement.kind],
      ActionType: ActionType.Cancel,
      Reference: [id],
    });
  }

  hangUp(): void {
    // Cuts the raw connections without a closing handshake. The entries leave the map through
    // onclose.
    for (const socket of this.listeners.values()) socket.destroy();
  }

  private push(Notification: NotificationJson): void {
    const message: NotificationMessage = { Notification };
    for (const client of this.listeners.keys()) client.send(JSON.stringify(message));
  }
}

export function announcementFromJson({ id, kind, texts, soundUrl }: JsonRecord): Announcement {
  if (kind !== 'alert' && kind !== 'message') throw invalid('kind', '"alert" or "message"');
  if (!isRecord(texts)) throw invalid('texts', 'a record');
  // A listed language whose entry is no record is skipped, and keys outside LANGUAGES are never
  // read.
  const known = LANGUAGES.flatMap((language) => {
    const entry = texts[language];
    if (!isRecord(entry)) return [];
    return [[language, { title: requireText(entry.title, 'title'), text: requireText(entry.text, 'text') }]];
  });
  if (known.length === 0) throw invalid('texts', `one of ${LANGUAGES.join(', ')}`);
  return { id: requireText(id, 'id'), kind, texts: Object.fromEntries(known), soundUrl: optionalText(soundUrl) };
}

function invalid(name: string, expected: string): Refusal {
  return new Refusal(HttpStatus.BadRequest, `${name}: expected ${expected}`);
}
