// @vitest-environment jsdom
import type { NavigationState } from '@react-navigation/core';
import { expect, it } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { ownScreens } from '../../ui/frame/menu/NavigationScreen';
import { createLinkedState, getLinkedRoutes } from './linkedState';

const { zapper, device } = ownScreens;
const home = { ...zapper, appRoute: 'home_a', screenType: AppRoutes.Home, primary: true };
const film = { route: AppRoutes.MediaDetail, params: { mediaId: 'film' } };

it('opens details above the home screen, which stays as it is, like all other tabs', () => {
  const television = { key: 't', name: AppRoutes.Zapper, params: { channelId: '5' } };
  const first = { key: 'h1', name: AppRoutes.Home, params: { filter: 'films' } };
  const open = { key: 'h', name: 'home_a', state: { routes: [first, { key: 'p', name: AppRoutes.MediaPlayer }] } };
  const current = { routes: [television, open] } as unknown as NavigationState;
  expect(createLinkedState(film, [zapper, home], current)).toEqual({
    routes: [
      { key: 'h', name: 'home_a', state: { routes: [first, { name: film.route, params: film.params }] } },
      television,
    ],
  });
});

it('has a place for details without a home screen only when they bring along what came of a payment', () => {
  expect(createLinkedState(film, [zapper])).toBeUndefined();
  expect(createLinkedState(film, [zapper, { ...home, disabled: true }])).toBeUndefined();
  const paid = { ...film, params: { ...film.params, redirectResult: 'paid' } };
  expect(createLinkedState(paid, [zapper])?.routes[0]?.state?.routes).toEqual([
    { name: AppRoutes.Zapper },
    { name: paid.route, params: paid.params },
  ]);
});

it('opens a screen in its own tab, or else above the home screen, or the first one of all', () => {
  const link = { route: AppRoutes.Device, params: {} };
  const placesOf = (state: ReturnType<typeof createLinkedState>) =>
    state?.routes.map(({ name, state: stack }) => [name, stack?.routes.map((route) => route.name)]);
  expect(placesOf(createLinkedState(link, [home, device]))).toEqual([['device', ['device']]]);
  const television = { ...zapper, position: 'bottom' };
  const elsewhere = { ...home, primary: false };
  expect(placesOf(createLinkedState(link, [television, elsewhere]))).toEqual([['home_a', ['home', 'device']]]);
  expect(placesOf(createLinkedState(link, [television]))).toEqual([['zapper', ['zapper', 'device']]]);
  expect(getLinkedRoutes([home, device])).not.toContain(AppRoutes.Device);
  expect(getLinkedRoutes([home])).toContain(AppRoutes.Device);
});

it('opens a part of the settings within them, which may have no tab of their own', () => {
  const link = { route: AppRoutes.PaymentMethods, params: { checkoutDeviceToken: 'token' } };
  const settings = { ...device, appRoute: 'settings_a', screenType: AppRoutes.Settings };
  const shown = { name: AppRoutes.Settings, params: { subRoute: link.route, subRouteParams: link.params } };
  expect(createLinkedState(link, [home, settings])).toEqual({
    routes: [{ name: 'settings_a', state: { routes: [shown] } }],
  });
  expect(createLinkedState(link, [home])).toEqual({
    routes: [{ name: 'home_a', state: { routes: [{ name: AppRoutes.Home }, shown] } }],
  });
});
