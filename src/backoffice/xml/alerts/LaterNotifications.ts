import { EventEmitter } from '../../../core/EventEmitter';
import { LaterWork } from '../../../core/LaterWork';
import { laterCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import type { BackOfficeNotification, NotificationsManager } from '../../core/adapter/AlertOperations';
import type { NotificationSocket } from './NotificationSocket';

const loadSocket = laterCode(() => import('./NotificationSocket'));

/** What the back office pushes. The socket's code is in no hurry: nothing is shown of it before there is a screen. */
export class LaterNotifications
  extends EventEmitter<{ NotificationReceived: [BackOfficeNotification] }>
  implements NotificationsManager
{
  private readonly socket: LaterWork<NotificationSocket, typeof import('./NotificationSocket')>;

  constructor(findCustomerId: () => string | undefined) {
    super();
    this.socket = new LaterWork(
      loadSocket,
      ({ NotificationSocket }) =>
        new NotificationSocket(findCustomerId, (notification) => this.notify('NotificationReceived', notification)),
    );
  }

  start(): void {
    this.socket
      .run((socket) => socket.start())
      .catch((error: unknown) => Log.error('Notifications', 'No alerts', error));
  }

  stop(): void {
    void this.socket.tell((socket) => socket.stop());
  }
}
