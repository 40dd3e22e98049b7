import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { createUnsignedJWT } from '../../../core/jwt';
import { DAY_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { jsonResponse, textResponse } from '../../../platform/fake/ScriptedHttp';
import { captureLog } from '../../../testing/captureLog';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { outcomeOf } from '../../../testing/outcomeOf';
import {
  LOGIN_INFO_KEY,
  passwordCredentials,
  scriptSignIn,
  signInEnvironment,
  signInSettings,
  TOKEN_LIFETIME_MS,
  tokenResponse,
} from '../../../testing/scriptedSignIn';
import { KelvoraSSOAdapter } from './KelvoraSSOAdapter';
import { OpenIdRegistrationStatus, StepGrantType } from './openid/openIdTypes';

function setUp({ ssoLogoutRequestRequired = false } = {}) {
  const { http, storage } = bindFakePlatform();
  bindFakeMiddleware({ configuration: { ...signInSettings, ssoLogoutRequestRequired } });
  scriptSignIn(http);
  const refreshTokensSent = () =>
    http.requestsTo('/token').flatMap(({ body }) => new URLSearchParams(body).getAll('refresh_token'));
  return { http, storage, refreshTokensSent, sso: new KelvoraSSOAdapter() };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('serves a token until the moment it expires, then renews it once for all callers', async () => {
  const { http, storage, sso, refreshTokensSent } = setUp();
  await sso.login(passwordCredentials());
  sso.invalidateToken('another');
  vi.advanceTimersByTime(TOKEN_LIFETIME_MS - 1);
  expect(await sso.getToken()).toBe('SECRET-a1');

  vi.advanceTimersByTime(1);
  expect(await Promise.all(Array.from({ length: 5 }, () => sso.getToken()))).toEqual(Array(5).fill('SECRET-a2'));
  expect(refreshTokensSent()).toEqual(['SECRET-r1']);
  expect(http.requestsTo('/userinfo')).toHaveLength(1);
  expect(storage.items.get(LOGIN_INFO_KEY)).toContain('SECRET-r2');
  expect(storage.secureKeys).toContain(LOGIN_INFO_KEY);
});

it.each([
  { answer: tokenResponse({ access_token: 'next' }), outcome: 'next' },
  { answer: jsonResponse({ error: 'invalid_grant' }, 400), outcome: 'SSORefreshTokenExpired' },
  { answer: jsonResponse({ error: 'token_expired' }, 400), outcome: 'SSORefreshTokenExpired' },
  { answer: jsonResponse({}, 500), outcome: 'SSORefreshTokenExpired' },
  { answer: jsonResponse({}, 429), outcome: 'SSOTokenEndpointUnexpectedError' },
  { answer: textResponse('<html>', 503), outcome: 'SSOTokenEndpointUnexpectedError' },
  { answer: jsonResponse({}, 408), outcome: 'SSOTokenEndpointNotResponding' },
  // So a browser tells of a refusal that it hides.
  { answer: new TypeError('Failed to fetch'), outcome: 'SSORefreshTokenExpired' },
])('lets the provider judge a refresh token that has lapsed by the clock: $outcome', async ({ answer, outcome }) => {
  const { http, sso } = setUp();
  http.on('/token', tokenResponse({ access_token: 'a', refresh_token: 'r', refresh_expires_in: 86_400 }));
  await sso.login(passwordCredentials());
  http.on('/token', answer);
  vi.setSystemTime(Date.now() + 2 * DAY_MS);
  const met = await outcomeOf(sso.getToken());
  expect(met instanceof MWError ? MWErrorType[met.type] : met).toBe(outcome);
});

it('keeps the refresh token, and writes nothing, when a renewal brings none', async () => {
  const { http, storage, sso, refreshTokensSent } = setUp();
  await sso.login(passwordCredentials());
  http.on('/token', tokenResponse({ access_token: 'next' }));
  const write = vi.spyOn(storage, 'setItem');
  for (const token of ['SECRET-a1', 'next']) {
    sso.invalidateToken(token);
    await sso.getToken();
  }
  expect(refreshTokensSent()).toEqual(['SECRET-r1', 'SECRET-r1']);
  expect(write).not.toHaveBeenCalled();
});

it("does not renew with an earlier viewer's refresh token when a sign-in brings none", async () => {
  const { http, storage, sso } = setUp();
  storage.items.set(LOGIN_INFO_KEY, '{"refreshToken":"earlier"}');
  http.on('/token', tokenResponse({ access_token: 'a' }));
  await sso.login(passwordCredentials());
  sso.invalidateToken('a');
  await expect(sso.getToken()).rejects.toMatchObject({ type: MWErrorType.SSORefreshTokenExpired });
});

it('logs of a refused refresh token who issued it, and nothing about the viewer', async () => {
  const { http, storage, sso } = setUp();
  const log = captureLog();
  const refreshToken = createUnsignedJWT({ iss: 'the-issuer', email: 'SECRET', externalIdToken: 'SECRET' });
  storage.items.set(LOGIN_INFO_KEY, JSON.stringify({ refreshToken }));
  http.on('/token', jsonResponse({ error: 'invalid_grant' }, 400));
  await expect(sso.login()).rejects.toMatchObject({ type: MWErrorType.SSORefreshTokenUnauthorized });
  expect(log()).toContain('the-issuer');
  for (const secret of ['SECRET', refreshToken]) expect(log()).not.toContain(secret);
});

it('answers a question with one choice by itself, and fails on one with none', async () => {
  const { http, sso } = setUp();
  const asking = (...choices: object[]) =>
    tokenResponse({ access_token: 't', next_step: { grant_type: StepGrantType.MultiChoice, step_id: 's', choices } });
  http.on('/token', asking({ alias: 'the one' }), asking());
  await expect(sso.login(passwordCredentials())).rejects.toMatchObject({ type: MWErrorType.SSOInvalidResponse });
  expect(http.requestsTo('/token')[1]?.body).toMatch(/&step_id=s&selected_choices=the%20one$/);
});

it('signs in and renews on a device that cannot store anything', async () => {
  const { storage, sso } = setUp();
  vi.spyOn(storage, 'setItem').mockRejectedValue(new Error('full'));
  await sso.login(passwordCredentials());
  sso.invalidateToken('SECRET-a1');
  expect(await sso.getToken()).toBe('SECRET-a2');
});

it('stores a new refresh token even when the user info then fails', async () => {
  const { http, storage, sso } = setUp();
  await sso.login(passwordCredentials());
  http.on('/userinfo', new Error('refused'));
  expect(await outcomeOf(new KelvoraSSOAdapter().login())).toMatchObject({
    type: MWErrorType.SSOUserInfoNotAccessible,
  });
  expect(storage.items.get(LOGIN_INFO_KEY)).toContain('SECRET-r2');
});

it('can be tried again when the user info fails while an unfinished account is signed in', async () => {
  const { http, sso } = setUp();
  const unfinished = jsonResponse({ accountId: 'c1', registrationStatus: OpenIdRegistrationStatus.Incomplete });
  http.on('/userinfo', unfinished, jsonResponse({}, 500), unfinished);
  await sso.login(passwordCredentials());
  await expect(sso.login(passwordCredentials())).rejects.toThrow();
  await sso.login(passwordCredentials());
});

it.each(['the same', 'a newer'])(
  'stores no renewal that arrives after a sign-out through %s adapter',
  async (which) => {
    const { http, storage, sso } = setUp();
    await sso.login(passwordCredentials());
    http.on('/token', () => delay(500).then(() => tokenResponse({ access_token: 'late', refresh_token: 'late' })));
    sso.invalidateToken('SECRET-a1');
    const renewal = sso.getToken();
    await vi.advanceTimersByTimeAsync(100);
    await (which === 'the same' ? sso : new KelvoraSSOAdapter()).logout();
    await storage.clear();
    expect(await outcomeOf(renewal)).toMatchObject({ type: MWErrorType.SSONotLoggedIn });
    expect(storage.items.size).toBe(0);
  },
);

it.each(['/.well-known', '/token', '/userinfo'])(
  'lets nobody wait for more than one time-out of %s',
  async (endpoint) => {
    const { http, sso } = setUp();
    http.on(endpoint, () => new Promise(() => {}));
    const startMs = Date.now();
    const waited = sso.login(passwordCredentials()).catch(() => Date.now() - startMs);
    expect(await outcomeOf(waited)).toBe(60_000);
  },
);

it('ends the session with the latest tokens, and signs out even when that is refused', async () => {
  const { http, sso } = setUp({ ssoLogoutRequestRequired: true });
  await sso.login(passwordCredentials());
  http.on('/logout', jsonResponse({}, 401));
  vi.advanceTimersByTime(TOKEN_LIFETIME_MS);
  await sso.logout();
  expect(http.requestsTo('/logout')).toMatchObject([
    { body: 'refresh_token=SECRET-r2', headers: { Authorization: 'Bearer SECRET-a2' } },
  ]);
  await expect(sso.getToken()).rejects.toMatchObject({ type: MWErrorType.SSONotLoggedIn });
});

it.each([new Error('refused'), jsonResponse({}, 503), jsonResponse({}, 429), textResponse('bad gateway', 502)])(
  'ends the session at a provider that was away as soon as it is back, and never at another one (case %#)',
  async (trouble) => {
    const { http, sso } = setUp({ ssoLogoutRequestRequired: true });
    await sso.login(passwordCredentials());
    http.on('sso.test', trouble);
    await Promise.all([sso.logout(), vi.advanceTimersByTimeAsync(TOKEN_LIFETIME_MS)]);
    bindFakeMiddleware({ configuration: { environment: { ...signInEnvironment, SSOURL: 'http://other.test' } } });
    await vi.advanceTimersByTimeAsync(TOKEN_LIFETIME_MS);
    expect([http.requestsTo('/logout'), http.requestsTo('other.test')]).toEqual([[], []]);

    scriptSignIn(http);
    bindFakeMiddleware({ configuration: signInSettings });
    await vi.advanceTimersByTimeAsync(TOKEN_LIFETIME_MS);
    expect([http.requestsTo('/logout').length, vi.getTimerCount()]).toEqual([1, 0]);
  },
);

it.each([
  textResponse('', 204),
  textResponse('<html>Goodbye', 200, 'text/html'),
  textResponse('no such page', 404),
  jsonResponse({}, 400),
])('asks a provider that has answered the end of a session never again (case %#)', async (answer) => {
  const { http, sso } = setUp({ ssoLogoutRequestRequired: true });
  await sso.login(passwordCredentials());
  http.on('/logout', answer);
  await sso.logout();
  await vi.advanceTimersByTimeAsync(TOKEN_LIFETIME_MS);
  expect([http.requestsTo('/logout').length, vi.getTimerCount()]).toEqual([1, 0]);
});

it.each([jsonResponse({ error: 'unauthorized_client' }, 400), jsonResponse({}, 404), jsonResponse({})])(
  'leaves a session alone for which the provider gives no more tokens (case %#)',
  async (answer) => {
    const { http, sso } = setUp({ ssoLogoutRequestRequired: true });
    await sso.login(passwordCredentials());
    await vi.advanceTimersByTimeAsync(TOKEN_LIFETIME_MS);
    http.on('/token', answer);
    const before = http.requestsTo('/token').length;
    await sso.logout();
    await vi.advanceTimersByTimeAsync(TOKEN_LIFETIME_MS);
    expect([http.requestsTo('/token').length - before, vi.getTimerCount()]).toEqual([1, 0]);
  },
);

it('signs out within seconds when the provider is silent', async () => {
  const { http, sso } = setUp({ ssoLogoutRequestRequired: true });
  await sso.login(passwordCredentials());
  http.on('/logout', () => new Promise(() => {}));

  void sso.logout();
  await vi.advanceTimersByTimeAsync(5000);
  expect(sso.isLoggedIn()).toBe(false);
});

it.each([
  ['SSOConfigurationNoTokenEndpoint', '/.well-known', jsonResponse({ userinfo_endpoint: 'u' })],
  ['SSOConfigurationNotAccessible', '/.well-known', jsonResponse({}, 451)],
  ['SSOTokenEndpointNotResponding', '/token', jsonResponse({}, 408)],
  ['SSOTokenEndpointUnexpectedError', '/token', textResponse('<html>', 401, 'text/html')],
  ['SSOTokenEndpointUnexpectedError', '/token', textResponse('SECRET', 200, 'application/json')],
  ['SSOTokenInfoInvalid', '/token', tokenResponse({ access_token: 'SECRET', expires_in: 0 })],
  ['SSOTokenInfoNoAccessToken', '/token', tokenResponse({})],
  ['SSOTokenEndpointUnexpectedError', '/token', tokenResponse({ access_token: 'SECRET', next_step: { step_id: 's' } })],
  ['SSOCustomerNotSubscribed', '/userinfo', jsonResponse({ accountId: 'c1', sub_is_subscriber_id: false })],
  ['SSOUserInfoNoCustomerId', '/userinfo', jsonResponse({ accountId: '' })],
] as const)('fails with %s on a bad answer of %s, and logs no secret', async (type, endpoint, answer) => {
  const { http, sso } = setUp();
  const log = captureLog();
  http.on(endpoint, answer);
  expect(await outcomeOf(sso.login(passwordCredentials()))).toMatchObject({ type: MWErrorType[type] });
  expect(sso.isLoggedIn()).toBe(false);
  expect(log()).not.toContain('SECRET');
});
