// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { asyncStorage } from '../asyncStorage';
import { deviceInfo } from '../deviceInfo';
import { bindFakePlatform } from '../fake/fakePlatform';
import { createBrowserSystem } from './browserSystem';

it('a browser has an identifier for advertising that stays until the viewer resets it, and can be limited', async () => {
  bindFakePlatform({ system: createBrowserSystem() });
  // Both flags are on here; the last step turns off only the synthetic one.
  await deviceInfo.applyConfiguration({ ifaEnabled: true, syntheticIFAEnabled: true });
  const first = await deviceInfo.getIFAParameters();
  expect(first).toEqual({
    ifa: expect.stringMatching(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/),
    ifaType: 'ppid',
    limitAdTracking: false,
  });
  // An identifier is created only when none is stored, so an equal answer shows that the first
  // call saved its own.
  expect(await deviceInfo.getIFAParameters()).toEqual(first);

  await deviceInfo.setLimitAdTracking(true);
  // A reset writes a new identifier and nothing else. The limit has its own key, so it must still
  // be true afterwards.
  await deviceInfo.resetIFA();
  const second = await deviceInfo.getIFAParameters();
  expect([second?.ifa === first?.ifa, second?.limitAdTracking]).toEqual([false, true]);
  expect(await asyncStorage.getCrossLoginData()).toContainEqual({ key: 'DeviceInfo-limitAdTracking', value: 'true' });

  // The identifier stays stored, yet without the synthetic flag none may be handed out.
  await deviceInfo.applyConfiguration({ ifaEnabled: true, syntheticIFAEnabled: false });
  expect(await deviceInfo.getIFAParameters()).toBeUndefined();
});
