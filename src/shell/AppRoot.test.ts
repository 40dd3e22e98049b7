import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { UIEvent } from '../backoffice/core/RootReporter';
import { CredentialsType } from '../backoffice/core/sso/CredentialsType';
import { qrCodeCredentials } from '../backoffice/core/sso/credentials';
import { AppRoutes } from '../core/AppRoutes';
import { CodeLoadError, MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { MWEvent } from '../core/mwEvents';
import { delay } from '../core/timers';
import type { ConsentDefinition } from '../model/account/customer';
import { ReportersDoor } from '../reporting/ReportersDoor';
import { CatalogEvent } from '../services/catalog/catalogEvents';
import { CustomerEvent } from '../services/customer/customerEvents';
import { SubscriptionEvent } from '../services/subscriptions/subscriptionEvents';
import { UserAgreementEvent } from '../services/userAgreementEvents';
import { plainPresentation } from '../testing/plainPresentation';
import type { ScriptedMiddleware, World } from '../testing/rootStage';
import { child, finishStart, launchRoot, menuOf, parent } from '../testing/rootStage';
import { AppState } from './AppState';
import { describeAppError } from './errors/describeAppError';
import { linkGate } from './linking/LinkGate';

vi.mock('../platform/environment', async (original) => ({ ...(await original<object>()), appVersion: '1.9.9' }));

const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
const { SSOUnauthorized, DeviceNotSupported } = MWErrorType;
const { LoginFailed, StartUpFailed } = UIEvent;
const credentials = { type: CredentialsType.Password, username: 'dana', password: 'secret' } as const;

const { Loading, LoginScreen, AppError, Ready, ForceUpdate } = AppState;
const { LoadingProfileChange, LoadingUILanguageChange, LoginCustomStep, Consents, RenewSubscription } = AppState;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a refused sign-in stays on the form, a good one leads home, and signing out forgets the viewer', async () => {
  const world: World = { loginFailure: MWErrorType.SSOUnauthorized };
  const { root, middleware, states } = await launchRoot(world);
  void root.signIn.login(credentials);
  expect(root.getStatus().isSigningIn).toBe(true);
  await pass();
  expect(root.getStatus()).toMatchObject({
    isSigningIn: false,
    volatileCredentials: { username: 'dana' },
    authError: { type: MWErrorType.SSOUnauthorized },
  });

  world.loginFailure = undefined;
  void root.signIn.login(credentials);
  await pass();
  root.logout();
  await pass();
  expect(states).toEqual([Loading, LoginScreen, Loading, Ready, Loading, LoginScreen]);
  expect(root.getStatus()).toMatchObject({ volatileCredentials: undefined, authError: undefined });
  expect(middleware.startTimes).toHaveLength(2);
});

test("the home page is asked for at each sign-in, while the account's data travel", async () => {
  const prepare = vi.spyOn(plainPresentation, 'prepareFirstScreen');
  onTestFinished(() => prepare.mockRestore());
  const { root } = await launchRoot({ isStored: true });
  root.logout();
  await pass();
  void root.signIn.login(credentials);
  await pass();
  expect(prepare).toHaveBeenCalledTimes(2);
});

test.each<World>([
  { startFailure: new MWError(MWErrorType.NetworkRequestFailed) },
  { loginFailure: MWErrorType.SSOUnavailableError },
  { afterLogin: (mw) => mw.notify(MWEvent.InitializationFailed, new MWError(MWErrorType.HttpTimeout)) },
  {
    afterLogin: (mw) =>
      mw.bo.notify(BackOfficeEvent.BackOfficeUnavailable, new MWError(MWErrorType.BOUnavailableError)),
  },
])('an outage at the start passes by itself, and never shows the form or offers to sign out (%#)', async (outage) => {
  const world: World = { isStored: true, ...outage };
  const { root, states } = await launchRoot(world);
  await pass(20_000);
  expect(describeAppError(root.getStatus().appError as MWError, true).waysOn).toEqual(['retry']);

  Object.assign(world, { startFailure: undefined, loginFailure: undefined, afterLogin: undefined });
  await pass(30_000);
  expect(states).toEqual([Loading, AppError, Ready]);
  expect(vi.getTimerCount()).toBe(0);
});

test('the pauses between attempts grow to a limit, and the return of the network ends one', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(1);
  const { middleware, network } = await launchRoot({ startFailure: new MWError(MWErrorType.NetworkNoConnection) });
  await pass(91_000);
  network.setState({ isConnected: true });
  await pass();

  const { startTimes } = middleware;
  const pauses = startTimes.slice(1).map((time, index) => (time - (startTimes[index] ?? 0)) / 1000);
  expect(pauses).toEqual([2, 4, 8, 16, 30, 30, 1]);
});

test('the start waits for who is watching, and goes on with the answer', async () => {
  const { root, middleware, states } = await launchRoot({
    isStored: true,
    afterLogin: (mw) => mw.customer.notify(CustomerEvent.ProfileChoiceRequired),
  });
  await pass(60_000);
  expect(root.getStatus().profileQuestion).toEqual({});
  middleware.customer.notify(CustomerEvent.ProfileChangeStarted, { to: null, from: null });
  expect(root.getStatus().profileQuestion).toBeUndefined();
  finishStart(middleware);
  await pass();
  expect(states).toEqual([Loading, Ready]);
});

test('a question that no screen can ask ends in a message that offers to sign out, and stays there', async () => {
  const { root, middleware } = await launchRoot({
    isStored: true,
    afterLogin: (mw) => mw.notify(MWEvent.RegistrationInitialized),
  });
  await pass(60_000);
  const error = root.getStatus().appError as MWError;
  expect([error.type, describeAppError(error, true).waysOn[0]]).toEqual([MWErrorType.NotSupported, 'logout']);
  expect(middleware.startTimes).toHaveLength(1);
});

test('a running application outlives a hiccup of the back office, but not the loss of its session', async () => {
  const { root, middleware, states } = await launchRoot({ isStored: true });
  middleware.bo.notify(BackOfficeEvent.BackOfficeUnavailable, new MWError(MWErrorType.BOUnavailableError));
  // As a renewal of the session fails.
  middleware.bo.notify(BackOfficeEvent.LoginError, new MWError(MWErrorType.SSOUnavailableError));
  middleware.bo.notify(BackOfficeEvent.LoginRequired);
  expect(states).toEqual([Loading, Ready]);
  middleware.bo.notify(BackOfficeEvent.ShowLogoutPrompt, new MWError(MWErrorType.SSORefreshTokenExpired));
  expect(states).toEqual([Loading, Ready, AppError]);
  // Whose it was is known to the form that follows, and to none after a sign-out.
  root.signInAgain();
  await pass();
  expect(root.getStatus()).toMatchObject({ appState: LoginScreen, volatileCredentials: { username: 'dana' } });
});

test("the home screen waits for the profile's language", async () => {
  const afterLogin = (mw: ScriptedMiddleware) => {
    mw.customer.notify(CustomerEvent.UILanguageChanged, { from: 'he', to: 'en' });
    finishStart(mw);
  };
  const { states } = await launchRoot(
    { isStored: true, afterLogin },
    () => new Promise((done) => setTimeout(done, 100)),
  );
  expect(states).toEqual([Loading]);
  await pass(100);
  expect(states).toEqual([Loading, Ready]);
});

test.each<World>([
  {
    afterLogin: (mw) => {
      mw.bo.notify(BackOfficeEvent.BackOfficeUnavailable, new MWError(MWErrorType.BOUnavailableError));
      mw.failRegistrationOfDevice();
    },
  },
  {
    afterLogin: (mw) => mw.failRegistrationOfDevice(new MWError(MWErrorType.BOBadResponse)),
  },
])('an outage that fails the registration of the device still passes by itself (%#)', async (outage) => {
  const world: World = { isStored: true, ...outage };
  const { states } = await launchRoot(world);
  world.afterLogin = undefined;
  await pass(2000);

  expect(states).toEqual([Loading, AppError, Ready]);
});

test('a refused device keeps its ways on when a new attempt finds no network, which then passes by itself', async () => {
  const world: World = {
    isStored: true,
    afterLogin: (mw) => mw.failRegistrationOfDevice(),
  };
  const { root, states } = await launchRoot(world);
  Object.assign(world, { afterLogin: undefined, startFailure: new MWError(MWErrorType.NetworkNoConnection) });
  root.reinitialize();
  await pass();
  const { appError } = root.getStatus();
  expect(appError && describeAppError(appError, true)).toMatchObject({
    title: 'deviceRegistrationFailedPopup.title',
    message: 'appError.waitingForNetwork',
    waysOn: ['retry', 'logout'],
  });

  world.startFailure = undefined;
  await pass(5000);
  expect(states).toEqual([Loading, AppError, Ready]);
});

test('a device for which room was made is told why it is refused all the same', async () => {
  const { root, middleware } = await launchRoot({
    isStored: true,
    afterLogin: ({ customer }) => customer.notify(CustomerEvent.TooManyDevices),
  });
  expect(root.getStatus().appError?.type).toBe(MWErrorType.TooManyDevices);
  middleware.customer.notify(CustomerEvent.TooManyDeviceSwaps);
  expect(root.getStatus().appError?.type).toBe(MWErrorType.TooManyDeviceSwaps);
});

test('a lost session stays on screen, whatever the rest of the start comes to', async () => {
  const lost = new MWError(MWErrorType.SSORefreshTokenExpired);
  const { root } = await launchRoot({
    isStored: true,
    afterLogin: (mw) => {
      mw.notify(MWEvent.Initialized);
      mw.subscriptions.notify(SubscriptionEvent.RenewSubscriptionRequired);
      mw.bo.notify(BackOfficeEvent.ShowLogoutPrompt, lost);
      mw.userAgreement.notify(UserAgreementEvent.UidUsageAgreementRequired);
      mw.bo.notify(BackOfficeEvent.BackOfficeUnavailable, new MWError(MWErrorType.BOUnavailableError));
    },
  });

  expect(root.getStatus()).toMatchObject({ appState: AppError, appError: lost });
});

test('a slow sign-in that fails returns to the form with its reason', async () => {
  const { root, states } = await launchRoot({ loginFailure: MWErrorType.SSOUnavailableError, loginMs: 10_000 });
  void root.signIn.login(credentials);
  await pass(60_000);

  expect(states).toEqual([Loading, LoginScreen, Loading, LoginScreen]);
  expect(root.getStatus().authError?.type).toBe(MWErrorType.SSOUnavailableError);
});

const codeLoadError = new CodeLoadError(new TypeError('Failed to fetch'));

test.each<World>([
  { startFailure: codeLoadError },
  { isStored: true, afterLogin: (mw) => mw.notify(MWEvent.InitializationFailed, codeLoadError) },
])(
  'code that did not arrive is fetched by a restart, which keeps the profile, when the viewer asks (%#)',
  async (world) => {
    const { root, lifecycle } = await launchRoot(world);
    await pass(60_000);
    expect(lifecycle.reloadState.reloaded).toBe(false);

    root.reinitialize();
    await pass(0);
    expect(lifecycle.reloadState).toEqual({ reloaded: true, selectedProfileId: 'ann' });
  },
);

test.each<World>([{}, { startFailure: new MWError(MWErrorType.DeviceNotSupported) }])(
  'a version that is too old stays on the way to the newer one, whatever follows (%#)',
  async (world) => {
    const { root, middleware, states } = await launchRoot({ isStored: true, minSupportedVersion: '1.10.0', ...world });
    middleware.bo.notify(BackOfficeEvent.LoggedIn);
    middleware.notify(MWEvent.Initialized);
    root.reinitialize();
    root.onMounted();
    root.onMounted();
    await pass(60_000);
    expect(states).toEqual([Loading, ForceUpdate]);
    expect(middleware.startTimes).toHaveLength(1);
  },
);

test('the menu is that of the state, and a new one replaces it only if it says something else', async () => {
  const { root, middleware } = await launchRoot({});
  expect(root.getStatus().menu?.title).toBe('login');
  void root.signIn.login(credentials);
  await pass();
  const { menu } = root.getStatus();
  expect(menu?.title).toBe('home');

  middleware.mainMenu = menuOf('home');
  middleware.catalog.notify(CatalogEvent.ContentOutdated);
  await pass();
  expect(root.getStatus().menu).toBe(menu);
  middleware.mainMenu = menuOf('offers');
  middleware.catalog.notify(CatalogEvent.ContentOutdated);
  await pass();
  expect(root.getStatus().menu?.title).toBe('offers');
});

test('an account that is not activated signs in with the same credentials once it is', async () => {
  const world: World = { loginFailure: MWErrorType.AccountNotActivated };
  const { root, states } = await launchRoot(world);
  void root.signIn.login(credentials);
  await pass();
  expect(root.getStatus()).toMatchObject({ appState: AppError, inactiveAccountCredentials: credentials });

  world.loginFailure = undefined;
  root.tryLoginAgain();
  await pass();
  expect(states).toEqual([Loading, LoginScreen, AppError, Ready]);
});

test('a guest who is refused stays on the form, also when no event tells why', async () => {
  const { root, middleware, states } = await launchRoot({});
  const refusal = new MWError(MWErrorType.NotSupported);
  middleware.bo.loginAnonymously = () => Promise.reject(refusal);
  await expect(root.signIn.loginAnonymously()).rejects.toBe(refusal);
  expect([root.getStatus().isSigningIn, states]).toEqual([false, [Loading, LoginScreen]]);
});

test('nobody becomes a guest while a password is being checked', async () => {
  const { root, middleware } = await launchRoot({ loginMs: 1000 });
  const enter = vi.spyOn(middleware.bo, 'loginAnonymously');
  void root.signIn.login(credentials);
  await root.signIn.loginAnonymously();
  expect(enter).not.toHaveBeenCalled();
});

test('an account whose registration is not complete has left the form, and is told what is missing', async () => {
  const { root, middleware, states } = await launchRoot({});
  middleware.bo.notify(BackOfficeEvent.LoggedInRegistrationIncomplete);
  expect(states).toEqual([Loading, LoginScreen, Loading]);
  middleware.notify(MWEvent.RegistrationInitialized);
  expect(root.getStatus().appError?.type).toBe(MWErrorType.NotSupported);
});

test('a session that is refused while the home screen is awaited leads to the form', async () => {
  const { middleware, states } = await launchRoot({ isStored: true, contentMs: 1000 });
  middleware.bo.notify(BackOfficeEvent.LoginError, new MWError(MWErrorType.SSOUnauthorized));
  middleware.bo.notify(BackOfficeEvent.LoginRequired);
  await pass(5000);
  expect(states).toEqual([Loading, LoginScreen]);
});

describe('in a running application', () => {
  const { ProfileChangeStarted, ProfileChangeFinished, ProfileChangeFailed, UILanguageChanged } = CustomerEvent;
  const failure = new MWError(MWErrorType.HttpTimeout);

  test.each<[what: string, end: (mw: ScriptedMiddleware) => void, states: AppState[]]>([
    ['succeeds', ({ customer }) => customer.notify(ProfileChangeFinished, { from: parent, to: child }), [Ready]],
    [
      'is refused',
      ({ customer }) => {
        customer.currentProfile = parent;
        customer.notify(ProfileChangeFailed, failure);
      },
      [Ready],
    ],
    ['fails half way', ({ customer }) => customer.notify(ProfileChangeFailed, failure), [AppError]],
    [
      'leaves nobody',
      ({ customer }) => customer.notify(ProfileChangeFinished, { from: parent, to: null }),
      [Loading, Ready],
    ],
  ])('a change of profile that %s leads on', async (_, end, next) => {
    const { middleware, states } = await launchRoot({ isStored: true });
    middleware.customer.currentProfile = child;
    middleware.customer.notify(ProfileChangeStarted, { from: parent, to: child });
    await pass(5000);
    expect(states).toEqual([Loading, Ready, LoadingProfileChange]);
    end(middleware);
    await pass();
    expect(states.slice(3)).toEqual(next);
  });

  test('the next change of profile is waited for when it overtakes the first', async () => {
    const { middleware, states } = await launchRoot({ isStored: true });
    const { customer } = middleware;
    customer.notify(ProfileChangeStarted, { from: parent, to: child });
    customer.notify(ProfileChangeFinished, { from: parent, to: child });
    customer.notify(ProfileChangeStarted, { from: child, to: parent });
    await pass();
    expect(states.at(-1)).toBe(LoadingProfileChange);
  });

  test('the last of several changes of language is waited for, and brings its menu', async () => {
    const { root, middleware, states } = await launchRoot({ isStored: true }, () => delay(100));
    middleware.customer.notify(UILanguageChanged, { from: 'en', to: 'he' });
    await pass(50);
    middleware.mainMenu = menuOf('accueil');
    middleware.customer.notify(UILanguageChanged, { from: 'he', to: 'fr' });
    await pass(99);
    expect(states.at(-1)).toBe(LoadingUILanguageChange);
    await pass(1);
    expect(states).toEqual([Loading, Ready, LoadingUILanguageChange, Ready]);
    expect(root.getStatus().menu?.title).toBe('accueil');
  });

  test('a new interface follows each event once, and an application that has not started starts anew', async () => {
    const world: World = { isStored: true };
    const { root, middleware, states } = await launchRoot(world);
    root.onMounted();
    root.onMounted();
    await pass();
    expect([states, middleware.startTimes.length]).toEqual([[Loading, Ready, Loading, Ready], 1]);

    middleware.customer.notify(ProfileChangeStarted, { from: parent, to: child });
    middleware.customer.notify(ProfileChangeFinished, { from: parent, to: child });
    await pass();
    middleware.bo.notify(BackOfficeEvent.LoggedOut);
    await pass();
    expect([states.slice(4), middleware.startTimes.length]).toEqual([[LoadingProfileChange, Ready, Loading, Ready], 2]);

    middleware.isInitialized = false;
    root.onMounted();
    await pass();
    expect([states.slice(8), middleware.startTimes.length]).toEqual([[Loading, Ready], 3]);
  });

  test('a new interface waits for the change of profile that is under way', async () => {
    const { root, middleware, states } = await launchRoot({ isStored: true });
    root.onMounted();
    middleware.customer.notify(ProfileChangeStarted, { from: parent, to: child });
    root.onMounted();
    await pass(5000);
    middleware.customer.notify(ProfileChangeFinished, { from: parent, to: child });
    await pass();
    expect(states).toEqual([Loading, Ready, LoadingProfileChange, Ready]);
  });

  test('a new interface that finds the middleware broken tells so', async () => {
    const { root, middleware, states } = await launchRoot({ isStored: true });
    middleware.reconnectExternalListeners = () => Promise.reject(new MWError(MWErrorType.UnknownError));
    root.onMounted();
    root.onMounted();
    await pass();
    expect(states).toEqual([Loading, Ready, Loading, AppError]);
  });
});

test('what the viewer must answer comes before the home screen', async () => {
  const consents = [{ name: 'terms' } as ConsentDefinition];
  const step = { id: '1', message: '', choices: [], onUserResponse: vi.fn(), onUserCancel: vi.fn() };
  const { root, middleware, states } = await launchRoot({
    isStored: true,
    consents,
    afterLogin: (mw) => mw.bo.notify(BackOfficeEvent.LoginUserActionRequired, step),
  });
  root.signIn.answerStep({ selectedChoices: ['a'] });
  expect(step.onUserResponse).toHaveBeenCalledExactlyOnceWith({ selectedChoices: ['a'] });

  middleware.subscriptions.notify(SubscriptionEvent.RenewSubscriptionRequired);
  await pass();
  expect(root.getStatus().menu?.title).toBe('subscription');
  // The viewer may be paying.
  middleware.bo.notify(BackOfficeEvent.BackOfficeUnavailable, new MWError(MWErrorType.BOUnavailableError));
  middleware.subscriptions.notify(SubscriptionEvent.SubscriptionStatusValid);
  finishStart(middleware);
  await pass();
  expect(root.getStatus().consents).toEqual([{ name: 'terms' }]);
  middleware.bo.notify(BackOfficeEvent.BackOfficeUnavailable, new MWError(MWErrorType.BOUnavailableError));
  root.onConsentsHandled();
  expect(middleware.catalog.refreshContents, 'rows may go by a consent').toHaveBeenCalledOnce();
  root.signIn.cancelStep();
  expect(states).toEqual([Loading, LoginCustomStep, Loading, RenewSubscription, Loading, Consents, Ready]);
});

test('whoever may not watch is told so in the language of the account', async () => {
  const changeLanguage = vi.fn(async () => {});
  const { root } = await launchRoot(
    {
      isStored: true,
      afterLogin: ({ subscriptions }) => subscriptions.notify(SubscriptionEvent.RenewSubscriptionRequired),
    },
    changeLanguage,
  );
  expect(root.getStatus().appState).toBe(RenewSubscription);
  expect(changeLanguage).toHaveBeenCalledExactlyOnceWith('he');
});

test.each([
  { isBlockingWithoutSubsriptionEnabled: true, after: [Ready, Loading, Ready] },
  { isBlockingWithoutSubsriptionEnabled: false, after: [Ready] },
])('a subscription that ends while a film plays interrupts nobody: $after', async ({ after, ...rule }) => {
  const world: World = { isStored: true, isPlaying: true, ...rule };
  const { middleware, states } = await launchRoot(world);
  middleware.subscriptions.notify(SubscriptionEvent.RenewSubscriptionRequired);
  await pass(3_600_000);
  expect(states).toEqual([Loading, Ready]);
  world.isPlaying = false;
  await pass(60_000);
  expect(states).toEqual([Loading, ...after]);
});

test('a device that has just been unpacked gets its time, in which no key does anything', async () => {
  const { root, middleware, states } = await launchRoot({ firstBootAction: { DelayStartupInSeconds: 20 } });
  root.onMounted();
  root.onMounted();
  await pass(19_000);
  expect([states, middleware.startTimes]).toEqual([[Loading, AppState.DelayStartup], []]);
  await pass(1000);
  expect(states.slice(2)).toEqual([Loading, LoginScreen]);
  expect(middleware.system.setNativeActionsBlocked.mock.calls).toEqual([[true], [false]]);
});

test("the menu's own items sign nobody out: a guest gets the form, and a customer a question", async () => {
  const { root, middleware, states } = await launchRoot({ isStored: true, isLogoutOff: true });
  void linkGate.start({ getStatus: root.getStatus, loginAnonymously: root.signIn.loginAnonymously });
  const show = vi.fn(() => true);
  onTestFinished(linkGate.connect(show));
  expect([root.onNavigationPress('home'), root.onNavigationPress('logout')]).toEqual([false, true]);
  await pass();
  expect([root.getStatus().isSignOutAsked, states]).toEqual([true, [Loading, Ready]]);
  Object.assign(middleware.customer, { isAnonymous: true });
  expect(root.onNavigationPress('login')).toBe(true);
  await pass();
  expect(show).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ route: AppRoutes.Credentials }));
  expect(states).toEqual([Loading, Ready]);
});

test.each([
  { what: 'a code that comes to nothing', entered: qrCodeCredentials, failure: MWErrorType.SSOLoginQRCodeExpired },
  { what: 'a wrong password', entered: credentials, failure: MWErrorType.SSOUnauthorized, told: true },
])('$what leaves a guest where they are', async ({ entered, failure, told = false }) => {
  const world: World = { isStored: true };
  const { root, middleware, states } = await launchRoot(world);
  Object.assign(middleware.customer, { isAnonymous: true });
  Object.assign(world, { loginFailure: failure, loginMs: 5000 });
  const outcome = root.signIn.login(entered);
  await pass(5000);
  expect(await outcome).toBe(false);
  const { authError, isSigningIn } = root.getStatus();
  expect([states, authError !== undefined, isSigningIn]).toEqual([[Loading, Ready], told, false]);
});

test('what met an outage can be repeated until it is let go, and a password outlives no sign-in', async () => {
  const world: World = { loginFailure: MWErrorType.SSOUnavailableError };
  const { root } = await launchRoot(world);
  await root.signIn.login(credentials);
  expect(root.getStatus().unsentCredentials).toBe(credentials);
  root.signIn.clearError();
  expect(JSON.stringify(root.getStatus())).not.toContain('secret');

  await root.signIn.login(credentials);
  root.signIn.setVolatileCredentials(credentials);
  world.loginFailure = undefined;
  await root.signIn.login(root.getStatus().unsentCredentials);
  await pass();
  expect(root.getStatus()).toMatchObject({ appState: Ready, volatileCredentials: { username: 'dana' } });
  expect(JSON.stringify(root.getStatus())).not.toContain('secret');
});

test.each<[what: string, world: World, end: AppState, reports: UIEvent[]]>([
  ['nothing is stored', {}, LoginScreen, []],
  ['the stored sign-in is refused', { isStored: true, loginFailure: SSOUnauthorized }, LoginScreen, [LoginFailed]],
  ['the device is too old', { startFailure: new MWError(DeviceNotSupported) }, AppError, [StartUpFailed]],
])('when %s, it has its look and language, and is reported at most once', async (_, world, end, reports) => {
  const initialize = vi.spyOn(plainPresentation, 'initialize');
  const report = vi.spyOn(ReportersDoor.prototype, 'notifyUIEvent');
  onTestFinished(() => void vi.restoreAllMocks());
  const { middleware, states } = await launchRoot(world);
  expect(states).toEqual([Loading, end]);
  expect(initialize).toHaveBeenCalledOnce();
  expect(report.mock.calls.map(([event]) => event)).toEqual(reports);
  expect(middleware.loginCount).toBe(end === AppError ? 0 : 1);
});

test('a slow menu and slow consents hold the start for a moment only, and still come', async () => {
  const consents = [{ name: 'terms' } as ConsentDefinition];
  const { root, states } = await launchRoot({ isStored: true, contentMs: 10_000, consents });
  await pass(2000);
  expect([states, root.getStatus().menu?.title]).toEqual([[Loading, Ready], 'built-in']);
  await pass(8000);
  root.onConsentsHandled();
  expect([states, root.getStatus().menu?.title]).toEqual([[Loading, Ready, Consents, Ready], 'home']);
});
