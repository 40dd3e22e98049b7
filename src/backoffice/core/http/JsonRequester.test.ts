import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { MWErrorType } from '../../../core/errorTypes';
import { delay } from '../../../core/timers';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import type { ScriptedAnswer } from '../../../platform/fake/ScriptedHttp';
import { jsonResponse, textResponse } from '../../../platform/fake/ScriptedHttp';
import { captureLog } from '../../../testing/captureLog';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { outcomeOf } from '../../../testing/outcomeOf';
import { passwordCredentials, scriptSignIn, signInSettings } from '../../../testing/scriptedSignIn';
import type { BOEvents } from '../backOfficeEvents';
import { BOEvent } from '../backOfficeEvents';
import { boProxy } from '../boProxy';
import { buildAdapters } from '../buildAdapters';
import { nativeLocationModule } from '../location/nativeLocationModule';
import { endpoint } from './endpoint';
import type { JsonRequest } from './JsonRequest';
import { secretPathTo } from './JsonRequest';
import type { JsonRequesterOptions } from './JsonRequester';
import { JsonRequester } from './JsonRequester';

const PROFILES: JsonRequest = { method: 'GET', api: 'accounts', query: 'profiles' };

async function signIn(username: string): Promise<void> {
  await buildAdapters();
  await boProxy.sso.login(passwordCredentials(username));
}

async function signedIn(
  answer: ScriptedAnswer,
  { wishesAnotherTry = () => false, ...options }: JsonRequesterOptions & { wishesAnotherTry?: () => boolean } = {},
) {
  const { http, network } = bindFakePlatform();
  bindFakeAdapterContext();
  bindFakeMiddleware({
    configuration: { ...signInSettings, httpRequestTimeout: 15_000, ssoTokenMaxRetries: 3 },
    language: { uiLanguage: 'he' },
  });
  scriptSignIn(http);
  http.on('bo.test', answer);
  await signIn('ada');

  const reports: string[] = [];
  const adapter = new EventEmitter<BOEvents>();
  adapter.on(BOEvent.BOUnauthorized, () => void reports.push('unauthorized'));
  adapter.on(BOEvent.BOUnavailable, () => void reports.push('unavailable'));
  adapter.on(BOEvent.BOUserActionRequired, ({ resolve, reject }) => (wishesAnotherTry() ? resolve() : reject()));
  const requester = new JsonRequester({ url: 'http://bo.test', tenant: 'tenant', adapter, ...options });
  const send = (request = PROFILES) => outcomeOf(requester.sendRequest(request));
  return { http, network, reports, send, sent: () => http.requestsTo('bo.test') };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('addresses a request and tells who is asking; the caller may replace any header but the token', async () => {
  const { send, sent } = await signedIn(jsonResponse({ id: 7 }));
  const additionalHeaders = { 'X-Language': 'en', 'X-S-Session': 'forged' };
  vi.spyOn(nativeLocationModule, 'isReportingAllowed').mockReturnValue(true);
  vi.spyOn(nativeLocationModule, 'getLastLocation').mockReturnValue({ latitude: 31.5, longitude: -0.25 });
  const queryParams = { name: 'a&b', none: undefined };
  expect(await send({ ...PROFILES, method: 'POST', body: '{}', queryParams, additionalHeaders })).toEqual({ id: 7 });
  expect(sent()).toEqual([
    {
      url: 'http://bo.test/accounts/tenant/profiles?name=a%26b',
      method: 'POST',
      body: '{}',
      headers: {
        'Accept-Language': 'he',
        'Content-Type': 'application/json',
        'X-Language': 'en',
        'X-User-Device': 'web',
        'X-User-Domain': 'IL',
        'X-User-Account-Groups': 'staff,beta',
        'X-S-Session': 'SECRET-a1',
        'Vrx-Gps-Info': 'lat_31.5#lon_-0.25',
      },
      redirect: 'error',
    },
  ]);
});

const errors = [{ field: 'x' }, { field: 'name', errorCode: 'NotEmpty' }];

it.each([
  [
    400,
    { statusCode: 400, message: 'm', errors },
    { type: MWErrorType.HttpBadRequest, message: 'm', code: 'NotEmpty' },
  ],
  [400, { statusCode: 7, code: 400 }, { type: MWErrorType.BOBadResponse }],
  [403, { status: 12, errors }, { type: MWErrorType.HttpForbidden, code: 'NotEmpty', extra: 12 }],
  [404, null, { type: MWErrorType.HttpNotFound }],
  [409, { error: 'taken', errors: 'no list' }, { type: MWErrorType.HttpConflict, message: 'taken' }],
  [422, { errors }, { type: MWErrorType.ValidationError, errors: [{ field: 'x', errorCode: '' }, errors[1]] }],
  [422, {}, { type: MWErrorType.HttpUnprocessableEntity }],
  [500, {}, { type: MWErrorType.BOBadResponse }],
])('fails at once on status %i with %j', async (status, body, error) => {
  const { send, sent, reports } = await signedIn(jsonResponse(body, status));
  expect(await send()).toMatchObject(error);
  expect([sent().length, reports]).toEqual([1, []]);
});

it('reads why something is refused where refusals have a label of their own', async () => {
  const { send } = await signedIn(textResponse(JSON.stringify({ errors }), 403, 'application/problem+json'));
  expect(await send()).toMatchObject({ type: MWErrorType.HttpForbidden, code: 'NotEmpty' });
});

it.each([
  { body: '', outcome: undefined },
  { body: '{"cut', outcome: expect.objectContaining({ type: MWErrorType.ParsingError }) },
])('reads the JSON body "$body" without a retry', async ({ body, outcome }) => {
  const { send, sent } = await signedIn(textResponse(body, 200, 'application/json; charset=utf-8'));
  expect(await send()).toEqual(outcome);
  expect(sent()).toHaveLength(1);
});

it('tries a fresh token after each 401, and reports the loss once', async () => {
  const { send, sent, reports } = await signedIn(jsonResponse({}, 401));
  const tokens = ['SECRET-a1', 'SECRET-a2', 'SECRET-a3', 'SECRET-a4'];
  expect(await send()).toMatchObject({ type: MWErrorType.BOInvalidAuthentication });
  expect(sent().map(({ headers }) => headers?.['X-S-Session'])).toEqual(tokens);
  expect(reports).toEqual(['unauthorized']);
});

it.each([
  { isInternetReachable: true, sends: 4 },
  { isInternetReachable: false, sends: 1 },
])('reports a dead server within three seconds, after $sends sends', async ({ isInternetReachable, sends }) => {
  const { send, sent, reports, network } = await signedIn(new Error('refused'));
  network.setState({ isInternetReachable });
  const startMs = Date.now();
  await send();
  expect([sent().length, reports]).toEqual([sends, ['unavailable']]);
  expect(Date.now() - startMs).toBeLessThan(3000);
});

it('repeats only once what is not answered in time, or an overloaded server would get four times the work', async () => {
  const { send, sent, reports } = await signedIn(() => delay(20_000).then(() => jsonResponse({})));
  expect(await send()).toMatchObject({ type: MWErrorType.HttpTimeout });
  expect([sent().length, reports]).toEqual([2, ['unavailable']]);
});

it.each([
  { renewal: new Error('refused'), report: 'unavailable' },
  { renewal: jsonResponse({ error: 'invalid_grant' }, 400), report: 'unauthorized' },
])('reports $report when the token cannot be renewed', async ({ renewal, report }) => {
  const { http, send, sent, reports } = await signedIn(jsonResponse({}));
  http.on('/token', renewal);
  boProxy.sso.invalidateToken('SECRET-a1');
  await send();
  expect([sent(), reports]).toEqual([[], [report]]);
});

it("never retries one viewer's request with the token of the next", async () => {
  const { send, sent } = await signedIn(async () => {
    await boProxy.sso.logout();
    await signIn('ben');
    throw new Error('refused');
  });

  expect(await send()).toMatchObject({ type: MWErrorType.SSONotLoggedIn });
  expect(sent()).toHaveLength(1);
});

it('sends a failed request again for as long as the viewer asks for it', async () => {
  let wishes = 2;
  const { http, send, sent, reports } = await signedIn(jsonResponse({}), { wishesAnotherTry: () => wishes-- > 0 });
  http.on('/token', new Error('refused'));
  boProxy.sso.invalidateToken('SECRET-a1');
  expect(await send()).toMatchObject({ type: MWErrorType.SSOTokenEndpointNotAccessible });
  expect([wishes, sent(), reports]).toEqual([-1, [], ['unavailable']]);
});

it.each<[string, ScriptedAnswer, number]>([
  ['is lost', new Error('reset'), 1],
  ['times out', () => delay(20_000).then(() => jsonResponse({})), 1],
  ['fails', jsonResponse({}, 500), 1],
  ['is refused for its token', jsonResponse({}, 401), 2],
])('repeats an order that %s only if nothing can have been ordered', async (_, answer, sends) => {
  const eager = { retryParams: { isRetryNeeded: () => true }, wishesAnotherTry: () => true };
  const { http, send, sent } = await signedIn(jsonResponse({}), eager);
  http.on('bo.test', answer, jsonResponse({}));
  await send({ ...PROFILES, method: 'POST', doNotRepeat: true });
  expect(sent()).toHaveLength(sends);
});

it('lets the viewer send an order after all that never left for want of a token', async () => {
  const wishesAnotherTry = () => {
    scriptSignIn(http);
    return true;
  };
  const { http, send, sent } = await signedIn(jsonResponse({}), { wishesAnotherTry });
  http.on('/token', new Error('refused'));
  boProxy.sso.invalidateToken('SECRET-a1');
  await send({ ...PROFILES, method: 'POST', doNotRepeat: true });
  expect(sent()).toHaveLength(1);
});

it.each<[string, ScriptedAnswer]>([
  ['succeeds', jsonResponse({ pin: 'SECRET' })],
  ['is refused', jsonResponse({ pin: 'SECRET' }, 401)],
  ['is answered with broken JSON', textResponse('SECRET', 200, 'application/json')],
  ['fails', ({ url }) => Promise.reject(new Error(`No route to ${url}`))],
  ['times out', () => delay(20_000).then(() => jsonResponse({}))],
])('logs no secret of the sign-in, nor of a secret request that %s', async (_, answer) => {
  const log = captureLog();
  const { http, send } = await signedIn(jsonResponse({}));
  await send();
  http.on('bo.test', answer);
  const pin = { pin: 'SECRET' };
  await send({ ...PROFILES, method: 'PUT', secret: true, body: 'SECRET', queryParams: pin, additionalHeaders: pin });
  await send(secretPathTo(endpoint('GET', 'vouchers', 'vouchers/:code'), { code: 'SECRET' }));
  expect(log()).toContain('Secret content');
  expect(log()).toContain('vouchers/:code');
  expect(log()).not.toMatch(/SECRET|Basic /);
});
