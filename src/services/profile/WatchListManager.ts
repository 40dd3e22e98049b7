import type { Freshness } from '../../backoffice/core/adapter/ViewingOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { Timer } from '../../core/Timer';
import { MINUTE_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';
import { isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { compareByTitleAscending } from '../../model/media/mediaLists';
import { TitleType } from '../../model/media/mediaTypes';
import type { TitleObject } from '../../model/media/TitleObject';
import type { ListOwner } from './ProfileList';
import { ProfileList } from './ProfileList';

export interface WatchListOptions extends Freshness {
  readonly force?: boolean;
}

/** In the order in which the broadcasts of a title are shown. */
enum WatchListEventGroup {
  Live,
  TSTV,
  PVR,
  Future,
  Other,
}

/** Where the operator has switched the watch list off, it stays empty and asks for nothing. */
export class WatchListManager extends ProfileList<MediaObject> {
  private ids: ReadonlySet<string> = new Set();
  private isActive = false;
  private readonly isEnabled = mw.configuration.enabledWatchlist;
  private readonly nextSortTimer = new Timer();

  constructor(profile: ListOwner) {
    super(profile, 'WatchList');
  }

  get watchList(): readonly MediaObject[] {
    return this.items;
  }

  initialize(): void {
    this.isActive = true;
    this.scheduleNextSort();
  }

  uninitialize(): void {
    this.isActive = false;
    this.nextSortTimer.stop();
  }

  /** An episode is on it when its series is. */
  isOnWatchList(media: MediaObject): boolean {
    return this.ids.size > 0 && this.ids.has(boProxy.bo.getWatchlistMediaInfo(media).mediaId);
  }

  add(media: MediaObject): Promise<void> {
    return this.change('add', () => boProxy.bo.addMediaToWatchList(this.profile.data, media));
  }

  remove(media: readonly MediaObject[]): Promise<void> {
    return this.change('remove', () => boProxy.bo.removeMediaFromWatchList(this.profile.data, media));
  }

  async refresh({ force = false, ...options }: WatchListOptions = {}): Promise<void> {
    if (this.isEnabled) await this.load(force, () => mw.catalog.getWatchList(this.profile.data, options));
  }

  protected override isSame(items: readonly MediaObject[]): boolean {
    return items.length === this.items.length && items.every((media) => this.isOnWatchList(media));
  }

  protected override accept(items: readonly MediaObject[], isChanged: boolean): void {
    if (!isChanged) return;
    this.items = [...items].sort(compareByTitleAscending);
    this.ids = new Set(items.map(({ id }) => id));
    this.sortEvents();
  }

  private async change(verb: string, send: () => Promise<void>): Promise<void> {
    if (!this.isEnabled) return;
    try {
      await send();
      await this.refresh({ noCache: true });
    } catch (error) {
      Log.error(this.tag, `Failed to ${verb} media`, this.profile.id, error);
      throw error;
    }
  }

  private sortEvents(): void {
    for (const title of this.items.filter(isGuideTitle)) {
      title.events = title.events
        .filter((event) => getEventGroup(event) !== WatchListEventGroup.Other)
        .sort(compareEvents);
    }
    this.scheduleNextSort();
  }

  /** A broadcast that ends moves to another group, or drops out. */
  private scheduleNextSort(): void {
    this.nextSortTimer.stop();
    const nowMs = Date.now();
    const timesLeftMs = this.items
      .filter(isGuideTitle)
      .flatMap(({ events }) => events.map(({ end }) => end.getTime() - nowMs))
      .filter((leftMs) => leftMs >= 0);
    if (!this.isActive || timesLeftMs.length === 0) return;
    const delayMs = Math.max(Math.min(...timesLeftMs), mw.configuration.watchlistMinSortTimeout * MINUTE_MS);
    this.nextSortTimer.start(() => {
      this.sortEvents();
      this.notify('change');
    }, delayMs);
  }
}

function isGuideTitle(media: MediaObject): media is TitleObject {
  return isTitle(media) && media.type === TitleType.EPG;
}

function getEventGroup(event: EventObject): WatchListEventGroup {
  if (event.isNow) return WatchListEventGroup.Live;
  if (event.isFuture) return WatchListEventGroup.Future;
  if (event.isRecorded) return WatchListEventGroup.PVR;
  return event.hasTstv ? WatchListEventGroup.TSTV : WatchListEventGroup.Other;
}

function compareEvents(a: EventObject, b: EventObject): number {
  const order = getEventGroup(a) - getEventGroup(b) || a.start.getTime() - b.start.getTime();
  if (order !== 0) return order;
  const [first, second] = [a, b].map(({ channelId }) => mw.catalog.getChannelById(channelId));
  return first && second ? compareByTitleAscending(first, second) : 0;
}
