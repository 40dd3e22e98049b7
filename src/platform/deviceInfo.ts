import { Log } from '../core/log';
import { DeviceIdType } from './appConfig';
import { deviceTypeOf } from './deviceType';
import { isAndroid, isTablet, isWeb, platform } from './flags';
import type { IFAParameters } from './nativeSystem';
import { getPlatformFeatures } from './platformFeatures';
import { platformServices } from './platformServices';

/** Before this level Android's own id is not unique enough, and the serial is added to it. */
const ANDROID_API_LEVEL_WITH_UNIQUE_ID = 26;

const NOT_ANDROID = { serialNumber: '', isLauncher: false, isDVBCapable: false };

interface DeviceConfiguration {
  readonly ifaEnabled: boolean;
  /** Whether the application may make one up, where the system has none. */
  readonly syntheticIFAEnabled: boolean;
}

let facts = { uniqueId: '', manufacturer: '', deviceName: '', bundleId: '', versionNumber: Number.NaN, ...NOT_ANDROID };
let configuration: DeviceConfiguration = { ifaEnabled: false, syntheticIFAEnabled: false };

async function fetchUniqueId(): Promise<string> {
  const { device } = platformServices;
  if (getPlatformFeatures().DeviceId === DeviceIdType.EthernetMacAddress) {
    return (await platformServices.system.getEthernetMacAddress()) ?? '';
  }
  const id = await device.getUniqueId();
  const needsSerial = isAndroid && (device.getApiLevel() ?? 0) < ANDROID_API_LEVEL_WITH_UNIQUE_ID;
  return needsSerial ? id + ((await platformServices.system.getSerial()) ?? '') : id;
}

async function fetchAndroidFacts(): Promise<typeof NOT_ANDROID> {
  const [serialNumber = '', isLauncher, isDVBCapable] = await Promise.all([
    platformServices.system.getSerialNumber(),
    platformServices.system.isLauncher(),
    platformServices.system.isDVBCapable(),
  ]);
  return { serialNumber, isLauncher, isDVBCapable };
}

/** Asks the platform once, so that `deviceInfo` can answer without waiting. */
export async function populateDeviceInfo(): Promise<void> {
  const { device } = platformServices;
  const [uniqueId, manufacturer, deviceName, bundleId, androidFacts] = await Promise.all([
    fetchUniqueId(),
    device.getManufacturer(),
    device.getDeviceName(),
    device.getBundleId(),
    isAndroid ? fetchAndroidFacts() : NOT_ANDROID,
  ]);
  const versionNumber = Number(/\d+/.exec(device.getSystemVersion())?.[0]);
  facts = { uniqueId, manufacturer, deviceName, bundleId, versionNumber, ...androidFacts };
}

async function fetchIFAParameters(): Promise<IFAParameters | undefined> {
  if (!configuration.ifaEnabled || (isWeb && !configuration.syntheticIFAEnabled)) return undefined;
  try {
    return await platformServices.system.getIFAParameters();
  } catch (error) {
    Log.error('DeviceInfo.native', 'ifaParameters are not set', error);
    return undefined;
  }
}

async function isAdTrackingLimited(): Promise<boolean> {
  try {
    return await platformServices.system.isAdTrackingLimited();
  } catch (error) {
    Log.error('DeviceInfo.native', "The choice about ad tracking can't be read, so it counts as limited", error);
    return true;
  }
}

export const deviceInfo = {
  deviceType: deviceTypeOf(platform, isTablet),
  /** Resolved from the outset: the entry fills the facts before it starts anything that reads them. */
  initializationPromise: Promise.resolve(),

  getUniqueId: () => facts.uniqueId,
  getSerialNumber: () => facts.serialNumber,
  getManufacturer: () => facts.manufacturer,
  getDeviceName: () => facts.deviceName,
  getDeviceFriendlyName: (suffix?: string) => (suffix ? `${facts.deviceName} ${suffix}` : facts.deviceName),
  /** The major version; not a number when the system names none. */
  getSystemVersionNumber: () => facts.versionNumber,
  getBundleId: () => facts.bundleId,
  isLauncher: () => facts.isLauncher,
  isDVBCapable: () => facts.isDVBCapable,

  getModel: () => platformServices.device.getModel(),
  getSystemName: () => platformServices.device.getSystemName(),
  getSystemVersion: () => platformServices.device.getSystemVersion(),
  getApiLevel: () => platformServices.device.getApiLevel(),
  getIpAddress: () => platformServices.device.getIpAddress(),
  isTablet: () => isTablet,
  /** The language that the viewer wants most among those on offer, or "" when none is. */
  getSystemLanguage: (uiLanguages: readonly string[]): string =>
    platformServices.device.getPreferredLanguages().find((language) => uiLanguages.includes(language)) ?? '',

  async applyConfiguration(applied: DeviceConfiguration): Promise<void> {
    configuration = applied;
  },

  /** The identifier for advertising. Nothing where the settings forbid it or the device has none; never rejects. */
  getIFAParameters: fetchIFAParameters,
  resetIFA: () => platformServices.system.resetIFA(),
  setLimitAdTracking: (isLimited: boolean) => platformServices.system.setLimitAdTracking(isLimited),
  /** The viewer's choice, which holds also where the settings forbid the identifier; never rejects. */
  isAdTrackingLimited,

  // None of our platforms is turned away, and none tells a domain, a firmware or parameters of its own.
  isDeviceSupported: (): boolean => true,
  getUserDomain: (): string | undefined => undefined,
  getFirmwareVersion: (): string => '',
  getExtendedParameters: (): Readonly<Record<string, string>> | undefined => undefined,
  getAdsParams: (): Readonly<Record<string, string>> | null => null,
};
