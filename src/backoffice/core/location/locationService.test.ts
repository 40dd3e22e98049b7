/*
 * Runs the location service and the native location module against a fake platform, with a
 * scripted HTTP service and a fake clock. `setUp` builds a fresh set for each test and records
 * every announced country code. The tests cover the country code first, then the periodic reports,
 * and finally the permission and the watch. Time moves only when a test advances it, so the order
 * of those steps is part of each scenario.
 */
import { afterEach, beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import type { MW } from '../../../app/MW';
import { EventEmitter } from '../../../core/EventEmitter';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import { FakeGeolocation } from '../../../platform/fake/FakeGeolocation';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import type { ScriptedAnswer } from '../../../platform/fake/ScriptedHttp';
import { jsonResponse, textResponse } from '../../../platform/fake/ScriptedHttp';
import { NetworkConnectionEventNotifier } from '../../../platform/NetworkConnectionEventNotifier';
import { NetworkType } from '../../../platform/network';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { outcomeOf } from '../../../testing/outcomeOf';
import type { BackOfficeAdapter } from '../BackOfficeAdapter';
import type { BackOfficeEvents } from '../backOfficeEvents';
import { BackOfficeEvent } from '../backOfficeEvents';
import { boProxy } from '../boProxy';
import { SSOLocationEvent } from './locationEvents';
import { SSOLocationService } from './locationService';
import { NativeLocation } from './nativeLocationModule';

// Location is followed on phones and tablets, so the flag is forced on while the other flags keep
// their real values. Vitest hoists this call above the imports.
vi.mock('../../../platform/flags', async (original) => ({ ...(await original<object>()), isMobile: true }));

const ENDPOINT = 'http://127.0.0.1/location';
/**
 * Takes any value, so that a test can also answer with a code that is not a text.
 */
const country = (code: unknown) => jsonResponse({ geo_code: code });
const REPORTING = { locationReportingEnabled: true };

// Or the clock would run on while it loads.
beforeAll(() => import('./LocationTracker'));
// Starting at 0 lets `Date.now() / MINUTE_MS` be read directly as the minute of the test.
beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

async function setUp(settings: Partial<MW['configuration']> = {}, type = NetworkType.Cellular) {
  const geolocation = new FakeGeolocation();
  const platform = bindFakePlatform({ loadGeolocation: async () => geolocation });
  platform.network.setState({ type });
  platform.http.on(ENDPOINT, country('IL'));
  // Without a delay, advancing the clock by 0 ms is enough for a network change to get through.
  const notifier = new NetworkConnectionEventNotifier({ networkStateRefreshDelayInMS: 0 });
  const bo = new EventEmitter<BackOfficeEvents>();
  bindFakeMiddleware({
    configuration: { httpRequestTimeout: 15 * SECOND_MS, ...settings },
  });
  // Lets the notifier take in the initial network state before a test begins.
  await vi.advanceTimersByTimeAsync(0);

  const service = new SSOLocationService();
  // The parameters are not set yet, so periodic reports wait until a test sends `ParametersSet`
  // through `bo`.
  const start = (url?: string) => service.initialize(url, notifier, { parametersSet: false, on: bo.on.bind(bo) });
  // Runs after a failed test too, so no timer or listener reaches the next one.
  onTestFinished(() => service.uninitialize());
  const announced: unknown[] = [];
  // Reads the code at the moment of the event, so a failed fetch is recorded as null.
  service.on(SSOLocationEvent.CountryCodeChanged, () => announced.push(service.getCountryCode()));
  const moveTo = async (next: NetworkType) => {
    platform.network.setState({ type: next });
    await vi.advanceTimersByTimeAsync(0);
  };
  return { ...platform, geolocation, notifier, bo, service, start, announced, moveTo };
}

// Each row holds the scripted answers, the expected code and the number of requests. The single
// 408 answers all four requests, the first try and three retries, while a 500 is asked for only
// once.
it.each<[string, [ScriptedAnswer, ...ScriptedAnswer[]], string | null, number]>([
  ['a code', [country('IL')], 'IL', 1],
  ['a code that is no text', [country(972)], null, 1],
  ['broken JSON', [textResponse('{')], null, 1],
  ['400', [textResponse('', 400)], null, 1],
  ['500', [textResponse('', 500)], null, 1],
  ['408 for ever', [textResponse('', 408)], null, 4],
  ['one lost connection', [new Error('reset'), country('IL')], 'IL', 2],
])('starts, and announces the outcome, after %s', async (_, answers, code, requestCount) => {
  const { http, start, announced } = await setUp();
  http.on(ENDPOINT, ...answers);

  // The start must resolve even where the code is null: a missing country does not keep the
  // application from starting.
  expect(await outcomeOf(start(ENDPOINT))).toBeUndefined();
  expect([announced, http.requests.length]).toEqual([[code], requestCount]);
});

it('asks nobody without an address', async () => {
  const { http, start, announced, moveTo } = await setUp();
  await start();
  await moveTo(NetworkType.Wifi);

  expect([http.requests, announced]).toEqual([[], []]);
});

it('asks again on each new connection, also after the notifier has been cleared', async () => {
  const { http, notifier, service, start, announced, moveTo } = await setUp();
  http.on(ENDPOINT, country('IL'), country('DE'), country('FR'));
  await start(ENDPOINT);
  // Connecting a second time must not add a second listener. Otherwise the move to Wi-Fi would ask
  // twice and use up the answer meant for the last move.
  service.connectListeners();
  await moveTo(NetworkType.Wifi);
  // Clearing drops the listeners, so the next `connectListeners` has to attach them again although
  // it has run before.
  notifier.clear();
  service.connectListeners();
  await moveTo(NetworkType.Cellular);

  expect(announced).toEqual(['IL', 'DE', 'FR']);
});

it('takes nothing from a start that was overtaken by its end', async () => {
  const { http, bo, service, start, announced } = await setUp();
  // The answer takes a second, which leaves time to end the service while the request is under
  // way.
  http.on(ENDPOINT, () => delay(SECOND_MS).then(() => country('IL')));
  const started = start(ENDPOINT);
  await vi.advanceTimersByTimeAsync(1);
  service.uninitialize();
  await outcomeOf(started);

  expect([service.getCountryCode(), announced]).toEqual([null, []]);
  // The start goes on after its request, and must not begin to wait for the parameters once the
  // service has ended.
  expect(bo.hasListeners(BackOfficeEvent.ParametersSet)).toBe(false);
});

// The event comes at minute 1, so an interval of 600 s gives minutes 1, 11 and 21. An interval of
// 0 turns the reports off.
it.each([
  { seconds: 0, minutes: [] },
  { seconds: 600, minutes: [1, 11, 21] },
])('reports every $seconds s from the sign-in on, also after a failure', async ({ seconds, minutes }) => {
  const { bo, service, start } = await setUp({ locationForceUpdateInterval: seconds });
  const sent: number[] = [];
  const adapter: Partial<BackOfficeAdapter> = {
    async sendLocation() {
      // `push` returns the new length, so the second report is the one that fails. The third, at
      // minute 21, proves that the timer outlives a failure.
      if (sent.push(Date.now() / MINUTE_MS) === 2) throw new Error('away');
    },
  };
  vi.spyOn(boProxy, 'bo', 'get').mockReturnValue(adapter as BackOfficeAdapter);
  await start();
  // A minute passes before the event to show that nothing is sent without a session.
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  bo.notify(BackOfficeEvent.ParametersSet);
  await vi.advanceTimersByTimeAsync(25 * MINUTE_MS);
  service.uninitialize();
  // A timer still running would add minutes 31 and 41 to the list here.
  await vi.advanceTimersByTimeAsync(25 * MINUTE_MS);

  expect(sent).toEqual(minutes);
});

it('does not wait for a viewer who ignores the question, and follows and tells the position off Wi-Fi only', async () => {
  const { http, geolocation, start, announced, moveTo } = await setUp(REPORTING);
  // The viewer answers after a minute, yet the code must be there within the ten seconds that
  // follow the start.
  geolocation.answer = delay(MINUTE_MS).then(() => true);
  void start(ENDPOINT);
  await vi.advanceTimersByTimeAsync(10 * SECOND_MS);
  expect(announced).toEqual(['IL']);

  // Brings the clock to 70 s, past the answer at 60 s, so the watch has begun when the position
  // moves.
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  geolocation.moveTo(31.5, -0.25);
  await moveTo(NetworkType.Wifi);
  expect(geolocation.isWatched).toBe(false);
  await moveTo(NetworkType.Cellular);
  expect(geolocation.isWatched).toBe(true);

  // One request for the start, one for Wi-Fi and one for the mobile network. The first has no
  // permission yet, the second withholds the position on Wi-Fi, and only the third carries it.
  const positions = http.requests.map(({ headers }) => headers?.['Vrx-Gps-Info']);
  expect(positions).toEqual([undefined, undefined, 'lat_31.5#lon_-0.25']);
});

it('tells no position any more once the viewer has withdrawn the permission', async () => {
  const { geolocation, notifier, moveTo } = await setUp(REPORTING);
  const location = new NativeLocation();
  await location.initialize(notifier);
  geolocation.moveTo(31.5, -0.25);
  // Checked before the withdrawal, so that the result at the end is a change and not a position
  // that never arrived.
  expect([location.isReportingAllowed(), location.getLastLocation()]).toEqual([true, expect.anything()]);
  geolocation.withdrawPermission();
  // Each change of connection would begin a new watch if the withdrawn permission were not
  // remembered.
  await moveTo(NetworkType.Wifi);
  await moveTo(NetworkType.Cellular);

  expect([geolocation.isWatched, location.isReportingAllowed(), location.getLastLocation()]).toEqual([
    false,
    false,
    undefined,
  ]);
});

it('asks a viewer who has refused only once', async () => {
  const { geolocation, notifier } = await setUp(REPORTING);
  geolocation.answer = Promise.resolve(false);
  const location = new NativeLocation();
  await expect(location.initialize(notifier)).rejects.toThrow();
  // The second refusal comes from the remembered answer, which is why the viewer is counted as
  // asked once.
  await expect(location.initialize(notifier)).rejects.toThrow();

  expect([geolocation.timesAsked, geolocation.isWatched, location.isReportingAllowed()]).toEqual([1, false, false]);
});

it('does not follow the position on a permission that comes after its end', async () => {
  const { geolocation, notifier } = await setUp(REPORTING);
  geolocation.answer = delay(MINUTE_MS).then(() => true);
  const location = new NativeLocation();
  const started = location.initialize(notifier);
  // The end has to fall between the question and its answer; ending earlier would test another
  // case.
  await vi.waitFor(() => expect(geolocation.timesAsked).toBe(1));
  location.uninitialize();
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  // An overtaken start resolves quietly instead of rejecting, even though the permission was
  // granted.
  await started;

  expect(geolocation.isWatched).toBe(false);
});
