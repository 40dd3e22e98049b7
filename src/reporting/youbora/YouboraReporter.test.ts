/*
 * Checks what reaches the Youbora library when sign-ins, sign-outs and UI reports reach the
 * reporter in different orders. A fake library writes each call into one shared list, and the
 * tests compare that list or its last entry. The first tests cover the life of the library:
 * starting once, failing to start, and viewers who leave while it loads or starts. The tables
 * after them cover how single reports are turned into events.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import type { UIReports } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import type { SSOAdapter } from '../../backoffice/core/sso/SSOAdapter';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { SearchSource } from '../../model/catalog/search';
import { ProductType } from '../../model/media/mediaTypes';
import { ProductObject } from '../../model/media/ProductObject';
import { TitleObject } from '../../model/media/TitleObject';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { platformServices } from '../../platform/platformServices';
import type { Youbora } from '../../platform/youbora';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { tellReporter } from '../../testing/tellReporter';
import { YouboraReporter } from './YouboraReporter';

/**
 * Every call to the fake library, in order, as the name or route followed by its arguments. The
 * fakes read this variable when they are called, so a test may put a new array here and see just
 * what follows.
 */
let calls: unknown[][];
/**
 * A test can replace it even after `beforeEach` has run, because the fake library looks it up at
 * the moment of the call.
 */
let startAnalytics: () => Promise<void>;
let reporter: YouboraReporter;

/**
 * Ties the payload to the name, so that a report with the wrong payload doesn't compile.
 */
const tell = <Name extends keyof UIReports>(name: Name, ...payload: UIReports[Name]) =>
  tellReporter(reporter, name, ...payload);

beforeEach(() => {
  calls = [];
  startAnalytics = async () => {};
  const youbora: Youbora = {
    initialize: async ({ accountCode, username }) => void calls.push(['initialize', accountCode, username]),
    startAnalytics: () => startAnalytics(),
    uninitalize: async () => void calls.push(['uninitalize']),
    // An event is kept as its name, parameters and values, a screen just as its route. That is why
    // the expected entries differ in length.
    reportEvent: (...event) => void calls.push(event),
    reportNavEvent: (route) => void calls.push([route]),
  };
  bindFakePlatform({ loadYoubora: async () => youbora });
  bindFakeMiddleware({ configuration: { youbora: { AccountCode: 'corandel' } as never } });
  vi.spyOn(boProxy, 'sso', 'get').mockReturnValue({ getUserDetails: () => ({ name: 'noa' }) } as SSOAdapter);
  reporter = new YouboraReporter();
  // Ends the session of a test that has left it open. Where the test did so itself, this call
  // finds nothing running and returns.
  onTestFinished(() => reporter.uninitialize());
});

// The sign-in after `initialize` must not start the library a second time, and the repeated 'home'
// must not be told twice: three navigations give two entries.
it('tells each screen once, also from before the library was there, and nothing after the sign-out', async () => {
  await reporter.initialize();
  await reporter.handleLoginEvent();
  for (const route of ['home', 'home', 'search']) tell(UIEvent.Navigate, route);
  await vi.waitFor(() => expect(calls).toEqual([['initialize', 'corandel', 'noa'], ['home'], ['search']]));

  calls = [];
  await reporter.handleLogoutEvent();
  // The second sign-out finds nothing running, so 'uninitalize' is expected once.
  await reporter.handleLogoutEvent();
  // Told while nobody is signed in, so it has no library to wait for and is dropped, not kept for
  // the next sign-in.
  tell(UIEvent.Navigate, 'credentials');
  await reporter.handleLoginEvent();
  // The last screen before the sign-out was 'search' too. It is told again because a sign-out
  // forgets the route.
  tell(UIEvent.Navigate, 'search');
  await vi.waitFor(() => expect(calls).toEqual([['uninitalize'], ['initialize', 'corandel', 'noa'], ['search']]));
});

it('drops what was held for a library that does not start', async () => {
  // The failure is caught and logged inside the reporter, which then goes on without a library.
  // The 'home' that waits for it is dropped, yet the sign-out still ends what `initialize` had
  // begun.
  startAnalytics = () => Promise.reject(new MWError(MWErrorType.HttpTimeout));
  await reporter.initialize();
  tell(UIEvent.Navigate, 'home');
  await reporter.uninitialize();
  expect(calls).toEqual([['initialize', 'corandel', 'noa'], ['uninitalize']]);
});

it('opens no session for a viewer who has left before the library came', async () => {
  // Taken before the next binding replaces it, so that the delayed loader can still hand out the
  // same fake library.
  const { loadYoubora } = platformServices;
  const loading = createDelegatedPromise<void>();
  bindFakePlatform({ loadYoubora: () => loading.promise.then(loadYoubora) });
  // Leaves a trace if the session were opened after all. The default one would do so silently.
  startAnalytics = async () => void calls.push(['startAnalytics']);
  await reporter.initialize();
  // Not awaited yet, because the sign-out waits for the same load. Awaiting it before the promise
  // is resolved would hang the test.
  const ended = reporter.uninitialize();
  loading.delegate.resolve();
  await ended;
  // A timer fires after the promise callbacks that are already due, so a late call to the library
  // would be in the list by now.
  await new Promise((resolve) => setTimeout(resolve));
  expect(calls).toEqual([['uninitalize']]);
});

// Here the viewer leaves one step later than in the test before: the library is loaded and
// initialized, but `startAnalytics` hasn't answered. When it does, the held 'home' must not go out
// under the next viewer's session.
it('drops what was held for a library that comes to run only after its viewer has left', async () => {
  const answer = createDelegatedPromise<void>();
  startAnalytics = () => answer.promise;
  await reporter.initialize();
  tell(UIEvent.Navigate, 'home');
  await reporter.uninitialize();
  answer.delegate.resolve();
  await new Promise((resolve) => setTimeout(resolve));
  expect(calls).toEqual([['initialize', 'corandel', 'noa'], ['uninitalize']]);
});

const media = Object.assign(new TitleObject('lion', 'Lion'), { metadata: { genres: [{ name: 'Drama' }] } });
const subscription = Object.assign(new ProductObject('sport'), { type: ProductType.Subscription });
/**
 * Has the type of a subscription as well, which shows that `isPPV` goes first.
 */
const fight = Object.assign(new ProductObject('fight'), { type: ProductType.Subscription, isPPV: true });
/**
 * Returns a function, as the table below is built before any `beforeEach` has made a reporter.
 * Without an error type, `error` stays undefined and the purchase counts as successful.
 */
const buy = (name: UIEvent.PurchaseFinished | UIEvent.PurchaseFailed, errorType?: MWErrorType) => () =>
  tell(name, { product: subscription, media, price: 9.5, error: errorType && new MWError(errorType) });

// The parameters need to be contained in those of the event, so a row names just what matters to
// it. The values must match exactly, and an event without any is told with an empty object.
it.each<[name: string, parameters: object, values: object, act: () => void]>([
  ['ERR_HEARTBEAT_BACKEND', {}, {}, () => reporter.handleKeepAliveError()],
  [
    'ERR_UI',
    { blocking: 'true', code: '408', msg: 'No answer' },
    {},
    () => tell(UIEvent.ErrorShown, { message: 'No answer', errorType: MWErrorType.HttpTimeout }),
  ],
  [
    '3RD_APP_OPEN_TRY',
    { application: 'https://bank.example/pay' },
    {},
    () => tell(UIEvent.ExternalAppOpenTry, 'https://bank.example/pay?ticket=1'),
  ],
  [
    'INAPP_SEARCH_RESULT_TRY',
    { contentId: 'lion', genre: 'Drama' },
    {},
    () => tell(UIEvent.SearchResultPressed, media),
  ],
  [
    'INAPP_PURCHASE_TRY',
    { productId: 'fight', purchaseType: 'PPV', genre: 'Drama' },
    { price: 20 },
    () => tell(UIEvent.PurchaseStarted, { product: fight, media, price: 20 }),
  ],
  [
    'INAPP_PURCHASE_RESULT',
    { purchaseType: 'Subscription', result: 'Success', resultCode: 'OK' },
    { price: 9.5 },
    buy(UIEvent.PurchaseFinished),
  ],
  [
    'INAPP_PURCHASE_RESULT',
    { result: 'Failure', resultCode: 'WRONG_PIN' },
    { price: 9.5 },
    buy(UIEvent.PurchaseFinished, MWErrorType.IncorrectPin),
  ],
  [
    'ERR_PURCHASE_BACKEND',
    { code: 'HTTP_ERROR_500' },
    { price: 9.5 },
    buy(UIEvent.PurchaseFailed, MWErrorType.IncorrectPin),
  ],
  ['ERR_PURCHASE_BACKEND', { code: 'TIMEOUT' }, { price: 9.5 }, buy(UIEvent.PurchaseFailed, MWErrorType.HttpTimeout)],
])('tells %s with %j', async (name, parameters, values, act) => {
  await reporter.initialize();
  // The library may still be starting here. The event then waits for it, and so does the
  // expectation below.
  act();
  await vi.waitFor(() => expect(calls.at(-1)).toEqual([name, expect.objectContaining(parameters), values]));
});

// Three ways to a code: a timeout has a word of its own, a listed HTTP error is told with its
// number, and one that isn't listed gets the shorter prefix.
it.each([
  [MWErrorType.HttpTimeout, 'TIMEOUT'],
  [MWErrorType.HttpNotFound, 'HTTP_ERROR_404'],
  [MWErrorType.HttpInternalServerError, `ERROR_${MWErrorType.HttpInternalServerError}`],
])('tells why a search has failed: %i is %s', async (errorType, code) => {
  await reporter.initialize();
  const searchParameters = { phrase: 'lion', sources: [SearchSource.Vod] };
  tell(UIEvent.SearchStarted, searchParameters);
  tell(UIEvent.SearchFailed, { searchParameters, errorType });
  await vi.waitFor(() => expect(calls.at(-1)).toEqual(['ERR_SEARCH_BACKEND', { type: 'BACKEND_ERROR', code }, {}]));
});
