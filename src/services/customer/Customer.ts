import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../backoffice/core/boProxy';
import { CredentialsType } from '../../backoffice/core/sso/credentials';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { Device } from '../../model/account/Device';
import { ProfileType } from '../../model/account/profile';
import { isProfilePCChanged, PCChangeStatus } from '../../model/parental/pcChange';
import { createLocalSettings } from '../../platform/asyncStorage';
import { DeviceManager } from '../../platform/DeviceManager';
import { platformServices } from '../../platform/platformServices';
import { CookieName } from '../../platform/storageKeys';
import { CacheType } from '../catalog/catalogEvents';
import { Profile } from '../profile/Profile';
import type { CustomerEvents, ProfileChange } from './customerEvents';
import { CustomerEvent } from './customerEvents';

const TAG = 'Customer';
const LAST_USED_PROFILE_ID = 'last_used_profile_id';

export interface CookieReader {
  getCookie(name: CookieName): string | null | undefined;
}

export interface SavedCredentials {
  readonly type: CredentialsType.Password;
  readonly username: string;
}

/** The account that is signed in, with its profiles and this device. Its events drive the start. */
export class Customer extends EventEmitter<CustomerEvents> {
  id: string | null = null;
  externalId: string | null = null;
  regionId: string | null = null;
  stylingName: string | undefined;
  isAnonymous = false;
  profiles: readonly Profile[] = [];
  mainProfile: Profile | null = null;
  currentProfile: Profile | null = null;
  currentDevice: Device | null = null;

  private loadLastUsedProfileOnInit = true;
  private hasChosenInitialProfile = false;
  private isDiscarded = false;
  private disconnectListeners?: Unsubscribe;
  private readonly localSettings = createLocalSettings(
    () => `BO_${mw.configuration.backOfficeCode}_CUSTOMER_${this.id ?? this.externalId}_`,
  );

  constructor(private readonly cookies: CookieReader) {
    super();
  }

  async initialize(): Promise<void> {
    const [data, device] = await Promise.all([boProxy.bo.getCustomer(), this.getCurrentDevice()]);
    if (this.isDiscarded) return;
    this.id = data.id || null;
    this.externalId = data.externalId || null;
    this.regionId = data.regionId || null;
    this.stylingName = data.stylingName;
    this.isAnonymous = data.isAnonymous ?? false;
    this.currentDevice = device;
    this.profiles = data.profiles?.map((profile) => new Profile(profile)) ?? [];
    this.mainProfile = data.mainProfile
      ? (this.getCachedProfileById(data.mainProfile.id) ?? new Profile(data.mainProfile))
      : null;

    this.notify(CustomerEvent.CustomerAndAvatarsInitialized);
    if (this.profiles.length > 0) this.notify(CustomerEvent.ProfileListUpdate, { profiles: this.profiles });
    this.connectListeners();
    this.notify(CustomerEvent.CustomerDataLoaded);
  }

  /** For a cast receiver that plays for a guest. */
  async baseAnonymousInitialize(): Promise<void> {
    const [data, device] = await Promise.all([boProxy.bo.getCustomer(), this.getCurrentDevice()]);
    this.isAnonymous = data.isAnonymous ?? false;
    this.mainProfile = data.mainProfile ? new Profile(data.mainProfile) : null;
    this.currentProfile = this.mainProfile;
    this.currentDevice = device;
  }

  /** For a cast receiver, which takes the sender's profile as it is. */
  async baseInitalize(profileId: string, mainProfileId?: string): Promise<void> {
    const [data, device] = await Promise.all([boProxy.bo.getProfile(profileId), this.getCurrentDevice()]);
    this.currentProfile = new Profile(data);
    this.currentDevice = device;
    if (data.type === ProfileType.Main) this.mainProfile = this.currentProfile;
    else if (mainProfileId) this.mainProfile = new Profile(await boProxy.bo.getProfile(mainProfileId));
  }

  setRegionId(regionId: string): void {
    this.regionId = regionId;
  }

  connectListeners(): void {
    this.disconnectListeners?.();
    this.disconnectListeners = mw.bo.on(BackOfficeEvent.DeviceUnregistered, () => {
      this.currentDevice = null;
      this.notify(CustomerEvent.DeviceUnregistered);
    });
  }

  uninitialize(): void {
    this.isDiscarded = true;
    this.disconnectListeners?.();
    this.clear();
    this.profiles = [];
    this.mainProfile = null;
    this.currentProfile = null;
    this.currentDevice = null;
    this.regionId = null;
  }

  getSavedCredentials(): SavedCredentials | undefined {
    const username = this.cookies.getCookie(CookieName.UserName);
    return username ? { type: CredentialsType.Password, username } : undefined;
  }

  async registerDevice(): Promise<void> {
    if (!this.currentDevice) {
      try {
        const deviceManager = DeviceManager.getInstance();
        const device = new Device(deviceManager.getId(), deviceManager.getDeviceName());
        await boProxy.bo.registerDevice(device);
        this.currentDevice = device;
      } catch (error) {
        Log.error(TAG, 'Register device failed:', error);
        this.notify(registrationFailureEvent(error));
        throw error;
      }
    }
    this.notify(CustomerEvent.DeviceRegistered);
  }

  setLoadLastUsedProfileOnInit(loadLastUsed: boolean): void {
    this.loadLastUsedProfileOnInit = loadLastUsed;
  }

  /** Switches to the profile to begin with, or says what the viewer must decide first. */
  async initProfiles(): Promise<void> {
    const wasSelected = await this.wasProfileSelectedBeforeReload();
    const lastUsedId =
      this.loadLastUsedProfileOnInit || wasSelected ? await this.localSettings.get(LAST_USED_PROFILE_ID) : undefined;
    const profile = this.getCachedProfileById(lastUsedId) ?? (this.profiles.length === 1 ? this.profiles[0] : null);
    // The reload state outlives a sign-out, the stored id doesn't: whoever signs in next must give the PIN.
    const isUnlocked = wasSelected && profile?.id === lastUsedId;

    if (!profile) this.notify(CustomerEvent.ProfileChoiceRequired);
    else if (profile.isPinRequired && !isUnlocked) this.notify(CustomerEvent.ProfilePinRequired, profile);
    else await this.setCurrentProfile(profile);
  }

  /** The new profile is current at once, and stays so when a later step fails. */
  async setCurrentProfile(to: Profile | null, pin = ''): Promise<void> {
    const from = this.currentProfile;
    if (from?.id === to?.id) return this.notify(CustomerEvent.ProfileChangeFinished, { to, from: to });

    this.currentProfile = to;
    this.notify(CustomerEvent.ProfileChangeStarted, { to, from });
    try {
      if (to) {
        await boProxy.sso.switchProfile(to, pin);
        await this.localSettings.set(LAST_USED_PROFILE_ID, to.id);
      }
      // After a sign-out, mw holds the services of whoever comes next.
      if (this.isDiscarded) return;
      await this.runProfileChangeSteps({ to, from });
    } catch (error) {
      this.notify(CustomerEvent.ProfileChangeFailed, MWError.fromUnknown(error));
      throw error;
    }
    this.notify(CustomerEvent.ProfileChangeFinished, { to, from });
  }

  getCurrentProfile(): Profile {
    if (this.currentProfile) return this.currentProfile;
    Log.error(TAG, 'getCurrentProfile: no current profile');
    throw new MWError(MWErrorType.UnknownError, 'No current profile');
  }

  /** Never rejects: the profiles that are known stay. */
  async refreshProfiles(): Promise<void> {
    try {
      const profiles = await boProxy.bo.getProfiles();
      if (this.isDiscarded) return;
      this.profiles = profiles.map((profile) => new Profile(profile));
      this.mainProfile = this.getCachedProfileById(profiles.find(({ type }) => type === ProfileType.Main)?.id);
      this.currentProfile = this.getCachedProfileById(this.currentProfile?.id) ?? this.currentProfile;
      this.notify(CustomerEvent.ProfileListUpdate, { profiles: this.profiles });
    } catch (error) {
      Log.error(TAG, 'error while refresh profiles', error);
    }
  }

  getConsents() {
    return boProxy.bo.getConsentInfoList();
  }

  setConsent(name: string, version: string, accepted: boolean): Promise<void> {
    return boProxy.bo.setConsent(name, version, accepted);
  }

  getCachedProfileById(id: string | undefined): Profile | null {
    return this.profiles.find((profile) => profile.id === id) ?? null;
  }

  /** Null also when the list can't be had: registering again does no harm. */
  private async getCurrentDevice(): Promise<Device | null> {
    const deviceId = DeviceManager.getInstance().getId();
    try {
      return (await boProxy.bo.getDevices()).find((device) => device.id === deviceId) ?? null;
    } catch (error) {
      Log.error(TAG, 'Getting device id failed:', error);
      return null;
    }
  }

  /** A reload alone is not enough: one on the sign-in screen would open a profile without its PIN. */
  private async wasProfileSelectedBeforeReload(): Promise<boolean> {
    if (this.hasChosenInitialProfile) return false;
    this.hasChosenInitialProfile = true;
    const { reloaded, profileSelected } = await platformServices.lifecycle.getReloadState();
    return reloaded && profileSelected;
  }

  private async runProfileChangeSteps({ to, from }: ProfileChange): Promise<void> {
    // Nothing plays and nothing is cached before the first profile.
    if (from) await mw.players.main.stop();
    if (to) this.updateUILanguage(from?.uiLanguage ?? '', to.uiLanguage);
    if (to && from) await mw.catalog.refreshCache(CacheType.Channels, CacheType.Content);
    if (isProfilePCChanged({ from, to })) {
      this.notify(CustomerEvent.PCSettingsChanged, { pcChangeStatus: PCChangeStatus.NeedChange, forceRefresh: false });
    }
  }

  private updateUILanguage(from: string, wanted: string): void {
    if (from === wanted) return;
    mw.language.uiLanguage = wanted;
    // Read back, so that the interface never switches to a language that the operator doesn't offer.
    this.notify(CustomerEvent.UILanguageChanged, { from, to: mw.language.uiLanguage });
  }
}

function registrationFailureEvent(error: unknown) {
  if (isErrorOfType(error, MWErrorType.TooManyDevices)) return CustomerEvent.TooManyDevices;
  if (isErrorOfType(error, MWErrorType.TooManyDeviceSwaps)) return CustomerEvent.TooManyDeviceSwaps;
  return CustomerEvent.FailedToRegisterNewDevice;
}
