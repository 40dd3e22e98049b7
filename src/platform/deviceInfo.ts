import { DeviceIdType } from './appConfig';
import { deviceTypeOf } from './deviceType';
import { isAndroid, isTablet, platform } from './flags';
import { getPlatformFeatures } from './platformFeatures';
import { platformServices } from './platformServices';

/** Before this level Android's own id is not unique enough, and the serial is added to it. */
const ANDROID_API_LEVEL_WITH_UNIQUE_ID = 26;

const NOT_ANDROID = { serialNumber: '', isLauncher: false, isDVBCapable: false };

let facts = { uniqueId: '', manufacturer: '', deviceName: '', bundleId: '', ...NOT_ANDROID };

async function fetchUniqueId(): Promise<string> {
  const { device, system } = platformServices;
  if (getPlatformFeatures().DeviceId === DeviceIdType.EthernetMacAddress) {
    return (await system.getEthernetMacAddress()) ?? '';
  }
  const id = await device.getUniqueId();
  const needsSerial = isAndroid && (device.getApiLevel() ?? 0) < ANDROID_API_LEVEL_WITH_UNIQUE_ID;
  return needsSerial ? id + ((await system.getSerial()) ?? '') : id;
}

async function fetchAndroidFacts(): Promise<typeof NOT_ANDROID> {
  const { system } = platformServices;
  const [serialNumber = '', isLauncher, isDVBCapable] = await Promise.all([
    system.getSerialNumber(),
    system.isLauncher(),
    system.isDVBCapable(),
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
  facts = { uniqueId, manufacturer, deviceName, bundleId, ...androidFacts };
}

export const deviceInfo = {
  deviceType: deviceTypeOf(platform, isTablet),

  getUniqueId: () => facts.uniqueId,
  getSerialNumber: () => facts.serialNumber,
  getManufacturer: () => facts.manufacturer,
  getDeviceName: () => facts.deviceName,
  getBundleId: () => facts.bundleId,
  isLauncher: () => facts.isLauncher,
  isDVBCapable: () => facts.isDVBCapable,

  getModel: () => platformServices.device.getModel(),
  getSystemName: () => platformServices.device.getSystemName(),
  getSystemVersion: () => platformServices.device.getSystemVersion(),
  /** The language that the viewer wants most among those on offer, or "" when none is. */
  getSystemLanguage: (uiLanguages: readonly string[]): string =>
    platformServices.device.getPreferredLanguages().find((language) => uiLanguages.includes(language)) ?? '',
};
