/*
 * Runs the updater on a fake clock that starts at 19:00 and compares a story of timed lines with
 * the expected one. Requests to the back office and calls of the listeners go into the same list,
 * so their order is checked along with their minutes. Each test picks through setUp what the back
 * office answers, adds its events with watch and then lets the time run.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { BackOfficeAdapter } from '../../backoffice/core/BackOfficeAdapter';
import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { loadAllLaterCode } from '../../core/loadCode';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import type { WatchedEvent } from './liveEventStatusUpdater';
import { LiveEventStatusUpdater } from './liveEventStatusUpdater';

// Loading takes real time, which a fake clock doesn't give.
await loadAllLaterCode();

const at = (time: string) => new Date(`2025-03-01T${time}Z`);
/**
 * The hours and minutes of the fake clock in UTC, such as 19:45. Having two digits each, they can
 * also be compared as text.
 */
const now = () => new Date().toISOString().slice(11, 16);
const event = (id: string, start: string, end: string) => ({ id, start: at(start), end: at(end), isNow: false });

beforeEach(() => void vi.useFakeTimers({ now: at('19:00') }));
afterEach(() => void vi.useRealTimers());

/** `answer` says whether the event is live; without it the operator has switched polling off. */
function setUp(answer?: () => boolean | Promise<boolean>) {
  const story: string[] = [];
  const adapter: Partial<BackOfficeAdapter> = {
    async getLiveEventsStatuses(ids) {
      // Noted before the answer is awaited, so that a request that fails is in the story too.
      story.push(`${now()} ask ${ids}`);
      const isLive = (await answer?.()) ?? false;
      // A live event gets no delay from the back office, which makes the updater use its own
      // minute; one that is not live is asked about again after the minute named here.
      return { events: new Map(ids.map((id) => [id, { isLive }])), nextUpdateDelay: isLive ? 0 : MINUTE_MS };
    },
  };
  vi.spyOn(boProxy, 'bo', 'get').mockReturnValue(adapter as BackOfficeAdapter);
  bindFakeMiddleware({
    configuration: { liveEventLiveTimeWindowPollingEnabled: !!answer, liveEventLiveTimeWindow: 15 * MINUTE_MS },
  });
  // initialize reads the polling flag from the configuration, so the middleware has to be bound by
  // now.
  const updater = new LiveEventStatusUpdater();
  updater.initialize();
  // The returned function leaves with the very callback that was added.
  const watch = (watched: WatchedEvent) => {
    const callback = ({ isLive }: { isLive: boolean }) => story.push(`${now()} ${watched.id} ${isLive ? 'on' : 'off'}`);
    updater.addListener(watched, callback);
    return () => updater.removeListener(watched, callback);
  };
  return { updater, story, watch };
}

const failWith = (type: MWErrorType) => () => Promise.reject(new MWError(type));
const fail = failWith(MWErrorType.NetworkRequestFailed);

// The window of 15 minutes opens at 19:45. The end at 22:00 is a firm one, so it is announced
// without a request, and an event that ended at 19:00 is never queued.
it('asks from the start of the window until the event is live, and switches it off at its end', async () => {
  const { story, watch } = setUp(() => now() === '19:46');
  watch(event('match', '20:00', '22:00'));
  watch(event('over', '17:00', '19:00'));
  await vi.runAllTimersAsync();

  expect(story).toEqual(['19:45 ask match', '19:46 ask match', '19:46 match on', '22:00 match off']);
});

it('goes on asking past an end that is only assumed, until the event is over, also through an outage', async () => {
  // The request at 20:31 fails. The event is known as live, so it stays on and is asked about a
  // minute later.
  const { story, watch } = setUp(() => (now() === '20:31' ? fail() : now() < '20:33'));
  watch({ ...event('match', '18:00', '20:30'), isNow: true, hasFallbackEndDate: true });
  await vi.runAllTimersAsync();

  expect(story).toEqual([
    '20:30 ask match',
    '20:31 ask match',
    '20:32 ask match',
    '20:33 ask match',
    '20:33 match off',
  ]);
});

it('switches an event off soon after a device has woken up past its end', async () => {
  const { story, watch } = setUp();
  watch({ ...event('running', '18:00', '20:30'), isNow: true });
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  // Moves the clock without running timers, as sleep does. A single timeout set at 19:00 for 20:30
  // would still have 89 minutes to go; the expected 23:01 demands that the clock is looked at in
  // between.
  vi.setSystemTime(at('23:00'));
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  expect(story).toEqual(['23:01 running off']);
});

it('goes by the clock for every event, the one that was asked about too, when the call does not exist', async () => {
  // The first request, at 19:45, turns polling off. All three events are then queued anew without
  // the 15 minutes of lead, so the late one comes on at 21:00 and not at 20:45.
  const { updater, story, watch } = setUp(failWith(MWErrorType.HttpNotFound));
  watch(event('late', '21:00', '21:30'));
  watch({ ...event('running', '18:00', '20:30'), isNow: true });
  watch(event('match', '20:00', '22:00'));
  await vi.runAllTimersAsync();

  expect(updater.usesApi).toBe(false);
  expect(story).toEqual([
    '19:45 ask match',
    '20:00 match on',
    '20:30 running off',
    '21:00 late on',
    '21:30 late off',
    '22:00 match off',
  ]);
});

it('announces an event that is already on air when its record turns to the clock', async () => {
  const { updater, story, watch } = setUp(failWith(MWErrorType.HttpNotFound));
  watch({
    ...event('match', '18:30', '22:00'),
    // Turns true the moment polling is given up. The updater has to go by the state it noted when
    // the event was added, or it would take the event for announced and leave out the line that
    // switches it on.
    get isNow() {
      return !updater.usesApi;
    },
  });
  await vi.runAllTimersAsync();

  expect(story).toEqual(['19:00 ask match', '19:00 match on', '22:00 match off']);
});

// The failure at 19:45 comes before the start, so the event waits for 20:00. There the second
// failure lets the schedule decide, and it goes on.
it('answers from the schedule while the back office is away', async () => {
  const { story, watch } = setUp(fail);
  watch(event('match', '20:00', '22:00'));
  await vi.runAllTimersAsync();

  expect(story).toEqual(['19:45 ask match', '20:00 ask match', '20:00 match on', '22:00 match off']);
});

it('polls once for two records of one event, until the last of them leaves', async () => {
  const { story, watch } = setUp(() => false);
  const leaveFirst = watch(event('match', '19:15', '22:00'));
  const leaveSecond = watch(event('match', '19:15', '22:00'));
  leaveFirst();
  // Long enough for the requests at 19:00 and 19:01, but not for a third at 19:02.
  await vi.advanceTimersByTimeAsync(1.5 * MINUTE_MS);
  leaveSecond();

  expect(story).toEqual(['19:00 ask match', '19:01 ask match']);
  // The last one to leave must also stop the timer, not just empty the queue.
  expect(vi.getTimerCount()).toBe(0);
});

it.each(['leaving', 'uninitialize'])('drops an answer that comes after %s', async (way) => {
  const { updater, story, watch } = setUp(() => delay(MINUTE_MS).then(() => false));
  const leave = watch(event('match', '19:15', '22:00'));
  // An event that is already due waits one millisecond, so this sends the request, whose answer
  // takes another minute.
  await vi.advanceTimersByTimeAsync(1);
  if (way === 'leaving') leave();
  else updater.uninitialize();
  // If the late answer were used, it would queue the event again and a second request would show
  // up within the hour.
  await vi.advanceTimersByTimeAsync(HOUR_MS);

  expect(story).toEqual(['19:00 ask match']);
});

it('waits for an event that is thirty days away', async () => {
  const { story, watch } = setUp();
  // Thirty days are 2,592,000,000 ms, more than the 2,147,483,647 a single setTimeout can hold; a
  // longer delay would fire at once.
  const startMs = Date.now() + 30 * DAY_MS;
  watch({ id: 'final', start: new Date(startMs), end: new Date(startMs + HOUR_MS), isNow: false });
  await vi.advanceTimersByTimeAsync(30 * DAY_MS - 1);
  expect(story).toEqual([]);
  await vi.runAllTimersAsync();

  expect(story).toEqual(['19:00 final on', '20:00 final off']);
});
