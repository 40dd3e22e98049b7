import type { AccountRegistration } from '../../backoffice/core/adapter/SelfServiceOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { LaterWork } from '../../core/LaterWork';
import { laterCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { waitAtMost } from '../../core/timers';
import type { Avatar } from '../../model/account/Avatar';
import type { ConsentDefinition, ConsentInfo, CustomerData } from '../../model/account/customer';
import { ConsentSlug, ConsentType } from '../../model/account/customer';
import type { Device } from '../../model/account/Device';
import type { ProfileProperties } from '../../model/account/profile';
import type { PictureMode } from '../../model/pictures/Picture';
import { asyncStorage } from '../../platform/asyncStorage';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { Profile } from '../profile/Profile';
import type { AvatarsCache } from './avatars/AvatarsCache';
import { CustomerProfiles, loadLatestChanges } from './CustomerProfiles';
import type { Consent } from './consents';
import { ConsentsSortPredicates, fetchNewConsents } from './consents';
import { CustomerEvent } from './customerEvents';
import { PATIENCE_MS } from './profileRefresh';

const TAG = 'Customer';

const loadWork = laterCode(() => import('./CustomerWork'));

/**
 * The account that is signed in. Its events drive the start. The classes that it extends hold its profiles, its
 * devices and the operations on the account itself.
 */
export class Customer extends CustomerProfiles {
  defaultProfileId: string | undefined;
  regionId: string | null = null;
  stylingName: string | undefined;
  /** Accepted before there were consents. */
  acceptedEULAVersion: string | undefined;
  consentsInfo: readonly ConsentInfo[] | undefined;
  /** Set where recordings expire. */
  retentionWindow: number | undefined;
  private customData: CustomerData['customData'];
  private avatarsCache?: AvatarsCache;
  readonly work = new LaterWork(loadWork, ({ CustomerWork }) => new CustomerWork(this));

  async initialize(): Promise<void> {
    const [data, device] = await this.withCurrentDevice(boProxy.bo.getCustomer());
    let { profiles = [] } = data;
    if (await asyncStorage.getPersistentItem(AsyncStorageKey.LatestProfileChanges)) {
      profiles = await (await loadLatestChanges()).renewProfiles(profiles);
    }
    if (this.isDiscarded) return;
    this.id = data.id || null;
    this.externalId = data.externalId || null;
    this.regionId = data.regionId || null;
    this.isAnonymous = data.isAnonymous ?? false;
    this.defaultProfileId = data.defaultProfileId;
    this.stylingName = data.stylingName;
    this.acceptedEULAVersion = data.acceptedEULAVersion;
    this.consentsInfo = data.consentsInfo;
    this.customData = data.customData;
    this.retentionWindow = data.retentionWindow;
    this.currentDevice = device;
    this.setProfiles(profiles);
    const { mainProfile } = data;
    if (mainProfile) this.mainProfile = this.getCachedProfileById(mainProfile.id) ?? new Profile(mainProfile);
    if (data.pvrQuota) mw.pvr.setPVRQuota(data.pvrQuota);

    // None of these three keeps the viewer waiting; each profile tells when its avatar has come.
    void this.refreshAvatars();
    void this.configureNotifications();
    this.migrateEULAConsent();

    this.notify(CustomerEvent.CustomerAndAvatarsInitialized);
    if (this.profiles.length > 0) this.notify(CustomerEvent.ProfileListUpdate, { profiles: this.profiles });
    this.connectListeners();
    this.notify(CustomerEvent.CustomerDataLoaded);
  }

  uninitialize(): void {
    this.isDiscarded = true;
    this.work.end();
    this.disconnectListeners?.();
    this.clear();
    for (const profile of this.profiles) profile.work.end();
    this.setProfiles([]);
    this.avatarsCache = undefined;
    this.initializeCurrentProfile(null);
    this.currentDevice = null;
    this.regionId = null;
  }

  async registerDevice(): Promise<void> {
    try {
      if (!this.currentDevice) await this.work.run((work) => work.registerDevice());
    } catch (error) {
      Log.error(TAG, 'Register device failed:', error);
      this.notifyRegistrationFailure(error);
      throw error;
    }
    this.notify(CustomerEvent.DeviceRegistered);
  }

  register(registration: AccountRegistration): Promise<void> {
    return this.work.run((work) => work.register(registration));
  }

  /** `customerId` names an account that is not signed in yet, for the back offices that need it. */
  setConsent(name: string, version: string, accepted: boolean, customerId?: string): Promise<void> {
    return this.work.run((work) => work.setConsent(name, version, accepted, customerId));
  }

  /**
   * An error in the answer means that the profile exists, without some of its settings. After any failure, the same
   * record again completes the same profile.
   */
  addProfile(properties: Partial<ProfileProperties>, pin?: string): Promise<{ readonly error?: MWError }> {
    return this.work.run((work) => work.addProfile(properties, pin));
  }

  setRegionId(regionId: string): void {
    this.regionId = regionId;
  }

  getCustomData(): CustomerData['customData'] {
    return this.customData;
  }

  async getAvatars(): Promise<Avatar[]> {
    return mw.configuration.avatarsEnabled ? boProxy.bo.getAvatars() : [];
  }

  /** Never rejects: empty when there is no picture to show. */
  async getAvatarPictureUrl(avatar: Avatar | undefined, width: number, mode?: PictureMode): Promise<string> {
    if (!mw.configuration.avatarsEnabled) return '';
    try {
      const { AvatarsCache } = await import('./avatars/AvatarsCache');
      this.avatarsCache ??= new AvatarsCache();
      return await this.avatarsCache.getPictureUrl(avatar, width, mode);
    } catch (error) {
      Log.error(TAG, 'Failed to load the avatars cache', error);
      return '';
    }
  }

  getConsents(compare = ConsentsSortPredicates.byTitle, withAnswers = true): Promise<Consent[]> {
    return this.work.run((work) => work.getConsents(compare, withAnswers));
  }

  /** Only the main profile answers for the account. */
  async getNewConsents(compare = ConsentsSortPredicates.byType(ConsentType.Mandatory)): Promise<ConsentDefinition[]> {
    if (this.isAnonymous || !this.currentProfile?.isMain) {
      const where = this.isAnonymous ? 'not available in anonymous mode' : 'available only for main profiles';
      Log.info(TAG, `New consents are ${where}`);
      return [];
    }
    // Where no answer is kept, the same questions would come at every start.
    if (!mw.configuration.areConsentsKept) return [];
    if (this.mainProfile) return fetchNewConsents(compare);
    Log.error(TAG, 'Unable to get new consents - main profile is missing');
    throw new MWError(MWErrorType.MainProfileNotFound, 'The account has no main profile');
  }

  private notifyRegistrationFailure(error: unknown): void {
    if (isErrorOfType(error, MWErrorType.TooManyDevices)) this.notify(CustomerEvent.TooManyDevices);
    else if (isErrorOfType(error, MWErrorType.TooManyDeviceSwaps)) this.notify(CustomerEvent.TooManyDeviceSwaps);
    else this.notify(CustomerEvent.FailedToRegisterNewDevice, MWError.fromUnknown(error));
  }

  /** A list of devices that takes much longer than the rest counts as one that can't be had. */
  async withCurrentDevice<Answer>(request: Promise<Answer>): Promise<[Answer, Device | null]> {
    const device = this.getCurrentDevice();
    const answer = await request;
    return [answer, (await waitAtMost(PATIENCE_MS, device)) ?? null];
  }

  /** Never rejects. */
  private async configureNotifications(): Promise<void> {
    if (!mw.configuration.pushNotificationsEnabled || this.isAnonymous) return;
    await this.work
      .run((work) => work.updateDeviceNotificationId())
      .catch((error) => Log.error(TAG, 'The device gets no notifications', error));
  }

  private migrateEULAConsent(): void {
    const name = ConsentSlug.ZorvanEula;
    const version = this.acceptedEULAVersion;
    if (!version || this.consentsInfo?.some((answer) => answer.name === name && answer.accepted)) return;
    Log.info(TAG, `Migrating EULA consent version ${version} to new consents`);
    this.consentsInfo &&= [...this.consentsInfo, { name, version, accepted: true }];
    this.setConsent(name, version, true).catch((error) => Log.error(TAG, 'Error while migrating EULA consent', error));
  }
}
