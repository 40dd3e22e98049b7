import type { BackOfficeNotification } from '../../backoffice/core/adapter/AlertOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { loadCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { AlertQueue } from './AlertQueue';
import type { EASAlert, EASEvents } from './alertEvents';

/** Public emergency alerts, until the viewer has closed them. What reads them is loaded with the first notification. */
export class EAS extends EventEmitter<EASEvents> {
  private queue?: AlertQueue;
  private stopListening?: Unsubscribe;

  /** The oldest one. */
  get firstAlert(): EASAlert | undefined {
    return this.queue?.alerts[0];
  }

  initialize(): void {
    if (!mw.configuration.easEnabled) return;
    this.stopListening ??= boProxy.notificationsManager?.on('NotificationReceived', (received) => {
      this.take(received).catch((error: unknown) => Log.error('EAS', 'An alert could not be read', error));
    });
  }

  /** The alerts stay. */
  uninitialize(): void {
    this.stopListening?.();
    this.stopListening = undefined;
    this.clear();
  }

  /** Answers the alert that is to be shown next. */
  confirmViewed({ id }: EASAlert): EASAlert | undefined {
    this.queue?.remove(id);
    return this.firstAlert;
  }

  private async take(notification: BackOfficeNotification): Promise<void> {
    const { AlertQueue } = await loadCode(import('./AlertQueue'));
    this.queue ??= new AlertQueue(this);
    await this.queue.take(notification);
  }
}
