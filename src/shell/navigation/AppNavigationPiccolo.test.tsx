// @vitest-environment jsdom

import { StackActions } from '@react-navigation/core';
import { beforeEach, expect, it, vi } from 'vitest';
import type { MenuFields } from '../../cms/Menu';
import { LinkType, Menu } from '../../cms/Menu';
import { MenuAlignment } from '../../cms/menuTypes';
import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { pressBack, speakEnglish } from '../../testing/modalStage';
import { act, fireEvent, render, screen, waitFor } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { useAppNavigationContext } from '../../ui/frame/navigation/AppNavigationContext';
import { openHome } from '../../ui/frame/navigation/destinations';
import { MobileHeader } from '../../ui/frame/screen/MobileHeader';
import { registerScreens } from '../../ui/frame/screenTable';
import { IconType } from '../../ui/kit/icon/IconType';
import { DialogHost } from '../../ui/kit/modal/DialogHost';
import { PortalManager } from '../../ui/kit/modal/PortalManager';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { AppNavigationPiccolo } from './AppNavigationPiccolo';
import { navigationRef } from './navigationRef';

const { authorizeAdult } = vi.hoisted(() => ({ authorizeAdult: vi.fn(async () => false) }));
vi.mock('../../screens/profiles/parental/authorizeAdult', () => ({ authorizeAdult }));
vi.mock('../../platform/flags', async (original) => ({
  ...(await original<object>()),
  isBigScreen: false,
  isMobile: true,
  isPhone: true,
}));

const ROUTES = [
  'home',
  'pvr',
  'zapper',
  'epg',
  'vod',
  'search',
  'settings',
  AppRoutes.MediaDetail,
  AppRoutes.VodCategory,
];

function Page({ route }: { readonly route: { readonly name: string } }) {
  const { setMobileMenuVisibility } = useAppNavigationContext();
  return (
    <>
      <MobileHeader shouldDisplayMenu />
      <button type="button" data-testid={`page_${route.name}`} onClick={() => setMobileMenuVisibility(false)}>
        {route.name}
      </button>
    </>
  );
}

beforeEach(async () => {
  bindFakePlatform();
  await speakEnglish();
  bindServices({
    customer: { isAnonymous: false, currentProfile: { isPCEnabled: true, showAdultContent: true } },
    configuration: { isNPVRPossible: true, isLogoutEnabled: true },
    isInitialized: true,
    bo: serviceWith({}),
    pvr: serviceWith({}),
    system: serviceWith({ pictureInPictureEnabled: false }),
  });
  const page = zorvanLazy(async () => Page as () => React.ReactNode);
  await page.preload();
  registerScreens(Object.fromEntries(ROUTES.map((route) => [route, page])));
});

const item = (name: string, fields: Partial<MenuFields> = {}) =>
  new Menu({ title: name, slug: name, screen: name, ...fields });

function open(...items: Menu[]) {
  const onNavigationPress = vi.fn((_route: string) => false);
  const menu = new Menu({ ...Menu.empty, items });
  const navigation = (
    <AppNavigationPiccolo menu={menu} onNavigationPress={onNavigationPress}>
      <DialogHost />
    </AppNavigationPiccolo>
  );
  render(navigation, { wrapper: PortalManager });
  return onNavigationPress;
}

const getButtons = () => screen.queryAllByRole('tab').map((tab) => [tab.textContent, tab.dataset.testid]);
const getRoute = () => navigationRef.getCurrentRoute()?.name;
const press = (testId: string) => fireEvent.click(screen.getByTestId(testId));
const openDetails = () => act(() => navigationRef.dispatch(StackActions.push(AppRoutes.MediaDetail)));

const SIX = ['home', 'zapper', 'epg', 'vod', 'search', 'settings'].map((name) => item(name));
const hidden = item('pvr', { position: MenuAlignment.Hidden });

it.each([
  { menu: 'five screens', items: SIX.slice(1), last: ['settings', 'button_settings'] },
  { menu: 'six', items: SIX, last: ['Menu', 'button_menu'] },
  {
    menu: 'a hidden one before the fifth',
    items: [...SIX.slice(0, 4), hidden, ...SIX.slice(4)],
    last: ['Menu', undefined],
  },
  { menu: 'only a hidden one', items: [hidden], last: undefined },
])('has five buttons at most: with $menu the last is $last', ({ items, last }) => {
  open(...items);
  expect(getButtons()).toHaveLength(last ? 5 : 0);
  expect(getButtons().at(-1)).toEqual(last);
});

it('lists all screens behind the fifth button, and opens the chosen one', async () => {
  open(...SIX);
  press('button_menu');
  const sheet = await screen.findByRole('dialog', {}, { timeout: 5000 });
  expect([...sheet.querySelectorAll('[data-testid^=button_]')].map(({ textContent }) => textContent)).toEqual([
    ...SIX.map(({ title }) => title),
    '',
  ]);
  fireEvent.click(screen.getByText('settings'));
  expect(getRoute()).toBe('settings');
  expect(screen.queryByRole('tab', { selected: true }), 'the list is no tab').toBeNull();
  expect(screen.queryByRole('dialog')).toBeNull();
});

it('has no bar before a sign-in, also when a guest has used it until then', () => {
  const menu = new Menu({ ...Menu.empty, items: SIX });
  render(<AppNavigationPiccolo menu={menu} isBeforeSignIn onNavigationPress={() => false} />, {
    wrapper: PortalManager,
  });
  expect([getRoute(), getButtons()]).toEqual(['home', []]);
});

it('leaves a press to the root first', () => {
  const onNavigationPress = open(...SIX);
  onNavigationPress.mockImplementation((route) => route === 'epg');
  press('button_epg');
  expect(getRoute()).toBe('home');
  press('button_vod');
  expect(getRoute()).toBe('vod');
});

it('keeps what is open in a tab until its button is pressed again, and goes back by way of the first tab', () => {
  open(...SIX);
  press('button_vod');
  openDetails();
  press('button_home');
  press('button_vod');
  expect(getRoute()).toBe(AppRoutes.MediaDetail);

  const page = screen.getByTestId('page_vod');
  page.scrollTop = 500;
  page.scrollTo = vi.fn();
  press('button_vod');
  expect(getRoute()).toBe('vod');
  expect(page.scrollTo).not.toHaveBeenCalled();
  press('button_vod');
  expect(page.scrollTo).toHaveBeenCalledWith(expect.objectContaining({ top: 0 }));

  pressBack();
  expect(getRoute()).toBe('home');
});

it('hides the bar while a screen asks for it', () => {
  open(...SIX);
  press('page_home');
  expect(getButtons()).toEqual([]);
});

it('opens the items of the top from the header, each with its own content, and has an arrow back there', () => {
  const top = { position: MenuAlignment.Top };
  const children = item('children', { ...top, screen: 'vod', link: { type: LinkType.PAGE, slug: 'for-children' } });
  open(item('home'), item('vod', { isAdult: true }), item('settings', top), item('search', top), children);
  expect(getButtons()).toHaveLength(2);
  expect(screen.queryByTestId('button_back')).toBeNull();

  const opened = ['settings', 'search', 'children'].map((name) => {
    press(`button_${name}`);
    const { name: route, params } = navigationRef.getCurrentRoute() ?? {};
    press('button_back');
    expect(getRoute()).toBe('home');
    return [route, params];
  });
  expect(opened).toMatchObject([
    ['settings', { screenTitle: 'settings' }],
    ['search', {}],
    [AppRoutes.VodCategory, { link: children.link, screenTitle: 'children' }],
  ]);
});

it('opens any screen that no tab has above the open one, and says so where none can be opened', async () => {
  open(item('zapper'), item('epg'));
  act(() => navigationRef.dispatch(StackActions.push('settings')));
  press('button_back');
  expect(getRoute()).toBe('zapper');
  const log = vi.spyOn(Log, 'error');
  act(() => navigationRef.dispatch(StackActions.push('elsewhere', { pin: '1234' })));
  await screen.findByText('This isn’t available yet', {}, { timeout: 5000 });
  expect(log.mock.calls).toEqual([['navigation', expect.any(String), 'elsewhere']]);
});

it('leads home to the first screen of a menu that has no home screen', () => {
  open(item('logout'), item('films', { screen: 'vod' }), item('series', { screen: 'vod' }), item('epg'));
  openDetails();
  act(() => openHome(navigationRef));
  expect(getRoute()).toBe('vod');
  press('button_epg');
  act(() => openHome(navigationRef));
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: 'vod', params: { screenTitle: 'films' } });
});

it('opens an item for adults from the header when an adult has given the PIN', async () => {
  open(item('home'), item('settings', { position: MenuAlignment.Top, isAdult: true }));
  const pressAndAnswer = async (isAllowed: boolean) => {
    authorizeAdult.mockResolvedValueOnce(isAllowed);
    press('button_settings');
    await act(() => vi.dynamicImportSettled());
    return getRoute();
  };
  expect(await pressAndAnswer(false)).toBe('home');
  expect(await pressAndAnswer(true)).toBe('settings');
});

it.each([
  { pictures: [], what: 'without a picture of the operator' },
  { pictures: [{ type: 'logo', url: 'settings.png', width: 48, height: 48 }], what: 'while that can’t be had' },
])('shows a person for the settings in the header $what', async ({ pictures }) => {
  open(item('home'), item('settings', { position: MenuAlignment.Top, pictures }));
  const button = screen.getByTestId('button_settings');
  const picture = button.querySelector('img');
  expect(Boolean(picture)).toBe(pictures.length > 0);
  if (picture) fireEvent.error(picture);
  await waitFor(() => expect(button.querySelector('[data-icon]')?.getAttribute('data-icon')).toBe(IconType.User));
});
