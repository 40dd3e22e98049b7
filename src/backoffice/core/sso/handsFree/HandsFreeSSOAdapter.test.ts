import { expect, it, onTestFinished, vi } from 'vitest';
import { MWErrorType } from '../../../../core/errorTypes';
import { deviceInfo } from '../../../../platform/deviceInfo';
import { bindFakePlatform } from '../../../../platform/fake/fakePlatform';
import { jsonResponse } from '../../../../platform/fake/ScriptedHttp';
import { bindFakeMiddleware } from '../../../../testing/fakeMiddleware';
import { outcomeOf } from '../../../../testing/outcomeOf';
import { LOGIN_INFO_KEY, scriptSignIn, signInSettings } from '../../../../testing/scriptedSignIn';
import { HandsFreeSSOAdapter } from './HandsFreeSSOAdapter';

function setUp({ retries = 0, ssoStbSessionServiceURL = '' }) {
  vi.useFakeTimers({ now: 0 });
  onTestFinished(() => void vi.useRealTimers());
  const { http, storage } = bindFakePlatform();
  const configuration = {
    ...signInSettings,
    httpRequestTimeout: 15_000,
    ssoStbSessionServiceURL,
    handsFreeAuthorizationRetryNumber: retries,
    handsFreeAuthorizationRetryBaseDelay: 1000,
    handsFreeAuthorizationRetryDelayChange: 500,
    handsFreeAuthorizationRetryTolerance: 0,
  };
  bindFakeMiddleware({ configuration });
  scriptSignIn(http);
  vi.spyOn(deviceInfo, 'getSerialNumber').mockReturnValue('a/b');
  return { http, storage, sso: new HandsFreeSSOAdapter() };
}

it.each([
  { retries: 0, timesMs: [0] },
  { retries: 2, timesMs: [0, 1000, 2500] },
])('retries $retries times, as the operator has set it', async ({ retries, timesMs }) => {
  const { http, sso } = setUp({ retries });
  const sentAtMs: number[] = [];
  http.on('/token', () => {
    sentAtMs.push(Date.now());
    return jsonResponse({}, 408);
  });
  expect(await outcomeOf(sso.login())).toMatchObject({ type: MWErrorType.SSOTokenEndpointNotResponding });
  expect(sentAtMs).toEqual(timesMs);
});

it.each([
  { service: '', asked: [] },
  { service: 'http://stb.test/', asked: Array(2).fill('http://stb.test/reset/a%2Fb') },
])('stays refused unless the session service "$service" confirms a reset', async ({ service, asked }) => {
  const { http, storage, sso } = setUp({ ssoStbSessionServiceURL: service });
  storage.items.set(LOGIN_INFO_KEY, '{"refreshToken":"r"}');
  http.on('/token', jsonResponse({}, 403)).on('/reset/', jsonResponse({}, 408), jsonResponse({ resetStatus: false }));
  expect(await outcomeOf(sso.login())).toMatchObject({ type: MWErrorType.SSODeviceNotRegisteredOrAlreadyActivated });
  expect(http.requestsTo('/reset/').map(({ url }) => url)).toEqual(asked);
  expect(http.requestsTo('/token')).toHaveLength(1);
});
