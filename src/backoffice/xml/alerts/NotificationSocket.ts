import type { Fields } from '../../../core/lenient';
import { dateOf, fieldsOf, idOf, textOf, textsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { randomBetween } from '../../../core/random';
import { broadcastNowMs } from '../../../core/serverClock';
import { MINUTE_MS } from '../../../core/time';
import { isRecord } from '../../../core/wire';
import { AutoRetry } from '../../../platform/AutoRetry';
import { platformServices } from '../../../platform/platformServices';
import type { Socket } from '../../../platform/sockets';
import { adapterContext } from '../../core/AdapterContext';
import type { BackOfficeNotification } from '../../core/adapter/AlertOperations';
import { findDeviceId } from '../../core/deviceIdentifiers';
import { ListenerParameter, PING } from '../protocol/notification';

const TAG = 'NotificationSocket';

/** A television that has waited for hours must still hear of a flood in time. */
const LONGEST_PAUSE_MS = 5 * MINUTE_MS;

/** Listens to what the back office pushes. While its server is away it goes on trying, more and more seldom. */
export class NotificationSocket {
  private isStarted = false;
  private socket?: Socket;
  private pings?: ReturnType<typeof setInterval>;
  private failureCount = 0;
  private readonly retry = new AutoRetry(
    () => this.connect(),
    (attempts) => {
      const { NotificationsRetryInterval: pauseMs, NotificationsMaxRetries: most } = getSettings();
      // A server that starts again has lost all devices in the same second.
      if (attempts === 0) return randomBetween(0, pauseMs);
      const growingMs = pauseMs * 2 ** Math.max(0, attempts - most + 1);
      return Math.max(pauseMs, Math.min(growingMs, LONGEST_PAUSE_MS));
    },
  );

  constructor(
    private readonly findCustomerId: () => string | undefined,
    private readonly receive: (notification: BackOfficeNotification) => void,
  ) {}

  start(): void {
    if (!this.isStarted) this.connect();
  }

  stop(): void {
    this.isStarted = false;
    this.failureCount = 0;
    this.retry.reset();
    this.release();
  }

  private connect(): void {
    const url = this.findAddress();
    // Whoever signs in later starts it again.
    this.isStarted = url !== undefined;
    if (!url) return;
    try {
      const socket = platformServices.openSocket(url);
      this.socket = socket;
      socket.onopen = () => this.onOpen(socket);
      socket.onmessage = ({ data }) => this.read(data);
      socket.onerror = () => Log.warn(TAG, 'The socket has failed');
      socket.onclose = () => this.onClose();
    } catch (error) {
      Log.error(TAG, 'Not an address of a socket:', url, error);
    }
  }

  private findAddress(): string | undefined {
    const { NotificationsServerURL: url } = getSettings();
    const customerId = this.findCustomerId();
    const deviceId = findDeviceId();
    if (url && customerId && deviceId) {
      return `${url}?${ListenerParameter.CustomerId}=${customerId}&${ListenerParameter.CpeId}=${deviceId}`;
    }
    Log.info(TAG, 'There is no notifications server, or nobody to listen', { url, customerId, deviceId });
    return undefined;
  }

  private onOpen(socket: Socket): void {
    Log.debug(TAG, 'Connected');
    this.failureCount = 0;
    this.retry.reset();
    const { NotificationsPingInterval: intervalMs } = getSettings();
    if (intervalMs > 0) this.pings = setInterval(() => socket.send(PING), intervalMs);
  }

  private onClose(): void {
    this.release();
    this.failureCount += 1;
    if (this.failureCount === getSettings().NotificationsMaxRetries + 1) {
      Log.warn(TAG, `Failed to connect to notifications server after ${this.failureCount} attempts`);
    }
    this.retry.schedule();
  }

  private release(): void {
    clearInterval(this.pings);
    const { socket } = this;
    this.socket = undefined;
    if (!socket) return;
    socket.onopen = socket.onmessage = socket.onclose = null;
    socket.close();
  }

  private read(data: unknown): void {
    try {
      const { Notification } = fieldsOf(JSON.parse(textOf(data)));
      if (!isRecord(Notification)) Log.warn(TAG, 'A message without a notification is ignored');
      else if (isDue(Notification)) this.receive(notificationFromJson(Notification));
      else Log.info(TAG, 'A notification outside of its delivery window is ignored', Notification.InstanceId);
    } catch (error) {
      Log.error(TAG, 'A notification could not be read', error);
    }
  }
}

function isDue({ DeliveryWindowStart, DeliveryWindowEnd }: Fields): boolean {
  const start = dateOf(DeliveryWindowStart);
  const end = dateOf(DeliveryWindowEnd);
  const now = new Date(broadcastNowMs());
  return !start || !end || (start <= now && now < end);
}

function notificationFromJson(json: Fields): BackOfficeNotification {
  return {
    instanceId: idOf(json.InstanceId),
    notificationType: textOf(json.NotificationType),
    messageType: textOf(json.MessageType),
    actionType: textOf(json.ActionType),
    payload: textOf(json.Payload),
    reference: textsOf(json.Reference),
  };
}

function getSettings() {
  return adapterContext.settings.notificationService;
}
