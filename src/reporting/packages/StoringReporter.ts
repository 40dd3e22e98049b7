import { AbstractReporter } from '../AbstractReporter';
import type { PackageContent } from './AnalyticsClient';
import type { StoredEvent, StoredEvents } from './StoredEvents';

/** One whose events wait on the device until a package takes them along. */
export abstract class StoringReporter<
  Event extends StoredEvent = StoredEvent,
  Content = PackageContent,
> extends AbstractReporter {
  abstract readonly events: StoredEvents<Event>;

  /** Puts some of them into a package, under their name there. */
  abstract pack(events: readonly Event[]): Content;

  override initialize(): Promise<void> {
    return this.events.open();
  }

  override uninitialize(): Promise<void> {
    return this.events.close();
  }
}
