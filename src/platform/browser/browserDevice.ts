import { notSupported } from '../../core/errors';
import { Log } from '../../core/log';
import type { DeviceDescription } from '../device';
import { isPhone, isSmartTV, isTablet, isTV } from '../flags';
import type { DeviceStorage } from '../storage';
import { AsyncStorageKey } from '../storageKeys';
import { browserOf, systemOf } from './userAgent';
import { withWebStorage } from './webStorage';

const ID_BYTES = 16;

function createRandomId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(ID_BYTES));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/**
 * A browser has no id of its own, and each new one uses up a device slot of the account. Hence the second copy: a
 * sign-out writes the first back as a secure item, and a page without encryption can't keep those.
 */
async function fetchUniqueId(storage: DeviceStorage): Promise<string> {
  const key = AsyncStorageKey.UniqueId;
  const storedId = await storage.getItem(key);
  if (storedId) return storedId;

  const id = withWebStorage('localStorage', (copies) => copies.getItem(key)) || createRandomId();
  withWebStorage('localStorage', (copies) => copies.setItem(key, id));
  storage.setItem(key, id, 'persistent').catch((error) => Log.error('BrowserDevice', 'The id was not stored', error));
  return id;
}

function getKind(): string {
  if (isTV) return 'TV';
  if (isTablet) return 'Tablet';
  return isPhone ? 'Phone' : 'Computer';
}

export function createBrowserDevice(storage: DeviceStorage): DeviceDescription {
  const system = systemOf(navigator.userAgent);
  const browser = browserOf(navigator.userAgent).name;
  return {
    getUniqueId: () => fetchUniqueId(storage),
    // A page is not told who made the device.
    getManufacturer: async () => '',
    // By which a household tells its devices apart. The browser of a television is a part of its system.
    getDeviceName: async () => (isSmartTV ? `TV (${system.name})` : `${getKind()} (${browser}, ${system.name})`),
    getBundleId: async () => location.hostname,
    getIpAddress: () => Promise.reject(notSupported('getIpAddress')),
    getModel: () => (isSmartTV ? 'TV' : browser),
    getSystemName: () => system.name,
    getSystemVersion: () => system.version,
    getApiLevel: () => undefined,
    getPreferredLanguages: () => navigator.languages.map((locale) => locale.replace(/-.*/, '').toLowerCase()),
  };
}
