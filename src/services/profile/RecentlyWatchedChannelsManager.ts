import { KeyedQueue } from '../../core/KeyedQueue';
import { compactMap } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { readList, readRecord } from '../../core/wire';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { asyncStorage } from '../../platform/asyncStorage';
import { RecentlyWatchedChannelsEvent } from './listEvents';
import { ProfileList } from './ProfileList';

const TAG = 'StorageBasedRecentlyWatchedChannelsManager';
const LIMIT = 20;

interface RecentlyWatchedChannelEntry {
  readonly channelId: string;
  /** In milliseconds since the epoch. */
  readonly watchTime: number;
}

type Entries = readonly RecentlyWatchedChannelEntry[];

/** Shared, since a reload of the profiles makes a second manager of the same stored list. */
const turns = new KeyedQueue();

/** Kept on the device, the last watched first. A channel that the catalogue doesn't know stays stored, unseen. */
export class StorageBasedRecentlyWatchedChannelsManager extends ProfileList<ChannelObject> {
  get channels(): readonly ChannelObject[] {
    return this.items;
  }

  add(channelId: string): Promise<void> {
    return this.change((entries) => {
      // Put in front, not sorted by its time: a clock that was set back would drop the newest.
      const others = entries.filter((entry) => entry.channelId !== channelId);
      return [{ channelId, watchTime: Date.now() }, ...others].slice(0, LIMIT);
    });
  }

  remove(channelIds: readonly string[]): Promise<void> {
    return this.change((entries) => {
      const kept = entries.filter(({ channelId }) => !channelIds.includes(channelId));
      return kept.length < entries.length ? kept : undefined;
    });
  }

  refresh(force = false): Promise<void> {
    const { catalog } = mw;
    return this.load(force, this.readEntries(), (entries, isForced) => {
      const channels = compactMap(entries, ({ channelId }) => catalog.getChannelById(channelId));
      if (this.replaceItems(channels) || isForced)
        return this.notify(RecentlyWatchedChannelsEvent.RecentlyWatchedChannelsChange);
      Log.debug(
        TAG,
        'refresh: There is no need to update cached recently watched channels for profile',
        `${this.profile}`,
      );
    });
  }

  getStorageKey(): string {
    return `StorageBasedRecentlyWatchedChannelsManager-${this.profile.id}`;
  }

  private change(edit: (entries: Entries) => Entries | undefined): Promise<void> {
    const key = this.getStorageKey();
    return turns.run(key, async () => {
      const entries = edit(await this.readEntries());
      if (!entries) return;
      await asyncStorage
        .setPersistentItem(key, JSON.stringify(entries))
        .catch((error) => Log.error(TAG, 'setEntriesToStorage: Failed to set entries to storage - got error', error));
      await this.refresh();
    });
  }

  private async readEntries(): Promise<Entries> {
    try {
      const stored = await asyncStorage.getPersistentItem(this.getStorageKey());
      return readList(JSON.parse(stored ?? '[]'), 'entries').map((json) => {
        const entry = readRecord(json, 'entry');
        return { channelId: entry.text('channelId'), watchTime: entry.number('watchTime') };
      });
    } catch (error) {
      Log.error(TAG, 'getEntriesFromStorage: Failed to get entries from storage - got error', error);
      return [];
    }
  }
}
