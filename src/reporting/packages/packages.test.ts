/*
 * Runs a real PackageSender and real StoredEvents on a fake platform, with only the client's send
 * replaced. What a reporter notes goes through the stored list into a package, whose event ids
 * land in sent, while answers holds the promise that each package waits for. A test thus decides
 * when a package succeeds or fails, and moves the fake clock to reach the next attempt. All of
 * this is built anew before each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { DelegatedPromise } from '../../core/delegatedPromise';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { asyncStorage } from '../../platform/asyncStorage';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import type { PackageContent } from './AnalyticsClient';
import { AnalyticsClient } from './AnalyticsClient';
import { PackageSender } from './PackageSender';
import type { StoredEvent } from './StoredEvents';
import { StoredEvents } from './StoredEvents';
import { StoringReporter } from './StoringReporter';

class Notebook extends StoringReporter {
  readonly events = new StoredEvents('notebook');
  readonly note = (eventId: string) => this.events.put({ eventId });
  readonly pack = (events: readonly StoredEvent[]) => ({ appEvents: events }) as PackageContent;
}

const LIMIT = 3;

let sent: (readonly string[])[];
let answers: DelegatedPromise<void>[];
let client: AnalyticsClient;
let notebook: Notebook;
let sender: PackageSender;

beforeEach(async () => {
  vi.useFakeTimers();
  // Each device shortens its waits by a part of its own, this one by none.
  vi.spyOn(Math, 'random').mockReturnValue(0.999999);
  bindFakePlatform();
  // The periods are in minutes: a first failure is followed by a retry after 1 minute, and further
  // ones wait the usual 10.
  const limits = { reportingPeriod: 10, reportingEventsLimit: LIMIT, reportingRetryNumber: 1, reportingRetryPeriod: 1 };
  const configuration = { reportingURL: 'http://reports.test', ...limits };
  bindFakeMiddleware({ configuration });
  client = new AnalyticsClient(false);
  sent = [];
  answers = [];
  vi.spyOn(client, 'send').mockImplementation(({ appEvents = [] }) => {
    // A sign-in with nothing stored still calls send, with an empty package. It is left out of
    // sent, so that the tests count real packages only.
    if (appEvents.length === 0) return Promise.resolve();
    sent.push(appEvents.map(({ eventId }) => eventId));
    const answer = createDelegatedPromise();
    answers.push(answer);
    return answer.promise;
  });
  notebook = new Notebook('notebook');
  sender = new PackageSender(client, [notebook]);
  await sender.initialize();
});

/**
 * Lets promises that are already settled run their course, without moving the clock.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

afterEach(async () => {
  // The ids on their way are kept per module, not per sender. A package left unanswered would keep
  // 'first' out of the packages of later tests.
  for (const { delegate } of answers) delegate.resolve();
  await settle();
});

it('sends an event once, also when the viewer signs out while it is on its way', async () => {
  notebook.note('first');
  // Not awaited, since the sign-in is over only when its package is answered, and that happens
  // further down.
  void sender.handleLoginEvent();
  await settle();
  notebook.note('second');
  void sender.handleBeforeLogoutEvent();
  await settle();

  // At the sign-out 'first' is still in the stored list, but its id is marked as on its way, so
  // the last package takes 'second' alone.
  expect(sent).toEqual([['first'], ['second']]);
  for (const { delegate } of answers) delegate.resolve();
  await settle();
  expect(await notebook.events.fetchReady()).toEqual([]);
});

it.each([
  { stored: 'an entry of another shape', text: JSON.stringify([null, { eventId: 'old' }, { event: {} }]) },
  { stored: 'no list', text: '{"events":[]}' },
  { stored: 'no JSON', text: '{broken' },
])('sends what is new although $stored is stored', async ({ text }) => {
  await asyncStorage.setSecureItem('notebook', text);
  notebook.note('first');
  void sender.handleLoginEvent();
  await settle();
  expect(sent).toEqual([['first']]);
});

it('sends again what has failed, soon at first and then with the others, but not for each new event', async () => {
  notebook.note('first');
  void sender.handleLoginEvent();
  await settle();
  // Any error but HttpBadRequest leaves the events stored, so 'first' is taken again by the next
  // package.
  answers[0]?.delegate.reject(new Error('down'));
  await settle();
  // Four events are more than LIMIT, but after a failure onSaved starts no package, and they wait
  // for the retry.
  for (const name of ['second', 'third', 'fourth']) notebook.note(name);
  expect(sent).toHaveLength(1);

  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  expect(sent[1]).toEqual(['first', 'second', 'third', 'fourth']);
  answers[1]?.delegate.reject(new Error('down'));
  // The second failure in a row exceeds the one retry allowed, so the full period of 10 minutes
  // applies: nothing after 9, the third package after one more.
  await vi.advanceTimersByTimeAsync(9 * MINUTE_MS);
  expect(sent).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  expect(sent).toHaveLength(3);
});

it('drops the event that the collector refuses, and sends the others without it', async () => {
  for (const name of ['first', 'bad', 'last']) notebook.note(name);
  vi.spyOn(client, 'send').mockImplementation(async ({ appEvents = [] }) => {
    const names = appEvents.map(({ eventId }) => eventId);
    if (names.includes('bad')) throw new MWError(MWErrorType.HttpBadRequest);
    sent.push(names);
  });
  await sender.handleLoginEvent();
  // The refused package is halved until the culprit is alone: three events split into 'first' with
  // 'bad' and 'last', then 'first' goes out, 'bad' is dropped, and 'last' follows.
  expect(sent.flat()).toEqual(['first', 'last']);
  expect(await notebook.events.fetchReady()).toEqual([]);
});

it('sends at once when too much waits', async () => {
  await sender.handleLoginEvent();
  for (const name of ['first', 'second']) notebook.note(name);
  expect(sent).toEqual([]);
  notebook.note('third');
  // The first note has started the timer that collects changes for a second. Its save then counts
  // three events, which reaches LIMIT.
  await vi.advanceTimersByTimeAsync(SECOND_MS);
  expect(sent).toEqual([['first', 'second', 'third']]);
});

it('drops the refused event also from the last package before a sign-out', async () => {
  for (const name of ['first', 'bad']) notebook.note(name);
  vi.spyOn(client, 'send').mockImplementation(async ({ appEvents = [] }) => {
    const names = appEvents.map(({ eventId }) => eventId);
    if (names.includes('bad')) throw new MWError(MWErrorType.HttpBadRequest);
    sent.push(names);
  });
  // Nothing has been saved yet at this point: the last package also takes events that are held in
  // memory only.
  await sender.handleBeforeLogoutEvent();
  expect(sent.flat()).toEqual(['first']);
});

it('sends what a guest has left, who signs in without signing out', async () => {
  const send = vi.spyOn(AnalyticsClient.prototype, 'send').mockResolvedValue();
  for (const isGuest of [false, true]) {
    const last = new Notebook('last');
    const visit = new PackageSender(new AnalyticsClient(isGuest), [last]);
    await visit.initialize();
    last.note('film');
    await visit.uninitialize();
    // The count runs over both rounds: the viewer with an account sends nothing on leaving, the
    // guest once.
    expect(send).toHaveBeenCalledTimes(Number(isGuest));
  }
});

it('shares a list with other tabs, and still knows it when the device takes no more', async () => {
  // Neither list is opened, so both keep ONLY_RUN as their run, and each may fetch what the other
  // has put.
  const [here, there] = [new StoredEvents('list'), new StoredEvents('list')];
  here.put({ eventId: 'mine' });
  await here.save();
  there.put({ eventId: 'theirs' });
  await there.remove([{ eventId: 'mine' }]);
  expect(await here.fetchReady()).toEqual([{ eventId: 'theirs' }]);

  // The write now seems to succeed but stores nothing. Reading the list back shows the difference,
  // so the change stays in memory and is merged into each later answer.
  vi.spyOn(asyncStorage, 'setSecureItem').mockResolvedValue();
  here.put({ eventId: 'last' });
  expect(await here.fetchReady()).toEqual([{ eventId: 'theirs' }, { eventId: 'last' }]);
  await here.remove([{ eventId: 'last' }]);
  // The removal of 'last' is remembered in the same way, while 'theirs' still comes from the
  // device.
  expect(await here.fetchLast()).toEqual([{ eventId: 'theirs' }]);
});

it('writes the list once for all that happens within a second', async () => {
  const write = vi.spyOn(asyncStorage, 'setSecureItem');
  // Nobody has signed in, so the sender is inactive, and four events bring no package whose
  // removal would write the list again.
  for (const name of ['up', 'down', 'left', 'right']) notebook.note(name);
  await vi.advanceTimersByTimeAsync(SECOND_MS);
  expect(write).toHaveBeenCalledTimes(1);
  // A new list has no changes in memory, so the four events it finds must come from that single
  // write.
  expect(await new StoredEvents('notebook').fetchReady()).toHaveLength(4);
});
