// @vitest-environment jsdom
import { NavigationContext, NavigationRouteContext } from '@react-navigation/core';
import type { PropsWithChildren } from 'react';
import { expect, it, vi } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { act, renderHook } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { registerScreens } from '../../ui/frame/screenTable';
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
