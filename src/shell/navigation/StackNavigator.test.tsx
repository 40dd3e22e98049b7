// @vitest-environment jsdom
import { BaseNavigationContainer, StackActions } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { useState } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { AppRoutes } from '../../core/AppRoutes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../reporting/ReportersBuilder';
import { act, advance, render, screen } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { registerScreens } from '../../ui/frame/screenTable';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { navigationRef } from './navigationRef';
import { StackNavigator } from './StackNavigator';
import { Tabs } from './TabNavigator';

const { Home, MediaDetail } = AppRoutes;

/**
 * Set anew by each render of FilmScreen, so that a test can complete the film from outside the
 * component.
 */
let completeFilm = () => {};

function FilmScreen() {
  const [isComplete, setIsComplete] = useState(false);
  completeFilm = () => setIsComplete(true);
  return <ZorvanScreenContainer testID="film" shouldUnblockIdleActionsOnAppear={isComplete} />;
}

const isHomeDrawn = () => screen.queryByTestId('home') !== null;

beforeEach(async () => {
  vi.useFakeTimers();
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  bindServices({ system: serviceWith({}), inactivityMonitor: { setFocusedRouteName() {} } });
  const film = zorvanLazy(async () => FilmScreen);
  const home = zorvanLazy(async () => () => <ZorvanScreenContainer testID="home" />);
  // Both screens are loaded before anything is drawn, so the checks depend on the navigator's own
  // delay and not on a pending import.
  await Promise.all([film.preload(), home.preload()]);
  registerScreens({ [Home]: home, [MediaDetail]: film });
});

/**
 * The names become the routes of the one tab's stack, the last of them on top: open(Home,
 * MediaDetail) shows the film with the home screen beneath it.
 */
const open = (...names: AppRoutes[]) =>
  render(
    <BaseNavigationContainer
      ref={navigationRef}
      initialState={{ routes: [{ name: 'tab', state: { routes: names.map((name) => ({ name })) } }] }}
    >
      <Tabs.Navigator renderFrame={(tabs: ReactNode) => tabs}>
        <Tabs.Screen name="tab">{() => <StackNavigator rootRoute={Home} screens={[]} />}</Tabs.Screen>
      </Tabs.Navigator>
    </BaseNavigationContainer>,
  );

it('a linked film is complete before the home screen beneath it is drawn', async () => {
  open(Home, MediaDetail);
  // Ten seconds alone change nothing, because the film hasn't said yet that it is complete.
  await advance(10_000);
  expect(isHomeDrawn()).toBe(false);
  act(completeFilm);
  // Completion doesn't draw the home screen in the same step; that follows within the next second
  // of fake time.
  expect(isHomeDrawn()).toBe(false);
  await advance(1000);
  expect(isHomeDrawn()).toBe(true);
});

it('whoever goes back before that finds the home screen, which then stays beneath the next film', async () => {
  open(Home, MediaDetail);
  // Home becomes the top route, which the navigator draws at once, without waiting for the film.
  act(() => navigationRef.goBack());
  expect(isHomeDrawn()).toBe(true);
  // The home route keeps its key, which is already among the drawn ones, so it stays mounted
  // although this second film is never completed.
  act(() => navigationRef.dispatch(StackActions.push(MediaDetail)));
  expect([isHomeDrawn(), screen.queryByTestId('film') !== null]).toEqual([true, true]);
});
