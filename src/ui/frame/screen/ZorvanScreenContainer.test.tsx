// @vitest-environment jsdom
import { NavigationRouteContext } from '@react-navigation/core';
import { beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import type { RootReporterBuilder } from '../../../backoffice/core/RootReporter';
import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import { MINUTE_MS } from '../../../core/time';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { pressBack } from '../../../testing/modalStage';
import { act, advance, render, screen } from '../../../testing/render';
import { markInteraction } from '../../foundation/animation/interactions';
import { STBMenuState } from '../../foundation/navigation/STBMenuState';
import { ScreenFocusContext } from '../../foundation/navigation/useIsScreenFocused';
import type { STBMenuHandle } from '../../foundation/navigation/useSTBMenu';
import { STBMenuContext } from '../../foundation/navigation/useSTBMenu';
import { BackLayer } from '../../kit/input/BackLayer';
import { BackPressCapture } from '../../kit/input/useBackPressCapture';
import { AppNavigationContextProvider } from '../navigation/AppNavigationContext';
import type { ScreenProps } from './screenProps';
import { ZorvanScreenContainer } from './ZorvanScreenContainer';

let events: string[] = [];
let menuState: STBMenuState | undefined;
let menuChange = Promise.resolve();

const note = (event: string) => void events.push(event);
const menu: Partial<STBMenuHandle> = {
  getMenuState: () => menuState,
  setMenuState(state) {
    note(`menu ${state}`);
    menuState = state;
    return menuChange;
  },
};

beforeEach(() => {
  vi.useFakeTimers();
  events = [];
  menuState = undefined;
  menuChange = Promise.resolve();
  bindFakePlatform();
  bindFakeMiddleware({
    isInitialized: true,
    inactivityMonitor: { setFocusedRouteName: (route) => note(`monitor ${route}`) },
    catalog: { unblockIdleActions: async () => note('guide') },
  });
  const reporter = { notifyUIEvent: (event: string, route: unknown) => note(`${event} ${route}`) };
  boProxy.reportersBuilder = { reporter } as unknown as RootReporterBuilder;
});

const draw = (props: ScreenProps, isFocused = true, handle = menu) => (
  <NavigationRouteContext value={{ key: 'key', name: AppRoutes.Zapper }}>
    <AppNavigationContextProvider
      onNavigationPress={() => false}
      setMobileMenuVisibility={(isVisible) => note(`tab bar ${isVisible}`)}
    >
      <STBMenuContext value={handle as STBMenuHandle}>
        <ScreenFocusContext value={isFocused}>
          <ZorvanScreenContainer {...props} onScreenFocused={() => note(`focused on ${props.children}`)} />
        </ScreenFocusContext>
      </STBMenuContext>
    </AppNavigationContextProvider>
  </NavigationRouteContext>
);

it('sets the menus at once, and tells of the visit when all is at rest', async () => {
  markInteraction(300);
  const menus = { menuState: STBMenuState.Hidden, hideMobileMenu: true };
  const { rerender } = render(draw({ ...menus, children: 'nothing' }));
  rerender(draw({ ...menus, children: 'content' }));
  await advance(200);
  expect(events).toEqual(['menu hidden', 'tab bar false']);
  await advance(200);
  expect(events.splice(0)).toEqual([
    'menu hidden',
    'tab bar false',
    'monitor zapper',
    'focused on content',
    'navigate zapper',
  ]);
  await advance(2 * MINUTE_MS);
  expect(events).toEqual(['guide']);
});

it('leaves the guide for the home screen to refresh when the viewer has yet to sign in', async () => {
  Object.assign(mw, { isInitialized: false });
  render(draw({}));
  await advance(3 * MINUTE_MS);
  expect(events).not.toContain('guide');
});

it('tells nobody of a screen that the viewer has left before that', async () => {
  markInteraction(300);
  const { rerender } = render(draw({}));
  await advance(200);
  rerender(draw({}, false));
  await advance(5000);
  expect(events).toEqual(['tab bar true']);
});

it.each([
  { from: STBMenuState.Transparent, to: STBMenuState.Above, isSeen: false },
  { from: STBMenuState.Above, to: STBMenuState.Hidden, isSeen: false },
  { from: STBMenuState.Transparent, to: STBMenuState.Hidden, isSeen: true },
  { from: STBMenuState.Transparent, to: STBMenuState.Above, isSeen: true, embedded: true },
])('is seen while the menu goes from $from to $to: $isSeen', async ({ from, to, isSeen, embedded }) => {
  menuState = from;
  let fail = (_error: Error) => {};
  menuChange = new Promise((_resolve, reject) => {
    fail = reject;
  });
  const isScreenSeen = () => getComputedStyle(screen.getByTestId('screen')).opacity !== '0';
  render(draw({ menuState: to, embedded }));
  await advance(1000);
  expect(isScreenSeen()).toBe(isSeen);
  await act(async () => fail(new Error('The menu is gone')));
  expect(isScreenSeen()).toBe(true);
});

it.each([
  { when: 'the focus is in the screen', asked: ['content', 'screen', 'menu'] },
  { when: 'the menu has the focus', isMenuFocused: true, asked: ['content', 'screen', 'navigator'] },
  { when: 'the menu is hidden', isMenuHidden: true, asked: ['content', 'screen', 'menu', 'navigator'] },
  { when: 'the screen skips the menu', props: { popStackOnBack: true }, asked: ['content', 'screen', 'navigator'] },
  { when: 'it lies in another screen', props: { embedded: true }, asked: ['content', 'navigator'] },
])('asks $asked on Back when $when', ({ props, isMenuFocused = false, isMenuHidden = false, asked }) => {
  const answer = (name: string, isTaken: boolean) => () => {
    note(name);
    return isTaken;
  };
  const handle = { ...menu, isMenuFocused: () => isMenuFocused, focusMenu: answer('menu', !isMenuHidden) };
  const children = <BackPressCapture layer={BackLayer.Screen} onBack={answer('content', false)} />;
  render(
    <>
      {draw({ ...props, onBackButtonPressed: answer('screen', false), children }, true, handle)}
      <BackPressCapture layer={BackLayer.Stack} onBack={answer('navigator', true)} />
    </>,
  );
  events = [];
  pressBack();
  expect(events).toEqual(asked);
});
