import type { Freshness } from '../../backoffice/core/adapter/ViewingOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { broadcastNowMs } from '../../core/serverClock';
import { Timer } from '../../core/Timer';
import { MINUTE_MS } from '../../core/time';
import { isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { compareByTitleAscending } from '../../model/media/mediaLists';
import { TitleType } from '../../model/media/mediaTypes';
import type { TitleObject } from '../../model/media/TitleObject';
import { findNearestEndingAfterNow, sortEvents } from './broadcastOrder';
import { WatchListEvent } from './listEvents';
import type { ListOwner } from './ProfileList';
import { ProfileList } from './ProfileList';

const TAG = 'WatchList';

export interface WatchListOptions extends Freshness {
  /** Tells the listeners also when the items are the same: their words or locks may have changed. */
  readonly force?: boolean;
}

export function createWatchListManager(profile: ListOwner) {
  return mw.configuration.enabledWatchlist
    ? new EnabledWatchListManager(profile)
    : new DisabledWatchListManager(profile);
}

/** What the viewer has marked to watch later, by name. */
class EnabledWatchListManager extends ProfileList<MediaObject> {
  private ids: ReadonlySet<string> = new Set();
  private readonly nextSortTimer = new Timer();

  get watchList(): readonly MediaObject[] {
    return this.items;
  }

  override initialize(): void {
    super.initialize();
    // Broadcasts may have ended while somebody else was watching.
    this.sort();
  }

  override uninitialize(): void {
    super.uninitialize();
    this.nextSortTimer.stop();
  }

  /** An episode is on it when its series is. */
  isOnWatchList(media: MediaObject): boolean {
    return this.ids.size > 0 && this.ids.has(getListedId(media));
  }

  add(media: MediaObject): Promise<void> {
    Log.debug(TAG, `Adding media ${media} for profile ${this.profile}`);
    return this.change(
      `add media ${media}`,
      () => boProxy.bo.addMediaToWatchList(this.profile.data, media),
      () => new Set([...this.ids, getListedId(media)]),
    );
  }

  remove(media: readonly MediaObject[]): Promise<void> {
    Log.debug(TAG, `Removing ${media.length} media for profile ${this.profile}`);
    const removed = media.map(getListedId);
    return this.change(
      `remove ${media.length} media`,
      () => boProxy.bo.removeMediaFromWatchList(this.profile.data, media),
      () => new Set([...this.ids].filter((id) => !removed.includes(id))),
    );
  }

  async refresh({ force = false, ...options }: WatchListOptions = {}): Promise<void> {
    await this.load(force, mw.catalog.getWatchList(this.profile.data, options), (items, isForced) => {
      const isSame = items.length === this.items.length && items.every((media) => this.isOnWatchList(media));
      // Also the same ones: what can be replayed or is recorded wasn't known of the first, which a start reads.
      this.items = [...items].sort(compareByTitleAscending);
      this.ids = new Set(items.map(({ id }) => id));
      this.sort();
      if (!isSame || isForced) this.notify(WatchListEvent.WatchListChange);
    });
  }

  private async change(what: string, send: () => Promise<void>, getIds: () => ReadonlySet<string>): Promise<void> {
    try {
      await send();
    } catch (error) {
      Log.error(TAG, `Failed to ${what} for profile ${this.profile}`, error);
      // Some of several may be gone, and an answer that was lost says nothing.
      const isKnown = await this.refresh({ noCache: true, force: true }).then(
        () => true,
        () => false,
      );
      // Another device may have done it already.
      if (isKnown && getIds().size === this.ids.size) return;
      throw error;
    }
    Log.debug(TAG, `Managed to ${what} for profile ${this.profile}`);
    try {
      await this.refresh({ noCache: true, force: true });
    } catch (error) {
      // What was changed is changed: the icons say so, and the list itself comes with a later attempt.
      Log.warn(TAG, `The changed list could not be read for profile ${this.profile}`, error);
      this.ids = getIds();
      this.notify(WatchListEvent.WatchListChange);
    }
  }

  private sortAndNotify(): void {
    this.sort();
    this.notify(WatchListEvent.WatchListChange);
  }

  private sort(): void {
    const titles = this.items.filter(isGuideTitle);
    for (const title of titles) title.events = sortEvents(title.events);
    this.scheduleNextSort(titles);
  }

  /** A broadcast that ends moves to another group, or drops out. */
  private scheduleNextSort(titles: readonly TitleObject[]): void {
    this.nextSortTimer.stop();
    const timeoutMs = findSortTimeout(titles, broadcastNowMs());
    if (!this.isCurrent || timeoutMs === Infinity) return;
    const shortestMs = mw.configuration.watchlistMinSortTimeout * MINUTE_MS;
    this.nextSortTimer.start(() => this.sortAndNotify(), Math.max(timeoutMs, shortestMs));
  }
}

class DisabledWatchListManager extends ProfileList<MediaObject> {
  readonly watchList = this.items;

  constructor(profile: ListOwner) {
    super(profile);
    Log.info('DisabledWatchListManager', 'Watchlist feature is disabled for profile', `${profile}`);
  }

  isOnWatchList(): boolean {
    return false;
  }

  async add(): Promise<void> {}

  async remove(): Promise<void> {}

  async refresh(): Promise<void> {}
}

function getListedId(media: MediaObject): string {
  return boProxy.bo.getWatchlistMediaInfo(media).mediaId;
}

function isGuideTitle(media: MediaObject): media is TitleObject {
  return isTitle(media) && media.type === TitleType.EPG;
}

function findSortTimeout(titles: readonly TitleObject[], nowMs: number): number {
  return Math.min(...titles.map(({ events }) => findNearestEndingAfterNow(events, nowMs)));
}
