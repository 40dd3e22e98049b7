import type { RequestListener } from 'node:http';
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { delay } from '../../../core/timers';
import { BuildPlatform } from '../../../platform/buildPlatform';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { textResponse } from '../../../platform/fake/ScriptedHttp';
import type { HttpRequest, RequestInterceptor } from '../../../platform/http';
import { captureLog } from '../../../testing/captureLog';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { onDevice } from '../../../testing/onDevice';
import { outcomeOf } from '../../../testing/outcomeOf';
import { serve } from '../../../testing/serve';
import { httpFetch } from './httpFetch';

const send = () => httpFetch('http://bo.test/a', {}, { timeout: 100 });
const withBody = (text: () => Promise<string>) => ({ ...textResponse(''), text });

beforeEach(() => {
  vi.useFakeTimers();
  bindFakeMiddleware({ configuration: {} });
});
afterEach(() => void vi.useRealTimers());

it.each([
  { late: 'answer', answer: () => delay(200).then(() => textResponse('late')) },
  { late: 'body', answer: withBody(() => delay(200).then(() => 'late')) },
])('gives up on a late $late, and only logs its arrival', async ({ answer }) => {
  bindFakePlatform().http.on('/a', answer);
  const log = captureLog();
  expect(await outcomeOf(send())).toMatchObject({ type: MWErrorType.HttpTimeout });
  expect(log()).toContain('resolved after timeout - ignoring response');
});

it.each([
  { when: 'refused', answer: new Error('refused'), isInternetReachable: true, type: MWErrorType.NetworkRequestFailed },
  { when: 'offline', answer: new Error('refused'), isInternetReachable: false, type: MWErrorType.NetworkNoConnection },
  {
    when: 'dropped within the body',
    answer: withBody(() => Promise.reject(new TypeError('terminated'))),
    isInternetReachable: true,
    type: MWErrorType.NetworkRequestFailed,
  },
])('tells a transfer that is $when by its kind', async ({ answer, isInternetReachable, type }) => {
  const { http, network } = bindFakePlatform();
  http.on('/a', answer);
  network.setState({ isInternetReachable });
  await expect(send()).rejects.toMatchObject({ type });
});

it('answers any status and leaves no timer behind', async () => {
  bindFakePlatform().http.on('/a', textResponse('down', 503));
  const response = await send();
  expect([response.status, await response.text()]).toEqual([503, 'down']);
  await vi.advanceTimersByTimeAsync(0);
  expect(vi.getTimerCount()).toBe(0);
});

it.each([
  { secret: 'a token', request: { headers: { 'X-S-Session': 'SECRET' } }, options: {}, visits: 0 },
  { secret: 'a password', request: { method: 'POST', body: 'SECRET' }, options: { secret: true }, visits: 0 },
  { secret: 'no secret', request: {}, options: { secret: true }, visits: 1 },
])('redirected to another host, a request with $secret gets there $visits times', async ({ visits, ...sent }) => {
  vi.useRealTimers();
  const visit = vi.fn<RequestListener>((_, response) => void response.end());
  const otherHost = await serve(visit);
  const host = await serve((_, response) => response.writeHead(307, { location: otherHost }).end());
  bindFakePlatform({ http: { fetch: (url: string, request: HttpRequest) => fetch(url, request) } });

  await httpFetch(host, sent.request, { timeout: 5000, ...sent.options }).catch(() => {});
  expect(visit).toHaveBeenCalledTimes(visits);
});

it('on a packaged television, tells once of each host that gets secrets unencrypted', async () => {
  vi.useRealTimers();
  vi.stubGlobal('document', {});
  vi.stubGlobal('navigator', { userAgent: '' });
  vi.stubGlobal('location', { protocol: 'file:', search: '' });
  onTestFinished(() => void vi.unstubAllGlobals());
  const device = await onDevice(BuildPlatform.Tizen);
  device.bindFakeMiddleware({ configuration: {} });
  const { httpFetch: send } = await import('./httpFetch');
  const log = device.captureLog();
  const headers = { Authorization: 'SECRET' };
  await send('http://open.test/a', {}, { timeout: 100 });
  await send('https://sealed.test/a', { headers }, { timeout: 100 });
  expect(log()).not.toContain('unencrypted');
  await send('http://open.test/a', { headers }, { timeout: 100 });
  await send('http://open.test/b', { headers }, { timeout: 100 });
  expect(log().match(/unencrypted \S+/g)).toEqual(['unencrypted http://open.test']);
});

it("sends what the platform's interceptors make of a request, one after the other", async () => {
  const { http } = bindFakePlatform();
  const requestInterceptors: RequestInterceptor[] = [
    (url, request) => [`${url}/b`, request],
    (url) => [url, { body: url }],
  ];
  Object.assign(http, { requestInterceptors });
  await send();

  expect(http.requests).toEqual([{ url: 'http://bo.test/a/b', body: 'http://bo.test/a/b' }]);
});

it.each([
  { isEnabled: false, own: {}, sent: {} },
  { isEnabled: true, own: { 'user-agent': 'own' }, sent: { 'user-agent': 'own' } },
  {
    isEnabled: true,
    own: {},
    sent: { 'User-Agent': expect.stringMatching(/^Zorvan\/\S+ \(.+; .+; mobile; release\)$/) },
  },
])('names the client where it is asked to and the request does not (case %#)', async ({ isEnabled, own, sent }) => {
  const { http } = bindFakePlatform();
  bindFakeMiddleware({ configuration: { isOverwriteUserAgentEnabled: isEnabled } });
  await httpFetch('http://bo.test/a', { headers: own as Record<string, string> }, { timeout: 100 });
  expect(http.requests[0]?.headers).toEqual(sent);
});
