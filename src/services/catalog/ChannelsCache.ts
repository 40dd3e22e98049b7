import { boProxy } from '../../backoffice/core/boProxy';
import { isUnreachableError } from '../../backoffice/core/errorKinds';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { compactMap, unique } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { Location } from '../../model/media/ChannelObject';
import { isEvent, isRecording } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { CustomerEvent } from '../customer/customerEvents';
import { ChannelsCacheEvent } from './catalogEvents';
import type { EntitledProducts } from './EntitledProducts';
import { Lineup } from './Lineup';

const TAG = 'ChannelsCache';
const QUICK_RETRY_MS = 5 * SECOND_MS;

export interface ChannelsQuery {
  readonly genre?: string;
}

/** The customer's line-up. It refreshes itself from the first read on, and a failed refresh keeps what it has. */
export class ChannelsCache extends EventEmitter<Record<ChannelsCacheEvent, []>> {
  /** Of the profile's favourite and recent channels, which are looked up in each new line-up. Never rejects. */
  profileListsRefresh?: Promise<unknown>;
  private lineup = new Lineup();
  private lineupProfileId: string | undefined;
  private notEntitledChannelsById = new Map<string, ChannelObject>();
  /** Nothing has been loaded, or somebody knows that it has changed: readers wait for a refresh that is running. */
  private isOutdated = true;
  /** No refresh is running or timed, so the next read starts one. */
  private isIdle = true;
  private lastRefreshDate: Date | undefined;
  private lastRefreshError: MWError | undefined;
  private refreshInProgress: Promise<void> | undefined;
  /** Only the refresh of this number may change anything. */
  private refreshNumber = 0;
  private networkConnectionProblemNotified = false;
  private cancelNextRefresh?: Unsubscribe;
  private isDiscarded = false;

  constructor(private readonly entitledProducts: EntitledProducts) {
    super();
  }

  /** Fails with a refresh that it waits for. Between two tries it answers what is held, which may be nothing. */
  async getChannels({ genre }: ChannelsQuery = {}): Promise<readonly ChannelObject[]> {
    if (this.isIdle) await this.refresh();
    else if (this.isOutdated) await this.refreshInProgress;

    if (!this.lastRefreshDate) {
      Log.error(TAG, 'Channels list cache is empty and we failed to refresh one', this.lastRefreshError);
      return [];
    }
    const { channels, channelsByGenre } = this.lineup;
    Log.debug(TAG, 'Found cached channels list with', channels.length, 'channels from', this.lastRefreshDate);
    if (!genre) return channels;
    const ofGenre = channelsByGenre.get(genre) ?? [];
    Log.debug(TAG, ofGenre.length, `channels left after filtering by genre "${genre}"`);
    return ofGenre;
  }

  getChannelById(id: string): ChannelObject | undefined {
    return this.lineup.channelsById.get(id) ?? this.notEntitledChannelsById.get(id);
  }

  isChannelEntitled(id: string): boolean {
    return this.lineup.channelsById.has(id);
  }

  getSortedChannelsIds(): readonly string[] {
    return this.lineup.sortedChannelsIds;
  }

  getChannelsGenres(): readonly string[] {
    return this.lineup.channelsGenres;
  }

  hasChannels(): boolean {
    return this.lineup.channels.length > 0;
  }

  /** Fetches the unknown channels of the events and recordings among the items. Never rejects. */
  updateNotEntitledChannels(items: readonly (MediaObject | undefined)[]): Promise<void> {
    const ids = compactMap(items, (item) => (isEvent(item) || isRecording(item) ? item.channelId : undefined));
    return this.updateNotEntitledChannelsByIds(ids.filter((id) => id && !this.getChannelById(id)));
  }

  async updateNotEntitledChannelsByIds(ids: readonly string[]): Promise<void> {
    if (ids.length === 0) return;
    // Taken before the wait: an answer that outlives a reload goes into a table that nobody reads any more.
    const table = this.notEntitledChannelsById;
    try {
      for (const channel of await boProxy.bo.getChannelsByIds(unique(ids))) table.set(channel.id, channel);
    } catch (error) {
      Log.error(TAG, 'Failed to fetch not entitled channel, got error', error);
    }
  }

  /**
   * For a line-up that is known to have changed. The old one serves until the new one is there, unless it was loaded
   * for another profile.
   */
  reload(): Promise<void> {
    if (mw.customer.currentProfile?.id !== this.lineupProfileId) this.forgetLineup();
    this.notEntitledChannelsById = new Map();
    this.networkConnectionProblemNotified = false;
    this.isOutdated = true;
    return this.refresh();
  }

  /** For good: the answer of a refresh that is under way is dropped, and a late reader starts no new one. */
  uninitialize(): void {
    this.isDiscarded = true;
    this.cancelNextRefresh?.();
    this.refreshNumber++;
    this.refreshInProgress = undefined;
    this.notEntitledChannelsById = new Map();
    this.forgetLineup();
  }

  private forgetLineup(): void {
    this.lineup = new Lineup();
    this.lastRefreshDate = undefined;
  }

  /** Replaces a refresh that is under way. Whoever waits for that one gets the outcome of this one. */
  private refresh(): Promise<void> {
    if (this.isDiscarded) return Promise.resolve();
    const startDate = new Date();
    Log.debug(TAG, 'Refreshing channels list at', startDate, 'previous refresh was', this.lastRefreshDate ?? 'never');
    this.cancelNextRefresh?.();
    this.isIdle = false;
    const number = ++this.refreshNumber;
    const isCurrent = () => number === this.refreshNumber;
    this.refreshInProgress = this.load(isCurrent).then(
      () => (isCurrent() ? this.onRefreshed(startDate) : this.refreshInProgress),
      (error) => (isCurrent() ? this.onRefreshFailed(MWError.fromUnknown(error)) : this.refreshInProgress),
    );
    return this.refreshInProgress;
  }

  private async load(isCurrent: () => boolean): Promise<void> {
    const profileId = mw.customer.currentProfile?.id;
    await this.entitledProducts.refresh();
    if (!isCurrent()) return;
    const channels = await boProxy.bo.getChannels();
    if (!isCurrent()) return;
    const { isDVBCapable, channelLocationsForAllAppsEnabled } = mw.configuration;
    const needsLocations = channels.length > 0 && (isDVBCapable || channelLocationsForAllAppsEnabled);
    const locations = needsLocations ? await boProxy.bo.getChannelUrls() : undefined;
    if (!isCurrent()) return;

    for (const channel of channels) channel.location = locations?.get(channel.id) ?? new Location();
    this.lineup = new Lineup(channels);
    this.lineupProfileId = profileId;
    const profile = mw.customer.getCurrentProfile();
    // Not waited for: it would add a round trip to every start, and could hang where the channels are at hand.
    this.profileListsRefresh = Promise.all([
      profile.refreshFavoriteChannels(),
      profile.refreshRecentlyWatchedChannels(),
    ]).catch((error) => Log.error(TAG, 'refresh: failed to refreshFavoriteChannels', error));
  }

  private onRefreshed(startDate: Date): void {
    this.refreshInProgress = undefined;
    this.lastRefreshDate = startDate;
    this.lastRefreshError = undefined;
    this.networkConnectionProblemNotified = false;
    this.isOutdated = false;
    Log.debug(TAG, 'Refreshed channels list with', this.lineup.channels.length, 'channels at', startDate);
    this.scheduleNextRefresh();
    this.notify(ChannelsCacheEvent.Refreshed);
  }

  private onRefreshFailed(error: MWError): never {
    this.refreshInProgress = undefined;
    this.lastRefreshError = error;
    const isUnreachable = isUnreachableError(error);
    if (error.type === MWErrorType.DeviceUnregistered) {
      this.isIdle = true;
      this.cancelNextRefresh = mw.customer.once(CustomerEvent.DeviceRegistered, () => this.refreshUnasked());
    } else {
      this.scheduleNextRefresh(isUnreachable && (this.isOutdated || !this.hasChannels()) ? QUICK_RETRY_MS : undefined);
    }
    if (isUnreachable && !this.networkConnectionProblemNotified) {
      this.networkConnectionProblemNotified = true;
      this.notify(ChannelsCacheEvent.NetworkConnectionError);
    }
    throw error;
  }

  private scheduleNextRefresh(ms = mw.configuration.epgChannelRefreshInterval * MINUTE_MS): void {
    if (!(ms > 0)) return;
    Log.debug(TAG, 'Scheduling next channels list refresh in', ms, 'ms');
    this.cancelNextRefresh = startTimer(ms, () => this.refreshUnasked());
  }

  private refreshUnasked(): void {
    this.refresh().catch((error) => Log.error(TAG, 'Failed to refresh channels cache, got error', error));
  }
}
