import { compactMap } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { readList, readRecord } from '../../core/wire';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { Storage } from '../../platform/asyncStorage';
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

  private async change(edit: (entries: Entries) => Entries | undefined): Promise<void> {
    await this.storage
      .change((stored) => edit(entriesFromStorage(stored)))
      .catch((error) => Log.error(TAG, 'setEntriesToStorage: Failed to set entries to storage - got error', error));
    await this.refresh();
  }

  private async readEntries(): Promise<Entries> {
    return entriesFromStorage(await this.storage.get());
  }

  private get storage(): Storage {
    return new Storage(this.getStorageKey());
  }
}

function entriesFromStorage(stored: unknown = []): Entries {
  try {
    return readList(stored, 'entries').map((json) => {
      const entry = readRecord(json, 'entry');
      return { channelId: entry.text('channelId'), watchTime: entry.number('watchTime') };
    });
  } catch (error) {
    Log.error(TAG, 'getEntriesFromStorage: Failed to get entries from storage - got error', error);
    return [];
  }
}
