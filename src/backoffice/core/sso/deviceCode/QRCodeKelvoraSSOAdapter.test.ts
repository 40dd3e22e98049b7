/*
 * Exercises the QR code sign-in through QRCodeOnlyKelvoraSSOAdapter, with scripted HTTP replies
 * and a fake clock. The tests cover when polls are sent, how callers share a code, what expiry and
 * stopping do, and when a stored refresh token is used instead of a code. Each test calls setUp
 * for its own fake platform and adapter, and nearly all fetch a code before they sign in with it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../../../core/errorTypes';
import { delay } from '../../../../core/timers';
import { bindFakePlatform } from '../../../../platform/fake/fakePlatform';
import type { ScriptedAnswer } from '../../../../platform/fake/ScriptedHttp';
import { jsonResponse } from '../../../../platform/fake/ScriptedHttp';
import { bindFakeMiddleware } from '../../../../testing/fakeMiddleware';
import { outcomeOf } from '../../../../testing/outcomeOf';
import {
  LOGIN_INFO_KEY,
  passwordCredentials,
  scriptSignIn,
  signInSettings,
  tokenResponse,
} from '../../../../testing/scriptedSignIn';
import { qrCodeCredentials } from '../credentials';
import { SSOEvent } from '../ssoEvents';
import { QRCodeOnlyKelvoraSSOAdapter } from './QRCodeOnlyKelvoraSSOAdapter';

/**
 * Errors of the device flow come with HTTP 400, although polling goes on after them.
 */
const PENDING = jsonResponse({ error: 'authorization_pending' }, 400);
const SLOW_DOWN = jsonResponse({ error: 'slow_down' }, 400);
const APPROVED = tokenResponse({ access_token: 'a', refresh_token: 'r' });
const CANCELED = { type: MWErrorType.SSOLoginQRCodeCanceled };

function setUp(code: { interval?: number } = {}) {
  const { http, storage } = bindFakePlatform();
  bindFakeMiddleware({ configuration: signInSettings });
  scriptSignIn(http);
  let count = 0;
  // Every fetch hands out a new pair, U1 with d1 and then U2 with d2, so a test can tell which
  // code was shown or polled. `device_code` must stay below `user_code`, where the count goes up.
  http.on('/device', () =>
    jsonResponse({
      user_code: `U${++count}`,
      device_code: `d${count}`,
      expires_in: 60,
      verification_uri: 'v',
      ...code,
    }),
  );

  const startMs = Date.now();
  const pollSeconds: number[] = [];
  const answerPolls = (...answers: Exclude<ScriptedAnswer, (...values: never) => unknown>[]) =>
    http.on('/token', () => {
      // Notes the time of the poll and picks its answer in one step: push returns the new length,
      // so the first poll gets 1 and reads answers[0]. Polls beyond the list stay pending.
      const answer = answers[pollSeconds.push((Date.now() - startMs) / 1000) - 1] ?? PENDING;
      if (answer instanceof Error) throw answer;
      return answer;
    });
  return { http, storage, answerPolls, pollSeconds, sso: new QRCodeOnlyKelvoraSSOAdapter() };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// In the last case the interval starts at the default of 5 seconds and each slow_down adds 5. The
// polls fall at 5, then 5 + 10 = 15, then 15 + 15 = 30, and the plain pending leaves 15, which
// gives 45.
it.each([
  { when: 'no interval is given', interval: undefined, answers: [PENDING, PENDING], seconds: [5, 10, 15] },
  { when: 'the interval is 0', interval: 0, answers: [PENDING], seconds: [5, 10] },
  { when: 'the network fails once', interval: 7, answers: [new Error('refused')], seconds: [7, 14] },
  { when: 'told twice to slow down', answers: [SLOW_DOWN, SLOW_DOWN, PENDING], seconds: [5, 15, 30, 45] },
])('polls after $seconds seconds when $when', async ({ interval, answers, seconds }) => {
  const { sso, answerPolls, pollSeconds } = setUp({ interval });
  answerPolls(...answers, APPROVED);
  // The code must be held before the login starts. Without one, the login ends as expired after
  // its first wait instead of polling.
  await sso.getQRCodeToken();
  await outcomeOf(sso.login(qrCodeCredentials));
  expect(pollSeconds).toEqual(seconds);
  expect([sso.isLoggedIn(), sso.isLoginPending()]).toEqual([true, false]);
});

it('shows all callers one code, also after a failed fetch, and another once that has expired', async () => {
  const { http, sso } = setUp();
  const fetchThree = () => Promise.allSettled([1, 2, 3].map(async () => (await sso.getQRCodeToken()).userCode));
  // Only the first HTTP reply is bad, yet all three callers fail, because they wait for the same
  // request. The next round succeeds since a failed request is not kept.
  vi.spyOn(http, 'fetch').mockResolvedValueOnce(jsonResponse({}, 500));
  expect(await fetchThree()).toMatchObject(Array(3).fill({ status: 'rejected' }));
  expect([...(await fetchThree()), ...(await fetchThree())]).toMatchObject(Array(6).fill({ value: 'U1' }));
  // A code lives 60,000 ms and is still valid at exactly that age, hence the extra millisecond.
  // Setting the clock fires no timers, so this tests the `expired` check and not the expiry timer.
  vi.setSystemTime(Date.now() + 60_001);
  expect(await fetchThree()).toMatchObject(Array(3).fill({ value: 'U2' }));
});

it('tells of the expiry at once, and polls no more', async () => {
  const { sso, answerPolls, pollSeconds } = setUp({ interval: 25 });
  answerPolls();
  const onExpired = vi.fn();
  sso.on(SSOEvent.SSOQrCodeExpired, onExpired);
  await sso.getQRCodeToken();
  // The handler is attached at once, so that a rejection while the clock is being advanced can't
  // count as unhandled.
  const login = sso.login(qrCodeCredentials).catch((error) => error);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(onExpired).toHaveBeenCalledOnce();
  // The event comes at 60 seconds, but the login sleeps until its next poll is due at 75. It then
  // finds no code and fails, without a second event.
  expect(await outcomeOf(login)).toMatchObject({ type: MWErrorType.SSOTokenEndpointUnexpectedError });
  expect([pollSeconds, onExpired.mock.calls.length]).toEqual([[25, 50], 1]);
});

// Requests take one second here. The lookup runs until 1000 ms, the first poll leaves 5 seconds
// later at 6000 and its reply is due at 7000, so the three times fall into the three phases.
it.each([
  { when: 'the provider is being looked up', afterMs: 500 },
  { when: 'it waits to poll', afterMs: 2000 },
  { when: 'the token is on its way', afterMs: 6500 },
])('stops at once while $when, and leaves the next code alone', async ({ afterMs }) => {
  const { http, storage, sso } = setUp();
  await sso.getQRCodeToken();
  // Bound before the spy is installed. Taken afterwards, it would be the mock itself, which would
  // then call itself without end.
  const answer = http.fetch.bind(http);
  const slowly = vi.spyOn(http, 'fetch').mockImplementation((...request) => delay(1000).then(() => answer(...request)));
  const order: unknown[] = [];
  sso.login(qrCodeCredentials).catch((error) => order.push(error));
  await vi.advanceTimersByTimeAsync(afterMs);
  expect(sso.isLoginPending()).toBe(true);

  await sso.stopLoginProcess().then(() => order.push('stopped'));
  // The order matters: stopLoginProcess waits for the login's outcome, so the caller of login
  // hears of the cancellation first.
  expect(order).toMatchObject([CANCELED, 'stopped']);
  slowly.mockRestore();
  const next = await sso.getQRCodeToken();
  // Long enough for the stopped attempt's late reply to arrive, yet within the 60 seconds of the
  // new code, which must still be the same object.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await sso.getQRCodeToken()).toBe(next);
  expect([next.userCode, sso.isLoggedIn(), storage.items.size]).toEqual(['U2', false, 0]);
});

it.each(['logout', 'clear'] as const)('stops polling on %s', async (operation) => {
  const { http, sso } = setUp();
  await sso.getQRCodeToken();
  const login = sso.login(qrCodeCredentials);
  void sso[operation]();
  expect(await outcomeOf(login)).toMatchObject(CANCELED);
  // The stop comes before the first wait of 5 seconds is over, so no poll was sent.
  expect(http.requestsTo('/token')).toEqual([]);
});

it.each([
  { stored: 'valid', lifetimeMs: 1000, grant: 'refresh_token=old' },
  { stored: 'lapsed', lifetimeMs: -1000, grant: 'device_code=d1' },
])('with a $stored refresh token it sends $grant', async ({ lifetimeMs, grant }) => {
  const { http, storage, sso } = setUp();
  const loginInfo = { refreshToken: 'old', refreshTokenExpiration: Date.now() + lifetimeMs };
  storage.items.set(LOGIN_INFO_KEY, JSON.stringify(loginInfo));
  await sso.getQRCodeToken();
  await outcomeOf(sso.login(qrCodeCredentials));
  expect(http.requestsTo('/token')).toMatchObject([{ body: expect.stringContaining(grant) }]);
});

// A 401 and a missing subscription are verdicts on the stored sign-in, so the next attempt uses
// the code. A 500 says nothing about the token, which is therefore tried again.
it.each([
  { path: '/token', answer: jsonResponse({}, 401), grant: 'device_code=d1' },
  { path: '/userinfo', answer: jsonResponse({ sub_is_subscriber_id: false }), grant: 'device_code=d1' },
  { path: '/token', answer: jsonResponse({}, 500), grant: 'refresh_token=old' },
])(
  'after $path has answered the stored sign-in with $answer.status it sends $grant',
  async ({ path, answer, grant }) => {
    const { http, storage, sso } = setUp();
    storage.items.set(LOGIN_INFO_KEY, JSON.stringify({ refreshToken: 'old' }));
    http.on(path, answer);
    await expect(sso.login()).rejects.toThrow();

    scriptSignIn(http);
    await sso.getQRCodeToken();
    await outcomeOf(sso.login(qrCodeCredentials));
    // Index 0 is the request of the failed stored sign-in, index 1 that of the attempt with the
    // code.
    expect(http.requestsTo('/token')[1]?.body).toContain(grant);
    expect(sso.isLoggedIn()).toBe(true);
  },
);

it('takes no password where only codes are allowed', async () => {
  await expect(setUp().sso.login(passwordCredentials())).rejects.toMatchObject({ type: MWErrorType.SSONoCredentials });
});
