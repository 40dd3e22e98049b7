import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BaseAdapter } from '../backoffice/core/BaseAdapter';
import { BOFactory } from '../backoffice/core/BOFactory';
import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import { locationService } from '../backoffice/core/location/locationService';
import { UIEvent } from '../backoffice/core/RootReporter';
import { qrCodeCredentials } from '../backoffice/core/sso/credentials';
import { createDelegatedPromise } from '../core/delegatedPromise';
import { EventEmitter } from '../core/EventEmitter';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { loadAllLaterCode } from '../core/loadCode';
import { mw } from '../core/mw';
import { SECOND_MS } from '../core/time';
import { delay } from '../core/timers';
import { PinState, ProfileType } from '../model/account/profile';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { jsonResponse } from '../platform/fake/ScriptedHttp';
import { platform as buildPlatform } from '../platform/flags';
import { NetworkType } from '../platform/network';
import { AppRoot } from '../shell/AppRoot';
import { AppState } from '../shell/AppState';
import { plainPresentation } from '../testing/plainPresentation';
import { passwordCredentials, scriptSignIn, signInEnvironment } from '../testing/scriptedSignIn';
import { Configuration } from './config/Configuration';
import { createMiddleware } from './createMiddleware';

vi.mock('../platform/environment', async (original) => ({ ...(await original<object>()), appVersion: '2.0.0' }));

const { Loading, LoginScreen, Ready, AppError, ForceUpdate } = AppState;
const PROFILE = { id: 'p1', name: 'Ada', type: ProfileType.Main, pinState: PinState.ProfilePinNotRequired };
const ANSWER_MS = 200;
const WITH_LOCATION = { Environment: { ...signInEnvironment, LocationServiceURL: 'http://geo.test' } };

const settle = () => vi.advanceTimersByTimeAsync(10 * SECOND_MS);

let platform: ReturnType<typeof bindFakePlatform<Record<never, never>>>;
let root: AppRoot;
let states: AppState[];
/** Each account that was loaded, with the back office that it came from. */
let accounts: string[];
let lineUp: { atMs: number; country: string | null } | undefined;

async function createAdapter(isGuest: boolean) {
  const id = isGuest ? 'guest' : 'c1';
  return Object.assign(new BaseAdapter(), {
    createConfiguration: () => new Configuration(),
    generateCpeId: () => 'cpe',
    getPlaybackSessionManager: () => undefined,
    getNotificationsManager: () => null,
    setParameters: async () => {},
    getDevices: async () => [],
    registerDevice: async () => {},
    async getCustomer() {
      accounts.push(`${id}@${mw.configuration.backOfficeCode}`);
      await delay(ANSWER_MS);
      return { id, isAnonymous: isGuest, profiles: [PROFILE], mainProfile: PROFILE };
    },
    getEntitledProducts: async () => [],
    async getChannels() {
      lineUp ??= { atMs: Date.now(), country: locationService.getCountryCode() };
      return [];
    },
  });
}

/** The real root over the real middleware, until it rests. */
async function launch(settings: object = {}): Promise<void> {
  platform.http.on('zvfd-deploy-override.json', jsonResponse({ Environment: signInEnvironment, ...settings }));
  root = new AppRoot(plainPresentation);
  const seen = [Loading];
  root.onChange(() => seen.at(-1) !== root.getStatus().appState && seen.push(root.getStatus().appState));
  states = seen;
  root.start();
  root.onMounted();
  await settle();
}

async function signIn(): Promise<void> {
  void root.signIn.login(passwordCredentials());
  await settle();
}

beforeEach(async () => {
  platform = bindFakePlatform();
  scriptSignIn(platform.http);
  createMiddleware();
  vi.spyOn(BOFactory, 'createBOAdapter').mockImplementation(createAdapter);
  accounts = [];
  lineUp = undefined;
  // Loaded while the clock is real: the fake one would not wait for a file.
  await Promise.all([import('../backoffice/core/sso/KelvoraSSOAdapter'), loadAllLaterCode()]);
  vi.useFakeTimers();
});
afterEach(async () => {
  vi.useRealTimers();
  await mw.uninitialize();
});

it('a guest who signs in gets the account, and nothing of it is asked of the guest adapter', async () => {
  await launch({ GuestBrowsing: { GuestBrowsingEnabled: true } });
  void mw.bo.loginAnonymously();
  await settle();
  await signIn();

  expect(states).toEqual([Loading, LoginScreen, Loading, Ready, Loading, Ready]);
  expect(accounts).toEqual(['guest@Prod', 'c1@Prod']);
  expect([mw.customer.isAnonymous, mw.initializationMutex.locked]).toEqual([false, false]);
});

it('a guest keeps what is stored while a code is shown, and leaves once it has been approved', async () => {
  await launch({ GuestBrowsing: { GuestBrowsingEnabled: true } });
  void mw.bo.loginAnonymously();
  await settle();
  await platform.storage.setItem('of the guest', 'kept', 'persistent');
  const approval = createDelegatedPromise();
  const { authenticatedSSO } = boProxy;
  const signInByName = authenticatedSSO.login.bind(authenticatedSSO);
  vi.spyOn(authenticatedSSO, 'login').mockImplementationOnce(async () => {
    await approval.promise;
    await signInByName(passwordCredentials());
  });
  void root.signIn.login(qrCodeCredentials);
  await settle();
  expect([mw.customer.isAnonymous, await platform.storage.getItem('of the guest')]).toEqual([true, 'kept']);

  approval.delegate.resolve();
  await settle();
  expect([accounts, mw.customer.isAnonymous, states.at(-1)]).toEqual([['guest@Prod', 'c1@Prod'], false, Ready]);
  expect(mw.initializationMutex.locked).toBe(false);
});

it('a finished registration loads the account once, in the start that it asks for', async () => {
  await launch();
  await boProxy.sso.login(passwordCredentials());
  void mw.bo.autologin();
  await settle();

  expect([accounts, states.at(-1)]).toEqual([['c1@Prod'], Ready]);
});

it('an incomplete registration ends in a message, from which the viewer can sign out', async () => {
  platform.http.on('/userinfo', jsonResponse({ accountId: 'c1', registrationStatus: 'INCOMPLETE' }));
  await launch();
  await signIn();
  expect(root.getStatus()).toMatchObject({ appState: AppError, appError: { type: MWErrorType.NotSupported } });

  root.logout();
  await settle();
  expect([states.at(-1), accounts]).toEqual([LoginScreen, []]);
});

it.each([
  { how: 'a sign-out', leave: () => root.logout() },
  { how: 'a change of back office', leave: () => void mw.bo.logoutAndSaveBackOffice('Preprod') },
])('$how leaves no timer and no listener of the session', async ({ leave }) => {
  platform.http.on('geo.test', jsonResponse({ geo_code: 'IL' }));
  await launch(WITH_LOCATION);
  const timersBefore = vi.getTimerCount();
  vi.spyOn(Configuration.prototype, 'isRefreshingOnNetworkChangeEnabled', 'get').mockReturnValue(true);
  await signIn();
  platform.network.setState({ type: NetworkType.Wifi });
  leave();
  await settle();
  expect([states.at(-1), vi.getTimerCount()]).toEqual([LoginScreen, timersBefore]);

  const lookUps = platform.http.requestsTo('geo.test').length;
  platform.network.setState({ type: NetworkType.Cellular });
  await settle();
  expect(platform.http.requestsTo('geo.test')).toHaveLength(lookUps + 1);
  expect(vi.getTimerCount()).toBe(timersBefore);
});

it('a tab that was asleep while the viewer signed out in another one asks for a sign-in when it wakes up', async () => {
  const owners = new EventEmitter<{ lost: [] }>();
  Object.assign(platform.storage, {
    onOwnerLost: (listener: () => void) => owners.on('lost', listener),
    checkOwner: async () => owners.notify('lost'),
  });
  await launch();
  await signIn();
  await platform.storage.clear();
  expect(states.at(-1)).toBe(Ready);

  platform.lifecycle.setState('active');
  await settle();
  expect([states.at(-1), root.getStatus().volatileCredentials]).toEqual([LoginScreen, undefined]);
});

it('the next sign-in after a change of back office goes to the chosen one', async () => {
  const SelectableBO = ['Prod', 'Preprod'].map((code) => ({ code, name: code }));
  vi.spyOn(Configuration.prototype, 'selectableBackOffices', 'get').mockReturnValue(SelectableBO);
  await launch();
  await signIn();
  void mw.bo.logoutAndSaveBackOffice('Preprod');
  await settle();
  await signIn();

  expect([accounts, states.at(-1)]).toEqual([['c1@Prod', 'c1@Preprod'], Ready]);
});

describe('a warm start', () => {
  it('keeps the session and its data, and still hears of its loss', async () => {
    await launch();
    await signIn();
    root.onMounted();
    await settle();
    mw.bo.notify(BackOfficeEvent.ShowLogoutPrompt, new MWError(MWErrorType.SSORefreshTokenExpired));

    expect(states.slice(3)).toEqual([Ready, Loading, Ready, AppError]);
    expect(accounts).toEqual(['c1@Prod']);
  });

  it('waits for a restart that is under way, and shows what that has loaded', async () => {
    await launch();
    await signIn();
    root.reinitialize();
    root.onMounted();
    await settle();

    expect([states.at(-1), mw.isInitialized, accounts]).toEqual([Ready, true, ['c1@Prod', 'c1@Prod']]);
  });

  it('starts anew when nobody was signed in', async () => {
    await launch();
    root.onMounted();
    await settle();
    await signIn();

    expect(states).toEqual([Loading, LoginScreen, Loading, LoginScreen, Loading, Ready]);
  });
});

it.each([
  { service: 'as fast as the back office', answerMs: ANSWER_MS, country: 'IL', heldMs: 0 },
  { service: 'a little slow', answerMs: 700, country: 'IL', heldMs: 500 },
  { service: 'down', answerMs: 60_000, country: null, heldMs: 1300 },
])('a location service that is $service holds the line-up for $heldMs ms', async ({ answerMs, country, heldMs }) => {
  await launch();
  await signIn();
  await mw.uninitialize();
  platform.http.on('geo.test', () => delay(answerMs).then(() => jsonResponse({ geo_code: 'IL' })));
  lineUp = undefined;
  const startMs = Date.now();
  await launch(WITH_LOCATION);

  expect(lineUp).toEqual({ atMs: startMs + ANSWER_MS + heldMs, country });
});

it.each([
  { minSupportedVersion: '2.0.0', ends: LoginScreen },
  { minSupportedVersion: '2.0.1', ends: ForceUpdate },
])('version 2.0.0 ends at $ends when the operator asks for $minSupportedVersion', async ({ ends, ...entry }) => {
  await launch({ ForceUpgrade: { platforms: [{ platform: buildPlatform, ...entry }] } });

  expect([states, mw.initializationMutex.locked]).toEqual([[Loading, ends], false]);
});

it('reports a start that failed, but not a device that has no sign-in stored', async () => {
  const report = vi.spyOn(boProxy.reporter, 'notifyUIEvent');
  vi.mocked(BOFactory.createBOAdapter).mockRejectedValueOnce(new MWError(MWErrorType.NotSupported));
  await launch();
  root.reinitialize();
  await settle();

  expect(states).toEqual([Loading, AppError, LoginScreen]);
  expect(report.mock.calls.map(([event]) => event)).toEqual([UIEvent.StartUpFailed]);
});
