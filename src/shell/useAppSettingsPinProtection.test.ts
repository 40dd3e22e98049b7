// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { AppRoutes } from '../core/AppRoutes';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { zorvanAppState } from '../platform/zorvanAppState';
import { act, renderHook } from '../testing/render';
import { bindServices } from '../testing/serviceStage';
import { useAppSettingsPinProtection } from './useAppSettingsPinProtection';

it('the settings are locked again when the viewer leaves the application', async () => {
  const { lifecycle } = bindFakePlatform();
  zorvanAppState.initialize({ beforeAppActive: async () => {} });
  bindServices({});
  const { result } = renderHook(useAppSettingsPinProtection);
  const { isSettingsUnlocked, unlockSettings } = result.current;
  const read = () => [AppRoutes.PaymentMethods, AppRoutes.SettingsPin].map(isSettingsUnlocked);
  expect(read()).toEqual([false, false]);
  unlockSettings('checkout');
  expect(read()).toEqual([true, false]);
  unlockSettings('pin');
  expect(read()).toEqual([true, true]);

  await act(async () => lifecycle.setState('background'));
  await act(async () => lifecycle.setState('active'));
  expect(read()).toEqual([false, false]);
});
