import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { EventEmitter } from '../../core/EventEmitter';
import { notSupported } from '../../core/errors';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import type { ProfileData } from '../../model/account/profile';
import { PinState, ProfileType } from '../../model/account/profile';
import type { ModelProfile } from '../../model/ModelContext';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { createLocalSettings } from '../../platform/asyncStorage';
import type { ChannelList } from '../profile/channelList';
import { ChannelListType } from '../profile/channelList';
import type { ProfileEvent } from '../profile/profileEvents';

const NO_YEAR_OF_BIRTH = -1;
const LAST_PLAYED_CHANNEL_ID = 'Catalog-lastPlayedChannelId';

/** One viewer of the account. What the back office left out is answered with the operator's default. */
export class Profile extends EventEmitter<Record<ProfileEvent, []>> implements ModelProfile {
  /** None of the five lists is kept. */
  readonly watchList: readonly MediaObject[] = [];
  readonly continueWatchingList: readonly MediaObject[] = [];
  readonly recentRecordings: readonly MediaObject[] = [];
  readonly recentlyWatchedChannels: readonly ChannelObject[] = [];
  readonly favoriteChannels: readonly ChannelObject[] = [];
  private pcDisabledUntilMs = 0;
  private readonly localSettings = createLocalSettings(() => `PROFILE_${this.id}_`);

  constructor(private data: ProfileData) {
    super();
  }

  get id(): string {
    return this.data.id;
  }

  get name(): string {
    return this.data.name;
  }

  get isMain(): boolean {
    return this.data.type === ProfileType.Main;
  }

  get isPinRequired(): boolean {
    return this.data.pinState === PinState.ProfilePinRequired;
  }

  /** Empty when the back office says that the viewer has chosen none. */
  get uiLanguage(): string {
    return this.data.uiLanguage ?? mw.configuration.defaultUILanguage;
  }

  get dateFormat(): string {
    const { dateFormat = '' } = this.data;
    return mw.configuration.isDateFormatAvailable(dateFormat) ? dateFormat : mw.configuration.defaultDateFormat;
  }

  get timeFormat(): string {
    const { timeFormat = '' } = this.data;
    return mw.configuration.isTimeFormatAvailable(timeFormat) ? timeFormat : mw.configuration.defaultTimeFormat;
  }

  /** Above every age limit when the year of birth is unknown. */
  get age(): number {
    return new Date().getFullYear() - (this.data.yearOfBirth ?? NO_YEAR_OF_BIRTH);
  }

  get isPCEnabled(): boolean {
    return this.data.isPCEnabled ?? false;
  }

  get showAdultContent(): boolean {
    return this.data.showAdultContent ?? false;
  }

  get protectAdultContent(): boolean {
    const { enabledProtectAdultContentToggle, enabledProtectAdultContentByDefault } = mw.configuration;
    const chosen = enabledProtectAdultContentToggle ? this.data.protectAdultContent : undefined;
    return chosen ?? enabledProtectAdultContentByDefault;
  }

  get blockUnratedEvents(): boolean {
    return this.data.blockUnratedEvents ?? false;
  }

  get blockUnratedMovies(): boolean {
    return this.data.blockUnratedMovies ?? false;
  }

  get pcRatings(): Readonly<Record<string, string>> {
    return this.data.pcRatings ?? {};
  }

  get pcTemporarilyDisabled(): boolean {
    return Date.now() < this.pcDisabledUntilMs;
  }

  /** Parental control comes back by itself. Asking again meanwhile doesn't put that off. */
  setPCTemporarilyDisabled(isDisabled: boolean): void {
    Log.info('Profile', 'setPCTemporarilyDisabled: disabled=', isDisabled);
    if (isDisabled && this.pcTemporarilyDisabled) return;
    this.pcDisabledUntilMs = isDisabled ? Date.now() + mw.configuration.rearmDelay * SECOND_MS : 0;
  }

  /** No watch list is kept. */
  isOnWatchList(_media: MediaObject): boolean {
    return false;
  }

  async addToWatchList(_media: MediaObject): Promise<void> {
    throw notSupported('The watch list');
  }

  async removeFromWatchList(_media: readonly MediaObject[]): Promise<void> {
    throw notSupported('The watch list');
  }

  /** No favourite channels are kept. */
  isFavoriteChannel(_channelId: string): boolean {
    return false;
  }

  async addFavoriteChannel(_channelId: string): Promise<void> {
    throw notSupported('A list of favourite channels');
  }

  async removeFavoriteChannel(_channelId: string): Promise<void> {
    throw notSupported('A list of favourite channels');
  }

  async refreshFavoriteChannels(): Promise<void> {}

  /** No other list can be chosen. */
  async getCurrentChannelList(): Promise<ChannelList> {
    return { type: ChannelListType.All };
  }

  getLastPlayedChannelId() {
    return this.localSettings.get(LAST_PLAYED_CHANNEL_ID);
  }

  setLastPlayedChannelId(channelId: string): Promise<void> {
    return this.localSettings.set(LAST_PLAYED_CHANNEL_ID, channelId);
  }

  async setUILanguage(uiLanguage: string): Promise<void> {
    await boProxy.bo.setDataForProfile(this.data, 'uiLanguage', uiLanguage);
    this.data = { ...this.data, uiLanguage };
    boProxy.reporter.notifyUIEvent(UIEvent.LanguageChange);
  }

  override toString(): string {
    return `Profile(id: "${this.id}", name: "${this.name}")`;
  }
}
