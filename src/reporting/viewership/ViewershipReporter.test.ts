/*
 * Plays films and channels through the real reporter and its manager on fake pages with a fake
 * clock, then checks the reports that are ready. Each page gets its own reporter, while what they
 * store is shared, so a later page can find what an earlier one left. The tests advance the clock
 * by hand between player events; durations follow from that clock and indexes mostly from the
 * positions told. Page setup has to follow the bindings made before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { PlayerReport, ReportedPlaybackState } from '../../backoffice/core/RootReporter';
import { ChannelObject } from '../../model/media/ChannelObject';
import { EventObject } from '../../model/media/EventObject';
import { ContentType, PlaybackStopReason } from '../../model/media/mediaTypes';
import { TitleObject } from '../../model/media/TitleObject';
import { asyncStorage } from '../../platform/asyncStorage';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { WakeupDetector } from '../../platform/WakeupDetector';
import { PlayerEvent } from '../../playback/playerEvents';
import { FakePages } from '../../testing/FakePages';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { RootReportersManager } from '../RootReportersManager';
import { ViewershipReporter } from './ViewershipReporter';

const START_MS = Date.UTC(2030, 0, 1, 20);
const HOUR_MS = 3_600_000;

const film = new TitleObject('film');
const channel = new ChannelObject('one', 'One', 'Channel One', 1);
/**
 * Two programmes back to back on one channel: `early` ends at the very moment `late` starts, an
 * hour after the clock's start.
 */
const [early, late] = ['early', 'late'].map(
  (id, index) =>
    new EventObject(
      id,
      id,
      undefined,
      new Date(START_MS + index * HOUR_MS),
      new Date(START_MS + (index + 1) * HOUR_MS),
      'one',
    ),
);

let pages: FakePages;

beforeEach(() => {
  // The clock starts with the first programme, so minutes into it and minutes since the test began
  // are the same at first.
  vi.useFakeTimers({ now: START_MS });
  pages = new FakePages();
  bindFakePlatform({ loadRuns: pages.loadRuns });
  // With an interval of 10 seconds, a position told less than 10 seconds after the last save is
  // not stored by itself. Some tests rely on storage lagging behind the player.
  bindFakeMiddleware({
    configuration: { reportingEventsUpdateInterval: 10 },
    catalog: { getChannelById: () => channel },
    customer: { currentProfile: null },
    wakeupDetector: new WakeupDetector(),
  });
});

/**
 * Calling this again stands for another page, with a new reporter that knows nothing but what was
 * stored or noted. The page is opened before the reporter is made.
 */
async function openPage(name: string) {
  pages.open(name);
  const reporter = new ViewershipReporter();
  const root = new RootReportersManager([reporter]);
  await root.initialize();
  // Unless told otherwise, the state is that of a film at its beginning. Telling an event doesn't
  // move the clock.
  const tell = (event: PlayerEvent, state: Partial<ReportedPlaybackState> = {}, payload: object = {}) =>
    root.handlePlayerEvent({ name: event, payload } as PlayerReport, {
      ...{ media: film, contentType: ContentType.VOD, contentPosition: 0, isPreview: false, isRewinding: false },
      ...state,
    });
  return { reporter, tell };
}

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

/**
 * Leaves a film playing 5 seconds after it was asked for: 1 second of waiting and 4 of playing.
 * Its age is then 5000 ms, but its index 4000.
 */
async function watchFilm(name: string) {
  const page = await openPage(name);
  page.tell(PlayerEvent.Initialize);
  await pass(1);
  page.tell(PlayerEvent.Ready);
  await pass(4);
  page.tell(PlayerEvent.PositionChanged, { contentPosition: 4 });
  return page;
}

it('reports a film once, from its beginning to where it was left', async () => {
  const { reporter, tell } = await watchFilm('page');
  // An open viewing is already stored here, yet it must not be ready to send.
  expect(await reporter.events.fetchReady()).toEqual([]);
  tell(PlayerEvent.StopRequested, { contentPosition: 5 }, { reason: PlaybackStopReason.UserAction });
  tell(PlayerEvent.Stopped, { contentPosition: 5 });
  // Three events in a row could end the film: the request, the stop and the sign-out. The first
  // closes it and the others find nothing open, hence a single report.
  await reporter.handleBeforeLogoutEvent();

  expect(await reporter.events.fetchReady()).toMatchObject([
    { assetId: 'film', eventType: '001', startIndex: 0, stopIndex: 5000, duration: 5000, startUpTime: 1000 },
  ]);
});

it('begins another report with the next programme, also when the channel was a preview at first', async () => {
  const { reporter, tell } = await openPage('page');
  const at = (minutes: number, isPreview = false) => {
    const contentPosition = START_MS / 1000 + minutes * 60;
    return { media: channel, contentType: ContentType.LIVE, contentPosition, isPreview };
  };
  tell(PlayerEvent.Initialize, at(50, true));
  tell(PlayerEvent.MediaUpdate, at(50, true), { event: early });
  tell(PlayerEvent.Ready, at(50, true));
  await pass(60);
  // Here the preview becomes a real viewing. At 59.95 minutes the index is 3,597,000, which is 3
  // seconds short of the hour.
  tell(PlayerEvent.PlayerViewSwitched, at(59.95));
  await pass(3);
  // The position is exactly at the start of `late`, so it counts as playing on: `early` stops at
  // its own end and `late` starts at 0.
  tell(PlayerEvent.MediaUpdate, at(60), { event: late, changedPosition: at(60).contentPosition });
  tell(PlayerEvent.PositionChanged, at(61));
  await reporter.handleBeforeLogoutEvent();

  expect(await reporter.events.fetchReady()).toMatchObject([
    { epgEventId: 'early', epgStationId: 'one', assetId: '', LCN: 1, startIndex: HOUR_MS - 3000, stopIndex: HOUR_MS },
    { epgEventId: 'late', startIndex: 0 },
  ]);
});

it('names the programme that was seen where one has just ended, since a stream runs behind the clock', async () => {
  const { reporter, tell } = await openPage('page');
  const at = (minutes: number) => {
    const contentPosition = START_MS / 1000 + minutes * 60;
    return { media: channel, contentType: ContentType.LIVE, contentPosition };
  };
  tell(PlayerEvent.Initialize, at(0));
  // By the clock the guide names `late`, but the picture comes at 59.5 minutes, 30 seconds before
  // that programme starts, so the start index is -30,000.
  tell(PlayerEvent.MediaUpdate, at(0), { event: late });
  tell(PlayerEvent.Ready, at(59.5));
  // The correction adds an hour to the index and opens no second viewing, which is why a single
  // report is expected.
  tell(PlayerEvent.MediaUpdate, at(59.5), { event: early, changedPosition: at(59.5).contentPosition });
  await pass(3);
  tell(PlayerEvent.Stopped, at(59.55));
  expect(await reporter.events.fetchReady()).toMatchObject([
    { epgEventId: 'early', startIndex: HOUR_MS - 30_000, stopIndex: HOUR_MS - 27_000 },
  ]);
});

it('does not count as watched what the device has slept through, and goes on with another report', async () => {
  const { reporter, tell } = await watchFilm('page');
  // Jumps the clock without running timers, as a sleeping device would. The next event is then the
  // first to reveal the gap.
  vi.setSystemTime(START_MS + 8 * HOUR_MS);
  tell(PlayerEvent.PositionChanged, { contentPosition: 5 });
  await pass(1);
  tell(PlayerEvent.Stopped, { contentPosition: 6 });
  // The first report ends at the last moment heard before the sleep, 5 seconds in and at index
  // 4000. The second begins at the position told after it, with a duration of its own.
  expect(await reporter.events.fetchReady()).toMatchObject([
    { eventType: '004', duration: 5000, stopIndex: 4000 },
    { eventType: '001', duration: 1000, startIndex: 5000, stopIndex: 6000 },
  ]);
});

it('closes what an ended page has left, as a stop or as a crash, and leaves alone what another one plays', async () => {
  // Each film takes 5 seconds of the clock, so the first page is 15 seconds old when it closes.
  // Its duration is therefore 15,000, though the last position it was told is 4.
  await watchFilm('closed');
  await watchFilm('crashed');
  await watchFilm('playing');
  pages.close('closed');
  // A killed page gets no chance to tell how its film ended, so the next one reports a crash with
  // code 950.
  pages.kill('crashed');
  const { reporter } = await openPage('next');

  const reports = await reporter.events.fetchReady();
  expect(reports).toMatchObject([
    { eventType: '001', errorCode: null, stopIndex: 4000, duration: 15_000 },
    { eventType: '003', errorCode: 950 },
  ]);
  expect(reports.map(({ sessionRunLog }) => sessionRunLog.at(-1)?.stopReason)).toEqual(['001', '003']);
});

it('takes a film that was left just before its page was closed for a stop, with all that the viewer did', async () => {
  const { tell } = await watchFilm('leaving');
  // The next turn at storage never comes, so the pause and the stop can reach the following page
  // only through the note left on closing.
  vi.spyOn(asyncStorage, 'takeTurn').mockReturnValueOnce(new Promise(() => {}));
  tell(PlayerEvent.ParametersChanged, { contentPosition: 4 }, { playRate: 0 });
  await pass(2);
  tell(PlayerEvent.Stopped, { contentPosition: 4 });
  await pass(1);
  pages.close('leaving');
  // The note must not tell what was watched. The asset ID expected below is put back from the
  // viewing stored earlier.
  expect(pages.notes.get('leaving')).not.toContain('film');

  const { reporter } = await openPage('next');
  const [report] = await reporter.events.fetchReady();
  // 5 seconds of watching and 2 of pause make 7000 ms, while the index stays at 4000.
  expect(report).toMatchObject({ eventType: '001', stopIndex: 4000, duration: 7000 });
  expect(report?.sessionRunLog).toMatchObject([
    { assetId: 'film', playbackMode: 'play', stopReason: 'pause' },
    { assetId: 'film', playbackMode: 'pause', stopReason: '001' },
  ]);
});

it('sends nothing again that had arrived when the page was closed', async () => {
  const { reporter, tell } = await watchFilm('sending');
  tell(PlayerEvent.Stopped, { contentPosition: 5 });
  await reporter.handleBeforeLogoutEvent();
  const sent = await reporter.events.fetchReady();
  expect(sent).toHaveLength(1);
  // Not awaited: the page closes while the removal may still be under way, and the next page must
  // not find the report again.
  void reporter.events.remove(sent);
  pages.close('sending');

  const next = await openPage('next');
  expect(await next.reporter.events.fetchReady()).toEqual([]);
});

it('reports what another page plays when the viewer signs out, at the second of the sign-out', async () => {
  await watchFilm('playing');
  const { reporter } = await openPage('leaving');
  // The film was last stored at 1 second with index 0. Ended at 8 seconds it gains the 7 seconds
  // between, although its own page told no position beyond 4.
  await pass(3);
  await reporter.handleBeforeLogoutEvent();
  const [report] = await reporter.events.fetchLast();
  expect(report).toMatchObject({ eventType: '001', duration: 8000, stopIndex: 7000 });
  expect(report?.sessionRunLog.at(-1)).toMatchObject({ stopReason: '001', stopIndex: 7000 });
});
