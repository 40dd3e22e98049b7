import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { MenuFields } from '../../../cms/Menu';
import { LinkType, Menu } from '../../../cms/Menu';
import { MenuAlignment } from '../../../cms/menuTypes';
import { AppRoutes } from '../../../core/AppRoutes';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import type { Picture } from '../../../model/pictures/Picture';
import { bindServices } from '../../../testing/serviceStage';
import { zorvanLazy } from '../../kit/zorvanLazy';
import { registerScreens } from '../screenTable';
import { getMenuIcon, getMenuRouteParams, getOperatorLogoUrl, getScreensFromMenu } from './menuScreens';
import { createAppStoreNavigationScreens, getNavigationScreens } from './navigationScreens';
import { getStackRoutesForRootRoute } from './stackRoutes';

const flags = vi.hoisted(() => ({ isAnyBrowser: false, isBigScreen: true, isMobile: false, isPhone: false }));
vi.mock('../../../platform/flags', async (original) =>
  Object.assign(flags, { ...(await original<object>()), ...flags }),
);

const SCREENS = [
  'home',
  'vod',
  'epg',
  'pvr',
  'watchlist',
  'settings',
  'zapper',
  'products',
  'welcome',
  'device',
] as const;

function item(screen: string, fields: Partial<MenuFields> = {}): Menu {
  return new Menu({ title: screen, slug: screen, screen, ...fields });
}

function menuOf(...items: Menu[]): Menu {
  return new Menu({ ...Menu.empty, items });
}

const routesOf = (screens: readonly { readonly appRoute: string }[]) => screens.map(({ appRoute }) => appRoute);

const picture = (type: string, url: string) => ({ type, url }) as Picture;

beforeEach(() => {
  const screen = zorvanLazy(async () => () => null);
  registerScreens(Object.fromEntries(SCREENS.map((route) => [route, screen])));
  Object.assign(flags, { isAnyBrowser: false, isBigScreen: true, isMobile: false, isPhone: false });
  bindServices({ customer: { isAnonymous: false, profiles: [] }, configuration: { enabledWatchlist: true } });
});

describe('the screens of a menu', () => {
  it('have the plain name of their kind, unless two items share it', () => {
    const { screens } = getScreensFromMenu(menuOf(item('vod', { slug: 'films' }), item('vod', { slug: 'series' })));
    expect(screens.map(({ appRoute, screenType }) => [appRoute, screenType])).toEqual([
      ['vod_films', 'vod'],
      ['vod_series', 'vod'],
    ]);
    expect(routesOf(getScreensFromMenu(menuOf(item('vod', { slug: 'films' }))).screens)).toEqual(['vod']);
  });

  it.each([
    { who: 'a guest', isAnonymous: true, shown: ['home', 'login'] },
    { who: 'a customer', shown: ['home', 'logout'] },
    { who: 'a customer who may not sign out', isLogoutEnabled: false, shown: ['home'] },
    { who: 'a customer with packages on the bill', arePackagesOnBill: true, shown: ['home', 'logout', 'products'] },
  ])('leave out what $who has no use for, and what this build has no screen for', (viewer) => {
    const { isAnonymous = false, isLogoutEnabled = true, arePackagesOnBill = false, shown } = viewer;
    bindServices({ customer: { isAnonymous }, configuration: { isLogoutEnabled, arePackagesOnBill } });
    const items = ['home', 'login', 'logout', 'pvr', 'watchlist', 'search', 'products', 'voucher-redemption'].map(
      (screen) => item(screen),
    );
    expect(routesOf(getScreensFromMenu(menuOf(...items)).screens)).toEqual(shown);
  });

  it('are on a phone neither those of its header nor what only a big screen can do', () => {
    const top = { position: MenuAlignment.Top };
    const menu = menuOf(item('home', top), item('settings', top), item('quit'));
    expect(routesOf(getScreensFromMenu(menu).screens)).toEqual(['home', 'settings', 'quit']);
    flags.isBigScreen = false;
    expect(routesOf(getScreensFromMenu(menu).screens)).toEqual(['home']);
    Object.assign(flags, { isAnyBrowser: true, isBigScreen: true });
    expect(routesOf(getScreensFromMenu(menu).screens), 'no page can close itself').toEqual(['home', 'settings']);
  });

  const films = { type: LinkType.PAGE, slug: 'films' };

  it.each([
    { screen: 'vod', fields: {}, link: { type: LinkType.MENU, slug: 'vod' } },
    { screen: 'vod', fields: { filter: {} as ContentFilter }, link: undefined },
    { screen: 'vod', fields: { link: films }, link: films },
    { screen: 'home', fields: {}, link: undefined },
  ])('lead from an entry of $screen with $fields to $link', ({ screen, fields, link }) => {
    expect(getMenuRouteParams(item(screen, fields)).link).toEqual(link);
  });

  it('take the pictures of the operator, for the device if there are some', () => {
    const films = item('vod', {
      pictures: [picture('logo', 'a'), picture('operator-logo', 'b'), picture('operator-logo-big-screen', 'c')],
    });
    expect(getMenuIcon(films).iconSet).toEqual({ active: { uri: 'a' }, inactive: { uri: 'a' } });
    expect(getOperatorLogoUrl(menuOf(films), 'vod_vod')).toBe('c');
    flags.isMobile = true;
    expect(getOperatorLogoUrl(menuOf(films), 'vod_vod')).toBe('b');
    expect(getOperatorLogoUrl(menuOf(films))).toBe('');
  });
});

describe('the tabs of a navigator', () => {
  it("gain the application's own screens, and never have one name twice", () => {
    const options = { withWelcomeScreen: true, withDeviceScreen: true, withEmptyScreen: true };
    const twins = ['a', 'a', ''].map((slug) => item('home', { slug }));
    expect(routesOf(getNavigationScreens(menuOf(...twins, item('device')), options).screens)).toEqual([
      'welcome',
      'home_a_0',
      'home_a_1',
      'home_',
      'device',
      'zapper',
      'empty',
    ]);
  });

  it.each([
    { profiles: 1, current: 'Ann', first: AppRoutes.AppStoreBannerScreen },
    { profiles: 2, current: undefined, first: AppRoutes.AppStoreBannerScreen },
    { profiles: 2, current: 'Ann', first: AppRoutes.Settings },
  ])(
    'begin with $first for $profiles profiles, of which $current is chosen, where the store has the application',
    ({ profiles, current, first }) => {
      bindServices({ customer: { profiles: Array(profiles), currentProfile: current } });
      expect(createAppStoreNavigationScreens([])[0]?.appRoute).toBe(first);
    },
  );
});

describe('what can be opened above a tab', () => {
  it.each([
    { root: AppRoutes.Zapper, tabs: [], has: AppRoutes.Epg, isThere: true },
    { root: AppRoutes.Zapper, tabs: [AppRoutes.Epg], has: AppRoutes.Epg, isThere: false },
    { root: AppRoutes.Home, tabs: [], has: AppRoutes.Settings, isThere: true },
    { root: AppRoutes.Home, tabs: [AppRoutes.Settings], has: AppRoutes.Settings, isThere: false },
    { root: AppRoutes.Vod, tabs: [AppRoutes.Credentials], has: AppRoutes.Credentials, isThere: false },
  ])('$root beside $tabs: $has is $isThere', ({ root, tabs, has, isThere }) => {
    const routes = getStackRoutesForRootRoute(
      root,
      tabs.map((screenType) => ({ screenType })),
    );
    expect(routes.includes(has)).toBe(isThere);
    expect(new Set(routes).size).toBe(routes.length);
  });
});
