import { unique } from '../../core/lists';
import { Log } from '../../core/log';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';

const UPDATE_DELAY_MS = SECOND_MS;

/** Gathers events for a second from the first on, so that the many reads of a guide screen cause one request. */
export class EventBatch {
  private eventsToUpdate: EventObject[] = [];
  private readonly timer = new Timer();

  /** `update` gets each id once, and the number of events with their repeats. */
  constructor(private readonly update: (events: EventObject[], waitingCount: number) => Promise<void>) {}

  add(events: readonly EventObject[]): void {
    for (const event of events) this.eventsToUpdate.push(event);
    if (!this.timer.isRunning()) this.timer.start(() => this.send(), UPDATE_DELAY_MS);
  }

  /** What waits goes with the next batch. */
  stop(): void {
    this.timer.stop();
  }

  private send(): void {
    // It counts as running until this returns, and a listener of the update may already add to the next batch.
    this.timer.stop();
    const waiting = this.eventsToUpdate;
    this.eventsToUpdate = [];
    if (waiting.length === 0) return;
    this.update(unique(waiting, 'id'), waiting.length).catch((error) =>
      Log.error('EPG', 'Updating the state of events failed', error),
    );
  }
}
