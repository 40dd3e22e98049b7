// @vitest-environment jsdom
import { NavigationContext, NavigationRouteContext } from '@react-navigation/core';
import type { PropsWithChildren } from 'react';
import { expect, it, vi } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { EventEmitter } from '../../core/EventEmitter';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import type { InactivityEvents } from '../../services/inactivity/inactivityEvents';
import { UserInactivityState } from '../../services/inactivity/inactivityEvents';
import { act, renderHook } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { registerScreens } from '../../ui/frame/screenTable';
import { isSettingsUnlocked, unlockSettings } from '../../ui/frame/settings/SettingsPinProtection';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { useShownPart } from './useShownPart';

it('what is pressed is awaited at once, and the latest press wins, though the code of an earlier one comes later', async () => {
  bindFakePlatform();
  bindServices({ customer: {} });
  let arrive = () => {};
  const late = new Promise<() => null>((resolve) => {
    arrive = () => resolve(() => null);
  });
  registerScreens({
    [AppRoutes.SettingsHelp]: zorvanLazy(() => late),
    [AppRoutes.SettingsAppVersion]: zorvanLazy(async () => () => null),
  });
  const setParams = vi.fn();
  const wrapper = ({ children }: PropsWithChildren) => (
    <NavigationContext value={{ setParams } as never}>
      <NavigationRouteContext value={{ key: 'settings', name: AppRoutes.Settings }}>{children}</NavigationRouteContext>
    </NavigationContext>
  );
  const { result } = renderHook(() => useShownPart(AppRoutes.SettingsLanguage), { wrapper });
  const press = (route: AppRoutes) => {
    let opening: Promise<void> | undefined;
    act(() => {
      opening = result.current.open({ route });
    });
    return opening;
  };
  const early = press(AppRoutes.SettingsHelp);
  expect(result.current.awaitedRoute).toBe(AppRoutes.SettingsHelp);
  await act(() => result.current.open({ route: AppRoutes.SettingsAppVersion }));
  arrive();
  await act(async () => early);
  expect(result.current.awaitedRoute).toBeUndefined();
  expect(setParams.mock.calls).toEqual([[{ subRoute: AppRoutes.SettingsAppVersion, subRouteParams: undefined }]]);
});

it('a part for which a PIN was given closes, and is locked again, when nobody reacts any more', () => {
  bindFakePlatform();
  const inactivityMonitor = new EventEmitter<InactivityEvents>();
  bindServices({ customer: {}, inactivityMonitor });
  registerScreens({ [AppRoutes.SettingsParentalControl]: zorvanLazy(async () => () => null) });
  const setParams = vi.fn();
  const params = { subRoute: AppRoutes.SettingsParentalControl };
  const wrapper = ({ children }: PropsWithChildren) => (
    <NavigationContext value={{ setParams } as never}>
      <NavigationRouteContext value={{ key: 'settings', name: AppRoutes.Settings, params }}>
        {children}
      </NavigationRouteContext>
    </NavigationContext>
  );
  renderHook(() => useShownPart(AppRoutes.SettingsLanguage), { wrapper });
  unlockSettings('pin');
  act(() => inactivityMonitor.notify(UserInactivityState.Inactive));
  expect(isSettingsUnlocked(AppRoutes.SettingsParentalControl)).toBe(false);
  expect(setParams).toHaveBeenCalledExactlyOnceWith({ subRoute: undefined, subRouteParams: undefined });
});
