import { LaterWork } from '../../core/LaterWork';
import { laterCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';

const loadWork = laterCode(() => import('./LiveEventStatusWork'));

export interface WatchedEvent {
  readonly id: string;
  readonly start: Date;
  readonly end: Date;
  /** The end is only assumed. */
  readonly hasFallbackEndDate?: boolean;
  readonly isNow: boolean;
}

export type StatusCallback = (status: { readonly isLive: boolean }) => void;

/** Tells the live events that are on screen when they go live and when they end. */
export class LiveEventStatusUpdater {
  /**
   * The back office says what is live. Otherwise the clock does, as on a cast receiver, which never initialises this.
   */
  usesApi = false;
  private readonly work = new LaterWork(loadWork, ({ LiveEventStatusWork }) => new LiveEventStatusWork(this));

  initialize(): void {
    this.usesApi = mw.configuration.liveEventLiveTimeWindowPollingEnabled;
  }

  uninitialize(): void {
    void this.work.tell((work) => work.reset());
  }

  addListener(event: WatchedEvent, callback: StatusCallback): void {
    this.work
      .run((work) => work.addListener(event, callback))
      .catch((error: unknown) => Log.error('LiveEventStatusUpdater', 'The event keeps its state', event.id, error));
  }

  removeListener(event: WatchedEvent, callback: StatusCallback): void {
    void this.work.tell((work) => work.removeListener(event, callback));
  }
}

export const liveEventStatusUpdater = new LiveEventStatusUpdater();
