import { expect, it } from 'vitest';
import { AppRoutes } from '../../../core/AppRoutes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { zorvanAppState } from '../../../platform/zorvanAppState';
import { bindServices } from '../../../testing/serviceStage';
import { isSettingsUnlocked, unlockSettings } from './SettingsPinProtection';

it('a payment opens only where payments return to, and leaving the application closes all', async () => {
  const { lifecycle } = bindFakePlatform();
  zorvanAppState.initialize({ beforeAppActive: async () => {} });
  bindServices({});
  const read = () => [AppRoutes.PaymentMethods, AppRoutes.SettingsPin].map(isSettingsUnlocked);
  expect(read()).toEqual([false, false]);
  unlockSettings('checkout');
  expect(read()).toEqual([true, false]);
  unlockSettings('pin');
  expect(read()).toEqual([true, true]);

  lifecycle.setState('background');
  await expect.poll(read).toEqual([false, false]);
  lifecycle.setState('active');
  unlockSettings('checkout');
  expect(read()).toEqual([true, false]);
});
