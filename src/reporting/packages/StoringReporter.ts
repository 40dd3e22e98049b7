import { AbstractReporter } from '../AbstractReporter';
import type { PackageContent } from './AnalyticsClient';
import type { StoredEvent, StoredEvents } from './StoredEvents';

/** One whose events wait on the device until a package takes them along. */
export abstract class StoringReporter<Event extends StoredEvent = StoredEvent> extends AbstractReporter {
  /** Set by the sender: so many events wait now. */
  onStored?: (count: number) => void;

  protected abstract readonly events: StoredEvents<Event>;

  /** Those that are ready to be sent. */
  abstract fetchEvents(): Promise<readonly Event[]>;

  /** Puts some of them into a package, under their name there. */
  abstract pack(events: readonly Event[]): PackageContent;

  async forget(sent: readonly StoredEvent[]): Promise<void> {
    await this.events.remove(sent);
  }

  protected async store(event: Event): Promise<void> {
    const count = await this.events.put(event);
    this.onStored?.(count);
  }
}
