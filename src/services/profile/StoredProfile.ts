import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { KeyedQueue } from '../../core/KeyedQueue';
import { Log, logAndRethrow } from '../../core/log';
import { mw } from '../../core/mw';
import { serverNowMs } from '../../core/serverClock';
import type { Avatar } from '../../model/account/Avatar';
import type { ProfileData, ProfileProperties } from '../../model/account/profile';
import { PinState, ProfileType } from '../../model/account/profile';
import type { ProfileEvents } from './profileEvents';
import { ProfileEvent } from './profileEvents';
import { isSameValue, propertiesOf } from './profileProperties';

const TAG = 'Profile';

type FormatOption = { readonly value: string };

/** Who a profile is and what it prefers. A change goes to the back office first, and holds only once accepted. */
export abstract class StoredProfile extends EventEmitter<ProfileEvents> {
  readonly id: string;
  externalId: string | undefined;
  type: ProfileType;
  private properties: ProfileProperties;
  private currentAvatar: Avatar | undefined;
  private successor?: StoredProfile;
  private readonly ratingTurns = new KeyedQueue();

  constructor(data: ProfileData) {
    super();
    this.id = data.id;
    this.externalId = data.externalId;
    this.type = data.type;
    this.properties = propertiesOf(data);
    this.currentAvatar = data.avatarId ? { id: data.avatarId, url: '', isDefault: false } : undefined;
  }

  /** The plain record that adapters take. */
  get data(): ProfileData {
    return { ...this.properties, id: this.id, type: this.type, externalId: this.externalId, avatarId: this.avatar?.id };
  }

  get isMain(): boolean {
    return this.type === ProfileType.Main;
  }

  get avatar(): Avatar | undefined {
    return this.currentAvatar;
  }

  /** Above every age limit when the year of birth is unknown. */
  get age(): number {
    return new Date(serverNowMs()).getFullYear() - this.yearOfBirth;
  }

  get isPinRequired(): boolean {
    return this.pinState === PinState.ProfilePinRequired;
  }

  get protectAdultContent(): boolean {
    const { enabledProtectAdultContentToggle, enabledProtectAdultContentByDefault } = mw.configuration;
    return enabledProtectAdultContentToggle ? this.properties.protectAdultContent : enabledProtectAdultContentByDefault;
  }

  get name() {
    return this.properties.name;
  }

  get avatarUri() {
    return this.properties.avatarUri;
  }

  get uiLanguage() {
    return this.properties.uiLanguage;
  }

  get audioLanguage() {
    return this.properties.audioLanguage;
  }

  get subtitleLanguage() {
    return this.properties.subtitleLanguage;
  }

  get yearOfBirth() {
    return this.properties.yearOfBirth;
  }

  get pinState() {
    return this.properties.pinState;
  }

  get dateFormat() {
    return this.properties.dateFormat;
  }

  get timeFormat() {
    return this.properties.timeFormat;
  }

  get uiColor() {
    return this.properties.uiColor;
  }

  get ccEnabled() {
    return this.properties.ccEnabled;
  }

  get isPCEnabled() {
    return this.properties.isPCEnabled;
  }

  get showAdultContent() {
    return this.properties.showAdultContent;
  }

  get blockUnratedEvents() {
    return this.properties.blockUnratedEvents;
  }

  get blockUnratedMovies() {
    return this.properties.blockUnratedMovies;
  }

  get pcRatings() {
    return this.properties.pcRatings;
  }

  getProperties(): ProfileProperties {
    return { ...this.properties };
  }

  setType(type: ProfileType): void {
    this.type = type;
  }

  /** To the object that replaces this one, which would otherwise miss a change that is still on its way. */
  passChangesOnTo(successor: StoredProfile): void {
    this.successor = successor;
    // It knows no more than the id, and would be shown without a picture until that has been asked for again.
    if (successor.avatar?.id === this.avatar?.id) successor.currentAvatar = this.currentAvatar;
  }

  /** On this device only. */
  setProperty<Key extends keyof ProfileProperties>(key: Key, value: ProfileProperties[Key]): void {
    this.successor?.setProperty(key, value);
    const from = this.properties;
    if (isSameValue(from[key], value)) return;
    this.properties = { ...from, [key]: value };
    this.notify(ProfileEvent.PropertiesChange, { from, to: this.getProperties(), key });
  }

  async setModifiableProperty<Key extends keyof ProfileProperties>(key: Key, value: ProfileProperties[Key]) {
    await this.store(key, boProxy.bo.setDataForProfile(this.data, key, value));
    this.setProperty(key, value);
    Log.debug(TAG, `Successfully set ${key} for profile ${this} to value:`, value);
  }

  setProtectAdultContent(isOn: boolean): Promise<void> {
    return this.setModifiableProperty('protectAdultContent', isOn);
  }

  setYearOfBirth(year: number): Promise<void> {
    return this.setModifiableProperty('yearOfBirth', year);
  }

  setPinState(state: PinState): Promise<void> {
    return this.setModifiableProperty('pinState', state);
  }

  setAudioLanguage(language: string): Promise<void> {
    return this.setModifiableProperty('audioLanguage', language);
  }

  setSubtitleLanguage(language: string): Promise<void> {
    return this.setModifiableProperty('subtitleLanguage', language);
  }

  setUIColor(color: string): Promise<void> {
    return this.setModifiableProperty('uiColor', color);
  }

  setCCEnabled(isOn: boolean): Promise<void> {
    return this.setModifiableProperty('ccEnabled', isOn);
  }

  setShowAdultContent(isOn: boolean): Promise<void> {
    return this.setModifiableProperty('showAdultContent', isOn);
  }

  setBlockUnratedEvents(isOn: boolean): Promise<void> {
    return this.setModifiableProperty('blockUnratedEvents', isOn);
  }

  setBlockUnratedMovies(isOn: boolean): Promise<void> {
    return this.setModifiableProperty('blockUnratedMovies', isOn);
  }

  async setUILanguage(language: string): Promise<void> {
    await this.setModifiableProperty('uiLanguage', language);
    boProxy.reporter.notifyUIEvent(UIEvent.LanguageChange, language);
  }

  async setDateFormat(option: FormatOption): Promise<void> {
    checkOffered(option, mw.configuration.availableDateFormats, 'Date Formats');
    await this.setModifiableProperty('dateFormat', option.value);
  }

  async setTimeFormat(option: FormatOption): Promise<void> {
    checkOffered(option, mw.configuration.availableTimeFormats, 'Time Formats');
    await this.setModifiableProperty('timeFormat', option.value);
  }

  /** All authorities travel as one value, so each change must see the one before it. */
  setPCRating(authority: string, rating: string): Promise<void> {
    return this.ratingTurns.run('', () =>
      this.setModifiableProperty('pcRatings', { ...this.pcRatings, [authority]: rating }),
    );
  }

  async setName(name: string, pin?: string): Promise<void> {
    await this.store('name', boProxy.bo.setNameForProfile(this.data, name, pin));
    this.setProperty('name', name);
    Log.debug(TAG, `Successfully set name for profile ${this}`);
  }

  /** Whether it is asked for is up to `setPinState`. */
  async setPin(pin: string): Promise<void> {
    await this.store('pin', boProxy.bo.setPinForProfile(this.data, pin));
    Log.debug(TAG, `Successfully set pin for profile ${this}`);
  }

  async checkPin(pin: string): Promise<void> {
    Log.debug(TAG, 'Verifying pin...');
    if (this.pinState === PinState.ProfilePinNotSet) {
      Log.error(TAG, 'Unable to verify pin - profile pin is not set');
      throw new MWError(MWErrorType.IncorrectPin);
    }
    await boProxy.bo.verifyProfilePin(this.data, pin).catch(logAndRethrow(TAG, 'Error verifying pin:'));
    Log.debug(TAG, 'Pin verification successful');
  }

  async setAvatar(avatar: Avatar): Promise<void> {
    await boProxy.bo
      .setAvatar(this.data, avatar)
      .catch(logAndRethrow(TAG, `Failed to set avatar ${avatar.id} for profile ${this}`));
    Log.debug(TAG, `Avatar ${avatar.id} was set for profile ${this}`);
    this.showAvatar(avatar);
  }

  /** A profile arrives with only the id of its avatar. */
  async refreshAvatar(): Promise<void> {
    const known = this.currentAvatar;
    if (!known) return Log.debug(TAG, `Profile ${this} has no avatar`);
    const avatar = await boProxy.bo
      .getAvatarById(known.id)
      .catch(logAndRethrow(TAG, `Failed to get avatar ${known.id} for profile ${this}.`));
    if (known !== this.currentAvatar) return;
    Log.debug(TAG, `Avatar ${avatar.id} for profile ${this} was refreshed`);
    this.currentAvatar = avatar;
    this.notify(ProfileEvent.AvatarChange);
  }

  async loadExternalId(): Promise<string> {
    this.externalId ||= (await boProxy.bo.getProfile(this.id)).externalId ?? '';
    return this.externalId;
  }

  override toString(): string {
    return `Profile(id: "${this.id}", name: "${this.name}")`;
  }

  private showAvatar(avatar: Avatar): void {
    this.successor?.showAvatar(avatar);
    this.currentAvatar = avatar;
    // Every change of a setting sends it along, and would put the old one back.
    this.properties = { ...this.properties, avatarUri: avatar.url };
    this.notify(ProfileEvent.AvatarChange);
  }

  private store(what: string, request: Promise<void>): Promise<void> {
    return request.catch(logAndRethrow(TAG, `Error setting ${what} for profile ${this}`));
  }
}

function checkOffered({ value }: FormatOption, offered: readonly Partial<FormatOption>[], kind: string): void {
  if (offered.some((option) => option.value === value)) return;
  const message = `${value} is not one of allowed ${kind}`;
  Log.error(TAG, message);
  throw new MWError(MWErrorType.ProfileUpdateFailure, message);
}
