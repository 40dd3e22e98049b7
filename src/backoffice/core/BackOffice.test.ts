import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Configuration } from '../../app/config/Configuration';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { jsonResponse, textResponse } from '../../platform/fake/ScriptedHttp';
import { AsyncStorageKey, CookieName } from '../../platform/storageKeys';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { outcomeOf } from '../../testing/outcomeOf';
import { LOGIN_INFO_KEY, passwordCredentials, scriptSignIn, signInEnvironment } from '../../testing/scriptedSignIn';
import { BackOffice } from './BackOffice';
import { BackOfficeEvent } from './backOfficeEvents';
import { boProxy } from './boProxy';
import { answerLoginFailure } from './loginErrors';
import { waitForUserActionIfNeeded } from './session';

const SELECTION = { Profile: 'Profile', BackOffice: 'BuiltIn' };
const STORED_SIGN_IN = JSON.stringify({ refreshToken: 'stored' });

function setUp(configuration: Partial<Configuration> = {}) {
  const platform = bindFakePlatform();
  const { http, cookies } = platform;
  bindFakeMiddleware({
    configuration: {
      environment: signInEnvironment,
      selectableBackOffices: [],
      isLogoutEnabled: true,
      setZvffProfile: () => {},
      setBackOffice: async () => {},
      ...configuration,
    },
  });
  scriptSignIn(http);
  const bo = new BackOffice({
    setCookie: (name, value) => cookies.set(name, value),
    clearCookie: (name) => cookies.remove(name),
  });
  const events: string[] = [];
  for (const name of Object.values(BackOfficeEvent)) {
    bo.on(name, (...[value]) => events.push(value instanceof MWError ? `${name} ${MWErrorType[value.type]}` : name));
  }
  return { ...platform, bo, events };
}

async function started(configuration?: Partial<Configuration>) {
  const context = setUp(configuration);
  await context.bo.initialize(SELECTION);
  context.events.length = 0;
  return context;
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  return boProxy.uninitialize();
});

describe('choosing the back office', () => {
  it.each([
    { saved: 'B', builtIn: 'BuiltIn', chosen: 'B' },
    { saved: 'Gone', builtIn: 'BuiltIn', chosen: 'BuiltIn' },
    { saved: 'Gone', defaultBO: 'B', chosen: 'B' },
    { saved: 'Gone', defaultBO: 'Gone', chosen: 'A' },
  ])('takes $chosen (case %#)', async ({ saved, builtIn = '', defaultBO, chosen }) => {
    const selectableBackOffices = ['A', 'B'].map((code) => ({ code, name: code }));
    const { bo, storage, events } = setUp({ selectableBackOffices, defaultBO });
    storage.items.set(AsyncStorageKey.BackOfficeCode, saved);
    await bo.initialize({ Profile: 'Profile', BackOffice: builtIn });
    expect(storage.items.get(AsyncStorageKey.BackOfficeCode)).toBe(chosen);
    expect(events).toEqual(['zvffProfileSet', 'backOfficeChange', 'backOfficeConfigInitialized', 'backOfficeChanged']);
  });

  it.each([
    { type: 'NetworkNoConnection', last: 'remoteZvfdError NetworkNoConnection', keepsCode: true },
    { type: 'RemoteZvfdNotFound', last: 'remoteZvfdError RemoteZvfdNotFound', keepsCode: false },
    { type: 'ImproperConfiguration', last: 'backOfficeChangeFailed', keepsCode: false },
  ] as const)('ends in $last when the configuration fails', async ({ type, last, keepsCode }) => {
    const error = new MWError(MWErrorType[type]);
    const { bo, storage, events } = setUp({ setBackOffice: () => Promise.reject(error) });
    storage.items.set(AsyncStorageKey.BackOfficeCode, 'B');
    await expect(bo.initialize(SELECTION)).rejects.toBe(error);
    expect([events.at(-1), storage.items.has(AsyncStorageKey.BackOfficeCode)]).toEqual([last, keepsCode]);
  });

  it.each([{ BOType: 'Pellagon' }, { SSOType: 'Brelka' }])('refuses %j and keeps the placeholder', async (choice) => {
    const { bo } = setUp({ environment: { ...signInEnvironment, ...choice } });
    await expect(bo.initialize(SELECTION)).rejects.toMatchObject({ type: MWErrorType.NotSupported });
    await expect(boProxy.bo.setParameters()).rejects.toMatchObject({ type: MWErrorType.NotSupported });
  });
});

describe('signing in', () => {
  it('announces a sign-in, and a second one as a relogin', async () => {
    const { bo, events, cookies } = await started();
    await bo.login(passwordCredentials());
    await bo.autologin();
    expect(events).toEqual(['loginInProgress', 'loggedIn', 'loginInProgress', 'loggedIn', 'relogin']);
    expect([bo.isLoggedIn, cookies.get(CookieName.UserLoggedIn)]).toEqual([true, 'true']);
  });

  it.each([
    ['/token', jsonResponse({ error: 'invalid_grant' }, 400), ['loginError SSOUnauthorized', 'loginRequired']],
    ['/token', jsonResponse({ error: 'AccountNotActivated' }, 400), ['loginError AccountNotActivated']],
    ['/token', new Error('refused'), ['loginError SSOUnavailableError', 'loginRequired']],
    ['/userinfo', jsonResponse({ accountId: 1, registrationStatus: 'INCOMPLETE' }), ['loggedInRegistrationIncomplete']],
  ])('ends a sign-in by password as %s answers (case %#)', async (endpoint, answer, outcome) => {
    const { bo, http, events } = await started();
    http.on(endpoint, answer);
    await outcomeOf(bo.login(passwordCredentials()));
    expect(events).toEqual(['loginInProgress', ...outcome]);
  });

  it('ends in a message even when something unforeseen is thrown', async () => {
    const { bo, network, events } = await started();
    vi.spyOn(network, 'fetch').mockRejectedValue(new TypeError('broken bridge'));
    await expect(bo.login(passwordCredentials())).rejects.toBeInstanceOf(MWError);
    expect(events).toEqual(['loginInProgress', 'loginError UnknownError', 'loginRequired']);
  });

  it('says nothing of a withdrawn QR code', () => {
    expect(answerLoginFailure(new MWError(MWErrorType.SSOLoginQRCodeCanceled), true)).toEqual({});
  });

  it.each([undefined, '{"cut'])('only asks for a sign-in when %s is stored', async (stored) => {
    const { bo, http, storage, events } = await started();
    if (stored) storage.items.set(LOGIN_INFO_KEY, stored);
    await expect(bo.autologin()).rejects.toMatchObject({ type: MWErrorType.SSONoCredentials });
    expect([events, http.requests]).toEqual([['loginInProgress', 'loginRequired'], []]);
  });

  it('only prompts to sign out when the stored sign-in is revoked', async () => {
    const { bo, http, storage, events } = await started();
    storage.items.set(LOGIN_INFO_KEY, STORED_SIGN_IN);
    http.on('/token', jsonResponse({ error: 'invalid_grant' }, 400));
    await outcomeOf(bo.autologin());
    expect(events).toEqual(['loginInProgress', 'showLogoutPrompt SSORefreshTokenUnauthorized']);
  });

  it.each([
    ['/.well-known', new Error('refused')],
    ['/.well-known', jsonResponse({}, 401)],
    ['/token', jsonResponse({}, 500)],
    ['/token', textResponse('{"cut', 200, 'application/json')],
    ['/userinfo', textResponse('<html>', 502)],
  ])('keeps the stored sign-in through trouble at %s (case %#)', async (endpoint, answer) => {
    const { bo, http, storage, events } = await started();
    storage.items.set(LOGIN_INFO_KEY, STORED_SIGN_IN);
    http.on(endpoint, answer);
    await outcomeOf(bo.autologin());
    expect(events).toEqual(['loginInProgress', 'loginError SSOUnavailableError', 'loginRequired']);

    scriptSignIn(http);
    await bo.autologin();
    expect(bo.isLoggedIn).toBe(true);
  });
});

it('lets a request that waits for the viewer go on as the viewer says, and fail when nobody can ask', async () => {
  const { bo } = await started();
  const error = new MWError(MWErrorType.SSOTokenEndpointNotAccessible);
  bo.clear();
  bo.once(BackOfficeEvent.UserActionRequired, ({ resolve }) => resolve());
  await expect(waitForUserActionIfNeeded(error, boProxy.bo)).resolves.toBeUndefined();
  await expect(waitForUserActionIfNeeded(error, boProxy.bo)).rejects.toBe(error);
});

describe('signing out', () => {
  it.each([
    { enabledBOSelection: false, kept: { deviceId: 'd1' } },
    { enabledBOSelection: true, kept: { deviceId: 'd1', [AsyncStorageKey.BackOfficeCode]: 'BuiltIn' } },
  ])('leaves exactly $kept on the device', async ({ enabledBOSelection, kept }) => {
    const { bo, storage, cookies, events } = await started({ enabledBOSelection, isLogoutEnabled: false });
    await bo.login(passwordCredentials());
    storage.items.set('deviceId', 'd1').set('lastChannel', '7');
    bo.registerCrossLoginDataProvider({ getCrossLoginData: () => Promise.reject(new Error('unreadable')) });
    bo.registerCrossLoginDataProvider({
      getCrossLoginData: async () => [{ key: 'deviceId', value: (await storage.getItem('deviceId')) ?? '' }],
    });
    events.length = 0;

    await expect(bo.logout()).rejects.toMatchObject({ type: MWErrorType.SSOLogoutNotSupported });
    await bo.logout({ force: true });
    expect(events).toEqual(['logoutInProgress', 'loggedOut']);
    expect(Object.fromEntries(storage.items)).toEqual(kept);
    expect([bo.isLoggedIn, cookies.size]).toEqual([false, 0]);
  });
});
