import type { Unsubscribe } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { readRecord } from '../../core/wire';
import type { ProfileData } from '../../model/account/profile';
import type { ModelProfile } from '../../model/ModelContext';
import type { MediaObject } from '../../model/media/MediaObject';
import { createLocalSettings } from '../../platform/asyncStorage';
import { ContinueWatchingManager } from './ContinueWatchingManager';
import type { ChannelList } from './channelList';
import { ChannelListType } from './channelList';
import { FavoriteChannelsManager } from './FavoriteChannelsManager';
import { PCDisableTimer } from './PCDisableTimer';
import { ProfileSettings } from './ProfileSettings';
import { ProfileEvent } from './profileEvents';
import { RecentlyWatchedChannelsManager } from './RecentlyWatchedChannelsManager';
import { RecentRecordingsManager } from './RecentRecordingsManager';
import type { WatchListOptions } from './WatchListManager';
import { WatchListManager } from './WatchListManager';

const TAG = 'Profile';
const CURRENT_CHANNEL_LIST = 'currentChannelList';
const LAST_PLAYED_CHANNEL_ID = 'Catalog-lastPlayedChannelId';
const ALL_CHANNELS: ChannelList = { type: ChannelListType.All };

const logFailure = (message: string) => (error: unknown) => Log.error(TAG, message, error);

/** One viewer of the account, with the lists that are that viewer's own. Only the current profile is initialised. */
export class Profile extends ProfileSettings implements ModelProfile {
  private readonly watchListManager = new WatchListManager(this);
  private readonly continueWatchingManager = new ContinueWatchingManager(this);
  private readonly favoriteChannelsManager = new FavoriteChannelsManager(this);
  private readonly recentlyWatchedManager = new RecentlyWatchedChannelsManager(this);
  private readonly recentRecordingsManager = new RecentRecordingsManager(this);
  private readonly pcDisableTimer: PCDisableTimer;
  private readonly localSettings = createLocalSettings(() => `PROFILE_${this.id}_`);
  private readonly subscriptions: Unsubscribe[] = [];
  private currentChannelList?: ChannelList;

  /** The date is that of the object which this one replaces: no back office knows of it. */
  constructor(data: ProfileData, pcTemporarilyDisabledStopDate?: Date) {
    super(data);
    this.pcDisableTimer = new PCDisableTimer(pcTemporarilyDisabledStopDate);
  }

  get watchList() {
    return this.watchListManager.watchList;
  }

  get continueWatchingList() {
    return this.continueWatchingManager.list;
  }

  get favoriteChannels() {
    return this.favoriteChannelsManager.channels;
  }

  get recentlyWatchedChannels() {
    return this.recentlyWatchedManager.channels;
  }

  get recentRecordings() {
    return this.recentRecordingsManager.recordings;
  }

  get pcTemporarilyDisabled(): boolean {
    return this.pcDisableTimer.isRunning();
  }

  get pcTemporarilyDisabledStopDate(): Date | undefined {
    return this.pcDisableTimer.getStopDate();
  }

  initialize(): void {
    this.uninitialize();
    const tell = (event: Exclude<ProfileEvent, ProfileEvent.PropertiesChange>) => () => this.notify(event);
    this.subscriptions.push(
      this.continueWatchingManager.on('change', tell(ProfileEvent.ContinueWatchingChange)),
      this.recentlyWatchedManager.on('change', tell(ProfileEvent.RecentlyWatchedChannelsChange)),
      this.recentRecordingsManager.on('change', tell(ProfileEvent.RecentRecordingsChange)),
      this.watchListManager.on('change', tell(ProfileEvent.WatchListChange)),
      this.favoriteChannelsManager.on('change', () => {
        if (this.currentChannelList?.type === ChannelListType.Favorites) this.notify(ProfileEvent.ChannelListChanged);
        this.notify(ProfileEvent.FavoriteChannelsChange);
      }),
      this.pcDisableTimer.on('Start', tell(ProfileEvent.PCTemporarilyDisabledChange)),
      this.pcDisableTimer.on('Stop', tell(ProfileEvent.PCTemporarilyDisabledChange)),
    );
    this.recentRecordingsManager.initialize();
    this.watchListManager.initialize();
    this.pcDisableTimer.resume();
  }

  uninitialize(): void {
    this.pcDisableTimer.pause();
    for (const unsubscribe of this.subscriptions.splice(0)) unsubscribe();
    this.recentRecordingsManager.uninitialize();
    this.watchListManager.uninitialize();
  }

  /** From the object that this one replaces, so that no list is empty until, or unless, its refresh succeeds. */
  takeOverLists(predecessor: Profile): void {
    this.watchListManager.takeOver(predecessor.watchListManager);
    this.continueWatchingManager.takeOver(predecessor.continueWatchingManager);
    this.favoriteChannelsManager.takeOver(predecessor.favoriteChannelsManager);
    this.recentlyWatchedManager.takeOver(predecessor.recentlyWatchedManager);
    this.recentRecordingsManager.takeOver(predecessor.recentRecordingsManager);
  }

  /** Never rejects. */
  async refresh(): Promise<void> {
    await Promise.all([
      this.refreshWatchlist(),
      this.refreshContinueWatchingList(),
      this.refreshFavoriteChannels(),
      this.refreshRecentlyWatchedChannels(),
      this.refreshRecentRecordings(),
    ]).catch(logFailure('Error refreshing profile data:'));
  }

  /** Never rejects. */
  refreshWatchlist(options?: WatchListOptions): Promise<void> {
    return this.watchListManager.refresh(options).catch(logFailure('Refresh watchlist failed with an error:'));
  }

  /** Never rejects. */
  refreshContinueWatchingList(force = false): Promise<void> {
    return this.continueWatchingManager
      .refresh(force)
      .catch(logFailure('Refresh continue watching failed with an error:'));
  }

  refreshFavoriteChannels(): Promise<void> {
    return this.favoriteChannelsManager.refresh();
  }

  refreshRecentlyWatchedChannels(force = false): Promise<void> {
    return this.recentlyWatchedManager.refresh(force);
  }

  refreshRecentRecordings(force = false): Promise<void> {
    return this.recentRecordingsManager.refresh(force);
  }

  isOnWatchList(media: MediaObject): boolean {
    return this.watchListManager.isOnWatchList(media);
  }

  addToWatchList(media: MediaObject): Promise<void> {
    return this.watchListManager.add(media);
  }

  removeFromWatchList(media: readonly MediaObject[]): Promise<void> {
    return this.watchListManager.remove(media);
  }

  isFavoriteChannel(channelId: string): boolean {
    return this.favoriteChannelsManager.isFavoriteChannel(channelId);
  }

  addFavoriteChannel(channelId: string): Promise<void> {
    return this.favoriteChannelsManager.add(channelId);
  }

  removeFavoriteChannel(channelId: string): Promise<void> {
    return this.favoriteChannelsManager.remove(channelId);
  }

  addRecentlyWatchedChannel(channelId: string): Promise<void> {
    return this.recentlyWatchedManager.add(channelId);
  }

  removeRecentlyWatchedChannels(channelIds: readonly string[]): Promise<void> {
    return this.recentlyWatchedManager.remove(channelIds);
  }

  setBookmark(...bookmark: Parameters<ContinueWatchingManager['setBookmark']>): Promise<void> {
    return this.continueWatchingManager.setBookmark(...bookmark);
  }

  isOnContinueWatchingList(media: MediaObject): boolean {
    return this.continueWatchingManager.isOnList(media);
  }

  removeFromContinueWatchingList(media: readonly MediaObject[]): Promise<void> {
    return this.continueWatchingManager.remove(media);
  }

  async getFullContinueWatchingList(): Promise<readonly MediaObject[]> {
    await this.continueWatchingManager.upgradeDataLimits();
    return this.continueWatchingList;
  }

  setIsPCEnabled(isEnabled: boolean): Promise<void> {
    this.pcDisableTimer.reset();
    return this.setModifiableProperty('isPCEnabled', isEnabled);
  }

  setPCTemporarilyDisabled(isDisabled: boolean): void {
    Log.info(TAG, 'setPCTemporarilyDisabled: disabled=', isDisabled);
    if (isDisabled) this.pcDisableTimer.start();
    else this.pcDisableTimer.stop();
  }

  async getCurrentChannelList(): Promise<ChannelList> {
    if (this.currentChannelList) return this.currentChannelList;
    try {
      const stored = await this.localSettings.get(CURRENT_CHANNEL_LIST);
      // One that was chosen meanwhile is the newer.
      this.currentChannelList ??= stored ? channelListFromJson(JSON.parse(stored)) : ALL_CHANNELS;
      return this.currentChannelList;
    } catch (error) {
      Log.error(TAG, 'Failed to get current channel list from local settings', `${this}`, error);
      return ALL_CHANNELS;
    }
  }

  async setCurrentChannelList(list: ChannelList): Promise<void> {
    this.currentChannelList = list;
    await this.localSettings.set(CURRENT_CHANNEL_LIST, JSON.stringify(list));
    this.notify(ProfileEvent.ChannelListChanged);
  }

  getLastPlayedChannelId() {
    return this.localSettings.get(LAST_PLAYED_CHANNEL_ID);
  }

  setLastPlayedChannelId(channelId: string): Promise<void> {
    return this.localSettings.set(LAST_PLAYED_CHANNEL_ID, channelId);
  }
}

function channelListFromJson(json: unknown): ChannelList {
  const list = readRecord(json, 'channelList');
  const storedType = list.text('type');
  const type = Object.values(ChannelListType).find((known) => known === storedType) ?? ChannelListType.All;
  return type === ChannelListType.Genres ? { type, genre: list.optionalText('genre') } : { type };
}
