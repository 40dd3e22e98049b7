// @vitest-environment jsdom
import { BaseNavigationContainer, StackActions } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { beforeEach, expect, it } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { act, render } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { registerScreens } from '../../ui/frame/screenTable';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { AppState } from '../AppState';
import { linkGate } from '../linking/LinkGate';
import { navigationRef } from './navigationRef';
import { StackNavigator } from './StackNavigator';
import { Tabs } from './TabNavigator';
import { useKeptPlace } from './useKeptPlace';

const { LoadingUILanguageChange, LoadingProfileChange, LoginScreen, Ready } = AppState;

let appState: AppState;

function Navigation() {
  return (
    <BaseNavigationContainer ref={navigationRef} initialState={useKeptPlace()}>
      <Tabs.Navigator initialRouteName={AppRoutes.Home} renderFrame={(tabs: ReactNode) => tabs}>
        {[AppRoutes.Home, AppRoutes.Settings].map((route) => (
          <Tabs.Screen key={route} name={route}>
            {() => <StackNavigator rootRoute={route} screens={[]} />}
          </Tabs.Screen>
        ))}
      </Tabs.Navigator>
    </BaseNavigationContainer>
  );
}

beforeEach(async () => {
  bindFakePlatform();
  bindServices({ system: serviceWith({}), bo: serviceWith({ isLoggedIn: true }) });
  const page = zorvanLazy(async () => () => null);
  await page.preload();
  registerScreens({
    [AppRoutes.Home]: page,
    [AppRoutes.Settings]: page,
    [AppRoutes.Credentials]: page,
    [AppRoutes.MediaDetail]: page,
  });
  await linkGate.start({ getStatus: () => ({ appState }), loginAnonymously: async () => {} });
});

it.each([
  { passing: [LoadingUILanguageChange, Ready], route: AppRoutes.Credentials },
  { passing: [LoadingProfileChange, Ready], route: AppRoutes.Home },
  { passing: [LoadingUILanguageChange, LoginScreen, Ready], route: AppRoutes.Home },
])('after $passing the viewer is at $route', async ({ passing, route }) => {
  appState = Ready;
  let { unmount } = render(<Navigation />);
  // As the list of all screens does it.
  const payload = { name: AppRoutes.Settings, params: { screen: AppRoutes.Settings, pop: true } };
  act(() => navigationRef.dispatch({ type: 'NAVIGATE', payload, target: navigationRef.getRootState()?.key }));
  act(() => navigationRef.dispatch(StackActions.push(AppRoutes.Credentials)));

  for (const state of passing) {
    appState = state;
    unmount();
    if (state === Ready || state === LoginScreen) ({ unmount } = render(<Navigation />));
  }
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: route });
});

it('a guest who signs in above a page goes on there, also if the sign-in takes its time', () => {
  appState = Ready;
  const guest = render(<Navigation />);
  act(() => navigationRef.dispatch(StackActions.push(AppRoutes.MediaDetail, { mediaId: 'film', known: {} })));
  act(() => navigationRef.dispatch(StackActions.push(AppRoutes.Credentials)));
  appState = AppState.Loading;
  guest.unmount();
  appState = LoginScreen;
  expect(linkGate.findTarget()).toBeUndefined();
  appState = Ready;
  expect(linkGate.findTarget()).toEqual({ route: AppRoutes.MediaDetail, params: { mediaId: 'film' } });
});
