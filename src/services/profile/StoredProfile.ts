import { boProxy } from '../../backoffice/core/boProxy';
import { EventEmitter } from '../../core/EventEmitter';
import { LaterWork } from '../../core/LaterWork';
import { laterCode } from '../../core/loadCode';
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

const loadWork = laterCode(() => import('./ProfileWork'));

/** Who a profile is and what it prefers. A change goes to the back office first, and holds only once accepted. */
export abstract class StoredProfile extends EventEmitter<ProfileEvents> {
  readonly id: string;
  externalId: string | undefined;
  type: ProfileType;
  private properties: ProfileProperties;
  private currentAvatar: Avatar | undefined;
  private successor?: StoredProfile;
  /** For what is more than a property. */
  readonly work = new LaterWork(loadWork, ({ ProfileWork }) => new ProfileWork(this));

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
    await boProxy.bo
      .setDataForProfile(this.data, key, value)
      .catch((error: unknown) => this.work.run((work) => work.assertStored(key, value, error)));
    this.setProperty(key, value);
    Log.debug(TAG, `Successfully set ${key} for profile ${this} to value:`, value);
  }

  async setUILanguage(language: string): Promise<void> {
    return this.work.run((work) => work.setUILanguage(language));
  }

  /** Whether it is asked for is up to its state, which is a property. */
  async setPin(pin: string): Promise<void> {
    return this.work.run((work) => work.setPin(pin));
  }

  async checkPin(pin: string): Promise<void> {
    return this.work.run((work) => work.checkPin(pin));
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

  override toString(): string {
    return `Profile(id: "${this.id}", name: "${this.name}")`;
  }

  showAvatar(avatar: Avatar): void {
    this.successor?.showAvatar(avatar);
    this.currentAvatar = avatar;
    this.properties = { ...this.properties, avatarUri: avatar.url };
    this.notify(ProfileEvent.AvatarChange);
  }
}
