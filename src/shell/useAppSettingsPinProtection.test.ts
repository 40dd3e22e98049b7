// @vitest-environment jsdom
import { expect, it } from 'vitest';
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
  expect(isSettingsUnlocked()).toBe(false);
  unlockSettings();
  expect(isSettingsUnlocked()).toBe(true);

  await act(async () => lifecycle.setState('background'));
  await act(async () => lifecycle.setState('active'));
  expect(isSettingsUnlocked()).toBe(false);
});
