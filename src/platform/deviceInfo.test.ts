/*
 * Checks what `deviceInfo` answers after `populateDeviceInfo` has questioned a scripted system and
 * a fake device. The cases go through `describeDevice`, which sets up the platform first and
 * imports the module last, because `deviceInfo` works out its device type while it loads.
 */
import { describe, expect, it, vi } from 'vitest';
import { onDevice } from '../testing/onDevice';
import { DeviceIdType } from './appConfig';
import { BuildPlatform } from './buildPlatform';
import type { DeviceDescription } from './device';
import { fakeDevice } from './fake/fakePlatform';
import { scriptedSystem } from './fake/scriptedSystem';

const IFA = { ifa: 'ad-id', ifaType: 'aaid', limitAdTracking: false };

async function describeDevice(
  platform: BuildPlatform,
  device: Partial<DeviceDescription> = {},
  DeviceId?: DeviceIdType,
) {
  const system = scriptedSystem({
    getSerial: async () => 'SERIAL',
    getEthernetMacAddress: async () => '00:11:22',
    isLauncher: async () => true,
    getIFAParameters: vi.fn().mockResolvedValueOnce(IFA).mockRejectedValue(new Error('no service')),
  });
  await onDevice(platform, { system, device: { ...fakeDevice, ...device } });
  // Must be in place before the facts are fetched: `DeviceId` decides there whether the Ethernet
  // address replaces the device's own id.
  vi.spyOn(await import('./platformFeatures'), 'getPlatformFeatures').mockReturnValue({ DeviceId });
  const { deviceInfo, populateDeviceInfo } = await import('./deviceInfo');
  await populateDeviceInfo();
  return deviceInfo;
}

describe('deviceInfo', () => {
  // Level 25 is below 26, so "SERIAL" is appended to "test-device"; at 26 the id stands alone. The
  // scripted system always claims to be a launcher, yet off Android it isn't asked and the answer
  // stays false.
  it.each([
    { platform: BuildPlatform.AndroidTV, level: 25, id: 'test-deviceSERIAL', isLauncher: true },
    { platform: BuildPlatform.AndroidTV, level: 26, id: 'test-device', isLauncher: true },
    { platform: BuildPlatform.TVOS, id: 'test-device', isLauncher: false },
    { platform: BuildPlatform.Tizen, source: DeviceIdType.EthernetMacAddress, id: '00:11:22', isLauncher: false },
  ])('knows $platform at level $level as $id', async ({ platform, level, source, id, isLauncher }) => {
    const deviceInfo = await describeDevice(platform, { getApiLevel: () => level }, source);
    expect([deviceInfo.getUniqueId(), deviceInfo.isLauncher()]).toEqual([id, isLauncher]);
  });

  // The first run of digits counts, so "Fire OS 7.2" gives 7. Without digits the result is NaN,
  // which `toBe` can match because it compares with `Object.is`.
  it.each([
    ['14.4.1', 14],
    ['Fire OS 7.2', 7],
    ['unknown', Number.NaN],
  ])('reads the version "%s" as %d', async (version, number) => {
    const deviceInfo = await describeDevice(BuildPlatform.IOS, { getSystemVersion: () => version });
    expect(deviceInfo.getSystemVersionNumber()).toBe(number);
  });

  it('gives the advertising identifier only where the settings allow it, and nothing when the system fails', async () => {
    const deviceInfo = await describeDevice(BuildPlatform.Android);
    // The settings start out forbidding the identifier, so this call returns before it reaches the
    // system and leaves the mock's single good answer for the next one.
    expect(await deviceInfo.getIFAParameters()).toBeUndefined();
    await deviceInfo.applyConfiguration({ ifaEnabled: true, syntheticIFAEnabled: false });
    expect(await deviceInfo.getIFAParameters()).toEqual(IFA);
    // That answer is now used up: the system rejects, and the rejection is caught and becomes
    // undefined.
    expect(await deviceInfo.getIFAParameters()).toBeUndefined();
  });
});
