import { Log } from '../../core/log';
import { queued } from '../../core/queued';
import { asyncStorage } from '../../platform/asyncStorage';
import { platformServices } from '../../platform/platformServices';

/** With a collector that never answers the list must end somewhere. The oldest events go. */
const MOST_KEPT = 1000;

export interface StoredEvent {
  readonly eventId: string;
}

/** Waits on the device until it is sent. All tabs share the list, and it tells who has watched what. */
export class StoredEvents<Event extends StoredEvent = StoredEvent> {
  /** The whole list, while the device takes none: it may be full, or its viewer signs out. */
  private untaken?: { readonly owner: string; readonly events: Event[] };
  private readonly inTurn = queued((task: () => Promise<void>) => asyncStorage.takeTurn(task));

  constructor(private readonly key: string) {}

  /** The oldest first. */
  async fetchAll(): Promise<Event[]> {
    if (this.untaken?.owner === asyncStorage.getOwner()) return this.untaken.events;
    const text = await this.read();
    return text ? JSON.parse(text) : [];
  }

  /** Adds it, or replaces what it was before. Answers how many there are. */
  async put(event: Event): Promise<number> {
    let count = 0;
    await this.change((events) => {
      const byId = new Map(events.map((stored) => [stored.eventId, stored])).set(event.eventId, event);
      count = byId.size;
      return [...byId.values()];
    });
    return count;
  }

  async remove(removed: readonly StoredEvent[]): Promise<void> {
    if (removed.length === 0) return;
    const ids = new Set(removed.map(({ eventId }) => eventId));
    await this.change((events) => events.filter(({ eventId }) => !ids.has(eventId)));
  }

  change(edit: (events: Event[]) => Event[]): Promise<void> {
    const owner = asyncStorage.getOwner();
    return this.inTurn(async () => {
      // Nothing of one viewer may reach the list of the next.
      if (owner !== asyncStorage.getOwner()) return;
      const events = edit(await this.fetchAll()).slice(-MOST_KEPT);
      const text = JSON.stringify(events);
      await asyncStorage
        .setSecureItem(this.key, text)
        .catch((error) => Log.warn('StoredEvents', 'Kept in memory only', this.key, error));
      this.untaken = (await this.read()) === text ? undefined : { owner, events };
    });
  }

  /** As the other tabs have left it. */
  private async read(): Promise<string | undefined> {
    return platformServices.storage.fetchSharedItem?.(this.key) ?? asyncStorage.getSecureItem(this.key);
  }
}
