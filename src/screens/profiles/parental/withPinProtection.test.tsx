// @vitest-environment jsdom
import { NavigationContext, NavigationRouteContext } from '@react-navigation/core';
import { useState } from 'react';
import { beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { boProxy } from '../../../backoffice/core/boProxy';
import { AppRoutes } from '../../../core/AppRoutes';
import { EventEmitter } from '../../../core/EventEmitter';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { steadyNowMs } from '../../../core/steadyClock';
import { MINUTE_MS } from '../../../core/time';
import { PinState, ProfileType } from '../../../model/account/profile';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import type { WakeupDetectorEvents } from '../../../platform/platformEvents';
import { WakeupDetectorEvent } from '../../../platform/platformEvents';
import { zorvanAppState } from '../../../platform/zorvanAppState';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { generateCheckoutDeviceToken } from '../../../services/payment/checkoutDeviceToken';
import { Profile } from '../../../services/profile/Profile';
import { bindFakeAdapters } from '../../../testing/fakeAdapters';
import { pressBack, renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { ScreenFocusContext } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { lockSettings } from '../../../ui/frame/settings/SettingsPinProtection';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { withPinProtection } from './withPinProtection';

/**
 * Stands in for the navigation of the app with no more than these cases need; the cast makes up
 * for the rest. `getState` returns undefined by default, so that no part below is found and
 * turning back leads to the settings.
 */
const dispatch = vi.fn();
const goBack = vi.fn();
const getState = vi.fn();
const navigation = { dispatch, goBack, getParent: () => undefined, getState } as never;
/**
 * Called on each render of the part, not just on the first, so a count of 1 also means that it was
 * not rendered again.
 */
const mounted = vi.fn();
/**
 * Wrapped once, out here: each call of `withPinProtection` makes a new component type, which React
 * would mount afresh.
 */
const Part = withPinProtection(() => {
  mounted();
  return 'secret';
});

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
});

beforeEach(() => {
  // That the PIN has been given is remembered outside the components and would open the parts of
  // the next case too.
  lockSettings();
  vi.clearAllMocks();
  bindServices({ configuration: new Configuration() });
  // Every PIN is accepted, so that the cases turn on whether and whose PIN is asked, never on its
  // digits.
  const create = (name: string, type: ProfileType, isPCEnabled: boolean) =>
    Object.assign(new Profile({ id: name, name, type, isPCEnabled }), { checkPin: async () => {} });
  const [adult, child] = [create('Ann', ProfileType.Main, false), create('Ben', ProfileType.Normal, true)];
  Object.assign(mw, { customer: serviceWith({ currentProfile: child, mainProfile: adult, profiles: [adult, child] }) });
});

/**
 * Set anew by each render of `Screen`; a case calls it to take the focus away, as another screen
 * on top would.
 */
let cover: () => void;

/** Until another one covers it. */
function Screen() {
  const [isFocused, setIsFocused] = useState(true);
  cover = () => setIsFocused(false);
  return (
    <ScreenFocusContext value={isFocused}>
      <Part />
    </ScreenFocusContext>
  );
}

/**
 * The route carries the name and the parameters to the protected part, which is how the token of a
 * payment page reaches it.
 */
function open(name: AppRoutes, params?: object) {
  return renderWithModals(
    <NavigationContext value={navigation}>
      <NavigationRouteContext value={{ key: name, name, params }}>
        <Screen />
        <DialogHost />
      </NavigationRouteContext>
    </NavigationContext>,
  );
}

async function givePin() {
  await screen.findByTestId('pin_dots_0');
  await act(async () => {
    for (const digit of '1234') fireEvent.click(screen.getByTestId(`button_${digit}`));
  });
}

it('mounts nothing before the PIN has been given, and asks once for all parts', async () => {
  const { unmount } = open(AppRoutes.SettingsParentalControl);
  await screen.findByRole('dialog');
  // Looked at only once the question is there, or the part might merely not have had the time to
  // mount.
  expect(mounted).not.toHaveBeenCalled();
  await givePin();
  await screen.findByText('secret');
  unmount();

  // A new tree with another route: nothing but the memory outside the components can spare the
  // viewer a second question.
  open(AppRoutes.SettingsPin);
  await screen.findByText('secret');
  expect(screen.queryByRole('dialog')).toBeNull();
});

it('before anybody is chosen, asks for the PIN where it may be a child, and else keeps nobody from paying', async () => {
  const [adult, child] = mw.customer.profiles;
  Object.assign(mw, { customer: serviceWith({ currentProfile: null, mainProfile: adult, profiles: [adult, child] }) });
  const { unmount } = open(AppRoutes.SettingsSubscriptions);
  await screen.findByRole('dialog');
  expect(mounted).not.toHaveBeenCalled();
  unmount();

  // With the child gone from the account, the same missing choice of a profile no longer calls for
  // a PIN.
  Object.assign(mw, { customer: serviceWith({ currentProfile: null, mainProfile: adult, profiles: [adult] }) });
  open(AppRoutes.SettingsSubscriptions);
  await screen.findByText('secret');
});

it('where it isn’t known whether there is a PIN by now, only the part that sets it stays closed, and says why', async () => {
  // The profile says that it has no PIN, and the request that could confirm it fails. `check`
  // makes that request up front for `SettingsPin` alone, so the subscriptions open regardless,
  // while the error keeps the other part at `notYet` and is told in a popup.
  bindFakeAdapters({ getProfile: () => Promise.reject(new MWError(MWErrorType.HttpTimeout)) });
  const [adult] = mw.customer.profiles;
  adult?.setProperty('pinState', PinState.ProfilePinNotSet);
  Object.assign(mw, { customer: serviceWith({ currentProfile: adult, mainProfile: adult, profiles: [adult] }) });
  const { unmount } = open(AppRoutes.SettingsSubscriptions);
  await screen.findByText('secret');
  unmount();
  // The subscriptions have just been rendered, and the count has to start from zero for the part
  // that must stay closed.
  mounted.mockClear();

  open(AppRoutes.SettingsPin);
  expect(await screen.findByTestId('popup_title')).toBeTruthy();
  expect(mounted).not.toHaveBeenCalled();
});

it.each([AppRoutes.SettingsPin, AppRoutes.SettingsParentalControl])(
  'no child chooses the first PIN of an adult’s profile, and opens %s with it',
  async (route) => {
    const cleo = new Profile({
      id: 'Cleo',
      name: 'Cleo',
      type: ProfileType.Normal,
      pinState: PinState.ProfilePinNotSet,
    });
    // The back office confirms that Cleo has no PIN, so `askForPin` goes on to have one chosen.
    bindFakeAdapters({ isFeatureSupported: () => true, getProfile: async () => cleo.data });
    const { mainProfile, profiles } = mw.customer;
    Object.assign(mw, { customer: serviceWith({ currentProfile: cleo, mainProfile, profiles: [...profiles, cleo] }) });
    open(route);
    await screen.findByTestId('pin_dots_0');
    // The owner's PIN comes first: Ben could otherwise open Cleo's profile, choose its PIN and get
    // into the settings with it.
    expect(screen.getByRole('dialog').textContent).toContain('Ann');
    await givePin();
    expect((await screen.findByTestId('popup_title')).textContent).toBe('There is no PIN yet');
    expect(mounted).not.toHaveBeenCalled();
  },
);

it('leads whoever turns back to the settings themselves', async () => {
  open(AppRoutes.PaymentMethods);
  await screen.findByRole('dialog');
  await pressBack();
  // The rejection passes through several promises before `check` navigates, hence the wait.
  await vi.waitFor(() => expect(dispatch).toHaveBeenCalled());
  expect(dispatch.mock.calls[0]?.[0]).toMatchObject({ payload: { name: AppRoutes.Settings } });
  expect(mounted).not.toHaveBeenCalled();
});

it('leads whoever turns back to the account’s own menu, if they have come from there', async () => {
  // The last route is the part itself and the one before it lies below: `slice(-2, -1)` picks
  // `SettingsAccount` out of these three, and `goBack` is called instead of opening the settings.
  const routes = [AppRoutes.Settings, AppRoutes.SettingsAccount, AppRoutes.PaymentMethods].map((name) => ({ name }));
  getState.mockReturnValue({ routes });
  open(AppRoutes.PaymentMethods);
  await screen.findByRole('dialog');
  await pressBack();
  await vi.waitFor(() => expect(goBack).toHaveBeenCalledOnce());
  expect(dispatch).not.toHaveBeenCalled();
  // `vi.clearAllMocks` forgets the calls but keeps a return value, which would send later cases
  // back to the account's menu.
  getState.mockReset();
});

it('lets a link that arrives meanwhile lead elsewhere', async () => {
  open(AppRoutes.PaymentMethods);
  await screen.findByRole('dialog');
  // Once the screen is covered, `isShown` is false and `check` ends without navigating, or it
  // would undo what the link has opened.
  await act(async () => cover());
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(dispatch).not.toHaveBeenCalled();
  expect(mounted).not.toHaveBeenCalled();
});

it('takes the token of a payment page once, and not for parental control', async () => {
  const checkoutDeviceToken = await generateCheckoutDeviceToken();
  const { unmount } = open(AppRoutes.PaymentMethods, { checkoutDeviceToken });
  await screen.findByText('secret');
  unmount();

  open(AppRoutes.SettingsParentalControl, { checkoutDeviceToken }).unmount();
  expect(mounted).toHaveBeenCalledTimes(1);
  // Takes away what the first visit has unlocked. Only the token could open the part now, and it
  // has been spent, so the PIN is asked.
  lockSettings();
  open(AppRoutes.PaymentMethods, { checkoutDeviceToken });
  await screen.findByRole('dialog');
  expect(mounted).toHaveBeenCalledTimes(1);
});

/**
 * Compared with `way` below and read in the title of the case, so both have to use the same words.
 */
const SLEEP_BEFORE_ANOTHER_PART = 'sleep, just before another part is opened,';

// The limit is 5 minutes: 4 in another tab leave the part open, 6 hide it and bring the question
// back. Sleep is measured from the unlocking, another tab from the moment of leaving.
it.each([
  { way: 'another tab', minutes: 4, isAsked: false },
  { way: 'another tab', minutes: 6, isAsked: true },
  { way: 'sleep', minutes: 6, isAsked: true },
  { way: SLEEP_BEFORE_ANOTHER_PART, minutes: 6, isAsked: true },
])('in a browser, $minutes minutes of $way ask for the PIN again: $isAsked', async ({ way, minutes, isAsked }) => {
  const { lifecycle } = bindFakePlatform();
  zorvanAppState.initialize({ beforeAppActive: async () => {} });
  const wakeupDetector = new EventEmitter<WakeupDetectorEvents>();
  // Has to be in place before the part is rendered, as that is when the listener is given its
  // detector.
  Object.assign(mw, { wakeupDetector });
  const { unmount } = open(AppRoutes.SettingsParentalControl);
  await givePin();
  await screen.findByText('secret');
  // The PIN was given a moment ago, so this wakeup tells of a sleep before it and must not lock
  // anything.
  await act(async () => wakeupDetector.notify(WakeupDetectorEvent.Wakeup));
  expect(screen.queryByRole('dialog')).toBeNull();

  // Only `Date` is replaced. With the timers faked as well, the searches below would wait on a
  // clock that nobody moves.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  // Must precede the jump of the clock, since the time of leaving is noted when the state changes.
  if (way === 'another tab') await act(async () => lifecycle.setState('background'));
  vi.setSystemTime(steadyNowMs() + minutes * MINUTE_MS);
  // The second part opens without a question although 6 minutes have passed, because the wakeup
  // has not been heard yet. Once it is, the age of the unlocking counts and not that of the part,
  // so it is hidden after all.
  if (way === SLEEP_BEFORE_ANOTHER_PART) {
    unmount();
    open(AppRoutes.SettingsPin);
    await screen.findByText('secret');
  }
  await act(async () => {
    if (way === 'another tab') lifecycle.setState('active');
    else wakeupDetector.notify(WakeupDetectorEvent.Wakeup);
  });
  // A payment under way goes on behind the question.
  expect(screen.getByText('secret').style.display).toBe(isAsked ? 'none' : 'contents');
  // The part is hidden at the very start of `check`, while the dialog comes only after its awaits
  // and has to be waited for.
  if (isAsked) await screen.findByRole('dialog');
});
