/*
 * Runs the application against a local operator, closes it, opens it again and checks what the new
 * start shows from the answers the last one kept. `visit` signs in and stays until the answers are
 * saved; a test then changes something and opens the page anew, with the requests that need a
 * sign-in held back by `barrier` or let through. Each opening goes through `openPage`, which
 * replaces `root` and `states`, so those two describe the latest page alone. Two tests work on
 * `lastAnswers` through storage only, with `openTab` in place of a page.
 */
import { IDBFactory, IDBKeyRange } from 'fake-indexeddb';
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import type { Operator } from '../../operator/startOperator';
import { startOperator } from '../../operator/startOperator';
import { boProxy } from '../backoffice/core/boProxy';
import { lastAnswers } from '../backoffice/core/lastAnswers';
import { EventEmitter } from '../core/EventEmitter';
import { mw } from '../core/mw';
import { WEEK_MS } from '../core/time';
import { delay } from '../core/timers';
import { saveLastLanguage } from '../i18n/lastLanguage';
import { asyncStorage } from '../platform/asyncStorage';
import { BrowserStorage } from '../platform/browser/BrowserStorage';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { jsonResponse } from '../platform/fake/ScriptedHttp';
import type { HttpRequest } from '../platform/http';
import { AsyncStorageKey } from '../platform/storageKeys';
import { takeHomePage } from '../screens/home/preparedHomePage';
import { getMediaFromItemData } from '../screens/pages/banners/bannerItem';
import { StackKeeper } from '../screens/pages/refresh/StackKeeper';
import type { PageStack } from '../screens/pages/stack/PageStack';
import { AppRoot } from '../shell/AppRoot';
import { AppState } from '../shell/AppState';
import { presentation } from '../shell/presentation';
import { LOGIN_INFO_KEY, passwordCredentials } from '../testing/scriptedSignIn';
import { bootstrap } from './bootstrap';
import { confirmStart } from './confirmStart';

// A phone begins with the profile that was used last.
vi.hoisted(() => vi.stubEnv('VITE_BUILD_PLATFORM', 'phonebrowser'));

const { AppError, Loading, LoginScreen, Ready } = AppState;
const KEY = 'LastAnswers';
const HOME = ['Live channels: channel-1'];
/** A start that has all it needs takes a fraction of it. */
const SETTLING_MS = 1000;

let operator: Operator;
let root: AppRoot;
/**
 * The app states since the page was opened, in order and without repeats next to each other.
 */
let states: AppState[];
/** Whatever needs a sign-in waits for its release. */
let barrier: EventEmitter<{ released: [] }> | undefined;
/**
 * Counts the requests that have reached the barrier since the page was opened; a release does not
 * lower it.
 */
let heldCount: number;
let pendingCount = 0;
let lastAnswerMs = 0;

async function send(url: string, request: HttpRequest) {
  if (url === 'zvfd-deploy-override.json') return jsonResponse(operator.deployOverride);
  // Kept in a constant because a test may clear `barrier` while this request is still waiting on
  // the emitter it found.
  const held = barrier;
  if (held && !/\/cms\/|\/location|openid-configuration/.test(url)) {
    heldCount++;
    await new Promise<void>((resolve) => held.once('released', resolve));
  }
  // Counted only past the barrier, so held requests are not pending ones.
  pendingCount++;
  // A failed request counts as answered too; otherwise `pendingCount` would stay above zero and
  // `saveWhenLoaded` would time out.
  return fetch(url, request).finally(() => {
    pendingCount--;
    lastAnswerMs = Date.now();
  });
}

async function openPage(): Promise<void> {
  heldCount = 0;
  states = [Loading];
  await bootstrap({
    createPlatform: () => bindFakePlatform({ http: { fetch: send }, storage: new BrowserStorage() }),
    loadInterface: async () => ({
      runApplication() {
        root = new AppRoot(presentation);
        // Listens before the start so that the first change is not missed. A status change that
        // leaves the app state alone adds nothing, while Ready, Loading, Ready is kept in full.
        root.onChange(() => states.at(-1) !== root.getStatus().appState && states.push(root.getStatus().appState));
        root.start();
      },
    }),
    onFailure: () => {
      throw new Error('The start failed');
    },
  });
}

/**
 * Polls the latest state only: it ends at once if the state is already there, and can miss one
 * that is passed through quickly.
 */
const awaitState = (state: AppState) => vi.waitUntil(() => states.at(-1) === state, { timeout: 10_000 });

const describeRows = (stack: PageStack) => {
  const status = stack.getStatus();
  // Without rows the result is a plain string, which can never equal a list such as `HOME`.
  if (status.kind !== 'rows') return status.kind;
  return status.swimlanes
    .filter(({ items }) => items.length > 0)
    .map(({ title, items }) => `${title}: ${getMediaFromItemData(items[0])?.id}`);
};

/** All that a start keeps for the next. */
async function saveWhenLoaded(): Promise<void> {
  await awaitState(Ready);
  const stack = takeHomePage();
  // An answer may lead to another request, hence the pause. With the last answer at 1000 ms it is
  // quiet from 1301 ms, but a request sent at 1200 ms makes it wait for that answer and another
  // 300 ms.
  const isQuiet = () => pendingCount === 0 && Date.now() - lastAnswerMs > 300;
  await vi.waitUntil(() => describeRows(stack).length > 0 && isQuiet(), { timeout: 5000 });
  stack.stop();
  confirmStart();
  // `notes` being gone is taken as the sign that the confirmation is over.
  await vi.waitUntil(() => !lastAnswers.notes, { timeout: 5000 });
  // It waits for what is being written.
  await asyncStorage.checkOwner();
}

async function visit(): Promise<void> {
  // Registered before the page opens, so it also runs when the sign-in fails. Vitest calls it
  // after the `afterEach` hooks, when the operator is already closed.
  onTestFinished(async () => {
    mw.initializationMutex.unlock();
    await mw.uninitialize();
  });
  await openPage();
  await awaitState(LoginScreen);
  void root.signIn.login(passwordCredentials('demo', 'demo'));
  await saveWhenLoaded();
}

/** What a start shows by itself. */
async function startWithoutAnswers({ settlingMs = SETTLING_MS, isWarm = false } = {}): Promise<unknown> {
  await mw.uninitialize();
  // Raised only after the old page is closed, so nothing that closing asks for is held.
  barrier = new EventEmitter();
  await openPage();
  await vi.waitUntil(() => heldCount > 0 || states.at(-1) === LoginScreen, { timeout: 10_000 });
  // A warm start must reach Ready by itself. For the others the absence of Ready is what counts,
  // and that can only be given time to be disproved.
  await (isWarm ? awaitState(Ready) : delay(settlingMs));
  return root.getStatus().appState === Ready ? describeRows(takeHomePage()) : root.getStatus().appState;
}

/** A start in which the services answer, and what is shown until it is confirmed and after. */
async function startAgain(awaitEnd: (stack: PageStack) => unknown): Promise<unknown[]> {
  // Needs `barrier` to be cleared: a request arriving after the release was notified would wait
  // for a second one.
  await mw.uninitialize();
  await openPage();
  await awaitState(Ready);
  const stack = takeHomePage();
  const first = describeRows(stack);
  const stopKeeping = new StackKeeper(stack).start();
  await vi.waitUntil(() => awaitEnd(stack), { timeout: 10_000 });
  stopKeeping();
  return [first, describeRows(stack)];
}

async function rewrite(key: string, change: (text: string) => string): Promise<void> {
  // A missing entry reaches `change` as an empty string, on which `JSON.parse` throws, so a test
  // that edits the sign-in has to visit first.
  await asyncStorage.setSecureItem(key, change((await asyncStorage.getNewestItem(key)) ?? ''));
}

beforeEach(async () => {
  // A new database for each test; within a test the pages share it, which is how one start finds
  // what another has stored.
  vi.stubGlobal('indexedDB', new IDBFactory());
  vi.stubGlobal('IDBKeyRange', IDBKeyRange);
  vi.stubGlobal('navigator', {});
  vi.spyOn(console, 'log').mockImplementation(() => {});
  barrier = undefined;
  operator = await startOperator();
});
afterEach(async () => {
  await operator.close();
  vi.unstubAllGlobals();
});

it('the home screen is there before anybody has answered for the viewer, and a press waits for the sign-in', async () => {
  await visit();
  expect(await startWithoutAnswers({ isWarm: true })).toEqual(HOME);

  // Whatever the viewer presses meanwhile asks for this.
  const token = boProxy.sso.getToken();
  const held = barrier;
  // Cleared before the release, so that requests following from the released ones go straight
  // through.
  barrier = undefined;
  held?.notify('released');
  expect(await token).toBeTruthy();
});

it('a subscriber is let in at once, and told afterwards that the subscription has ended', async () => {
  // `afterEach` closes only the operator held in the variable, so the first one is closed before
  // it is replaced.
  await operator.close();
  operator = await startOperator({ paymentMethods: ['stripe'] });
  await visit();
  expect(await startWithoutAnswers({ isWarm: true })).toEqual(HOME);
  barrier?.notify('released');
  barrier = undefined;

  await operator.control.setSubscription('demo', 'SUSPENDED');
  await startAgain(() => root.getStatus().renewal);
  expect(root.getStatus()).toMatchObject({ appState: Ready, renewal: { userSubscription: { status: 'Suspended' } } });
});

it('a subscriber who has paid since the last start is let in', async () => {
  await operator.close();
  operator = await startOperator({ paymentMethods: ['stripe'] });
  await visit();
  await operator.control.setSubscription('demo', 'SUSPENDED');
  await mw.uninitialize();
  await openPage();
  // Saves answers from the time of the suspension, so the next start begins with an outdated
  // subscription.
  await saveWhenLoaded();
  await operator.control.setSubscription('demo', 'ACTIVE');
  await mw.uninitialize();
  await openPage();
  await awaitState(Ready);
  expect(states).toEqual([Loading, Ready]);
});

// `ends` is Loading unless given, because the held requests keep the start from going further.
it.each([
  { who: 'whoever comes after a sign-out', change: () => mw.bo.logout(), ends: LoginScreen },
  {
    who: 'a viewer who has signed in over the one before',
    async change() {
      const owner = asyncStorage.replaceOwner();
      // The sign-in gets the new owner as well, which leaves the kept answers as the part that
      // belongs to the one before.
      await rewrite(LOGIN_INFO_KEY, (text) => JSON.stringify({ ...JSON.parse(text), owner }));
    },
  },
  {
    who: 'another profile',
    // Its lists are waited for in vain first.
    settlingMs: 2500,
    async change() {
      await mw.customer.addProfile({ name: 'Kim' });
      await mw.uninitialize();
      await openPage();
      await saveWhenLoaded();
      await mw.customer.setCurrentProfile(mw.customer.profiles[1] ?? null);
      await awaitState(Ready);
    },
  },
  { who: 'a viewer who reads another language', change: () => saveLastLanguage('he') },
  {
    who: "another operator's viewer",
    async change() {
      await operator.close();
      operator = await startOperator();
    },
  },
  {
    who: 'a viewer whose sign-in has lapsed by the device’s clock',
    change: () => rewrite(LOGIN_INFO_KEY, (text) => JSON.stringify({ ...JSON.parse(text), refreshTokenExpiration: 1 })),
  },
  {
    who: 'a viewer whose parental control has changed',
    change: () => mw.customer.getCurrentProfile().setIsPCEnabled(false),
  },
  { who: 'a viewer whose order has changed', change: () => boProxy.bo.cancelOrder('1').catch(() => {}) },
  { who: 'another version of the application', change: () => rewrite(KEY, (text) => text.replace(/^[^\0]*/, '0.0.1')) },
  {
    who: 'a viewer who was away for long',
    // The digits between two NULs are the time of saving in milliseconds, moved here to two weeks
    // ago.
    change: () => rewrite(KEY, (text) => text.replace(/\0\d+\0/, `\0${Date.now() - 2 * WEEK_MS}\0`)),
  },
  { who: 'anybody, when it is unreadable', change: () => rewrite(KEY, () => '{}') },
])('nothing of the last start is shown to $who', async ({ change, settlingMs, ends = Loading }) => {
  await visit();
  await change();
  expect(await startWithoutAnswers({ settlingMs })).toBe(ends);
  // Catches a Ready that appeared briefly and was gone when the settling time ended.
  expect(states).not.toContain(Ready);
});

async function openTab() {
  const storage = new BrowserStorage();
  bindFakePlatform({ storage });
  await storage.initialize();
  await lastAnswers.open();
  return storage;
}

it('an answer that is too large to be kept takes no other one with it', async () => {
  await openTab();
  lastAnswers.notes?.set('guide', { answer: '.'.repeat(2_000_000), isPersonal: true });
  lastAnswers.notes?.set('profiles', { answer: 'kept', isPersonal: true });
  await lastAnswers.save();
  await openTab();
  expect([lastAnswers.find('guide'), lastAnswers.find('profiles')]).toEqual([undefined, 'kept']);
});

it('whatever is noted or saved after the next viewer has signed in is not kept for that viewer', async () => {
  // The second tab is bound last, so `lastAnswers` works with its storage while `otherTab` is the
  // first one, acting behind its back.
  const [otherTab] = [await openTab(), await openTab()];
  lastAnswers.notes?.set('profiles', { answer: "the first viewer's", isPersonal: true });
  otherTab.replaceOwner();
  await otherTab.setItem(LOGIN_INFO_KEY, "the next viewer's", 'secure');
  await lastAnswers.save();

  await openTab();
  expect(lastAnswers.find('profiles')).toBeUndefined();

  // Taken before the owner changes, as by a request whose answer arrives late.
  const { notes } = lastAnswers;
  asyncStorage.replaceOwner();
  notes?.set('profiles', { answer: "the first viewer's, late", isPersonal: true });
  await lastAnswers.save();
  await openTab();
  expect(lastAnswers.find('profiles')).toBeUndefined();
});

it('what has changed since the last start is put right, in its row alone', async () => {
  await visit();
  await mw.customer.getCurrentProfile().addToWatchList(await mw.catalog.getTitleById('film-short'));
  // The title was added after the answers were saved, so the first rows lack it; the wait ends
  // once a second row has items.
  const [first, last] = await startAgain((stack) => describeRows(stack).length > 1);
  expect([first, last, states]).toEqual([HOME, [...HOME, 'Watch list: film-short'], [Loading, Ready]]);
});

it('what the viewer changes while it is confirmed is asked for once more', async () => {
  await visit();
  const { unconfirmed } = lastAnswers;
  const askAfter = vi.fn(async () => 'new');
  unconfirmed.set('lists', {
    subject: 'viewing',
    async ask() {
      // Replaces its own entry while still being asked. When 'old' arrives the newer entry must
      // survive, or `askAfter` would never be called.
      unconfirmed.set('lists', { subject: 'viewing', ask: askAfter });
      return 'old';
    },
  });
  confirmStart();
  await vi.waitFor(() => expect(unconfirmed.size).toBe(0));
  expect(askAfter).toHaveBeenCalledOnce();
});

it.each([
  {
    change: 'parental control that was changed on another device',
    async apply() {
      const kept = await asyncStorage.getNewestItem(KEY);
      await mw.customer.getCurrentProfile().setIsPCEnabled(false);
      // This one knows nothing of it.
      await rewrite(AsyncStorageKey.LatestProfileChanges, () => '[]');
      // Puts back the answers from before the change, so that only the operator knows of it.
      await rewrite(KEY, () => kept ?? '');
    },
    ends: [Ready, Loading, Ready],
  },
  {
    change: 'a session that the operator has ended',
    apply: () => operator.control.expireTokens('accessAndRefresh'),
    ends: [AppError],
  },
])('$change takes over the screen', async ({ apply, ends }) => {
  await visit();
  await apply();
  await mw.uninitialize();
  await openPage();
  // Both arrays become comma-joined text, so the last states are compared in order:
  // Loading,Ready,Loading,Ready ends with Ready,Loading,Ready.
  await vi.waitUntil(() => `${states}`.endsWith(`${ends}`), { timeout: 10_000 });
});
