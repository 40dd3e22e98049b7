/*
 * Exercises ReportersBuilder together with the real door and a real StandaloneReportersManager as
 * root; only the reporters at the end of the chain are simple doubles. A test builds with its own
 * loader, signs in, sends through `builder.reporter` and then compares what the doubles wrote
 * down. What the fake middleware is configured to report decides whether a sign-in loads reporters
 * at all, so tests that need the other case call setReporting before they sign in.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import type { PlayerReport, ReportedPlaybackState, UIReport } from '../backoffice/core/RootReporter';
import { ReporterEvent, UIEvent } from '../backoffice/core/RootReporter';
import { createDelegatedPromise } from '../core/delegatedPromise';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { ContentType } from '../model/media/mediaTypes';
import type { AdSession } from '../playback/ads/AdSession';
import { PlayerEvent } from '../playback/playerEvents';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { AbstractReporter } from './AbstractReporter';
import { ReportersBuilder } from './ReportersBuilder';
import { reportNowMs } from './reportClock';
import { StandaloneReportersManager } from './StandaloneReportersManager';

/**
 * Writes down the names in the order in which they arrive, so an expectation on `entries` checks
 * order and duplicates as well as content.
 */
class Diary extends AbstractReporter {
  readonly entries: unknown[] = [];

  override handleUIEvent({ name }: UIReport) {
    this.entries.push(name);
  }

  override handlePlayerEvent({ name }: PlayerReport) {
    this.entries.push(name);
  }

  override async handleLoginEvent() {
    this.entries.push('login');
  }

  override async handleLogoutEvent() {
    this.entries.push('logout');
  }
}

/**
 * Fails in both ways a reporter can: it throws during the call for interface events, and answers
 * feedback with a rejected promise.
 */
class Broken extends AbstractReporter {
  override handleUIEvent(): never {
    throw new Error('broken');
  }

  override handleFeedback = () => Promise.reject(new MWError(MWErrorType.HttpTimeout));
}

const setReporting = (isWanted: boolean) =>
  bindFakeMiddleware({
    configuration: {
      reportingEnabled: isWanted,
      reportingURL: isWanted ? 'https://reports.test' : '',
      reportingURLForGuestBrowsing: isWanted ? 'https://reports.test/guests' : '',
      youbora: { EnabledYoubora: false } as never,
    },
    customer: { isAnonymous: false },
  });

beforeEach(() => void setReporting(true));

const createRoot = (...reporters: AbstractReporter[]) => new StandaloneReportersManager('root', reporters);
/**
 * The outer function is the loader, called once for a build. The inner one receives the kind of
 * account and makes the reporters, so a test can give guests others than customers.
 */
const createBuilder = (create: (isGuest: boolean) => AbstractReporter[]) =>
  new ReportersBuilder(async () => (isGuest) => createRoot(...create(isGuest)));

/**
 * The order matters: initialize closes the door and discards an earlier build, and only the login
 * event then asks for reporters. When this resolves, they are open and have heard of the login.
 */
async function signIn(builder: ReportersBuilder, isGuest = false) {
  await builder.initialize(isGuest);
  await builder.reporter.handleLoginEvent();
}

// The two events are held at 1000 and 3000, while there are no reporters. Delivered at 10,000,
// they are 9000 and 7000 late, and the report clock must take that off again. The last one goes
// straight through and shows the present time.
it('tells reporters that come late when it happened', async () => {
  vi.useFakeTimers({ now: 0 });
  onTestFinished(() => void vi.useRealTimers());
  const times: number[] = [];
  const clerk = Object.assign(new Diary('clerk'), { handleUIEvent: () => times.push(reportNowMs()) });
  const builder = createBuilder(() => [clerk]);
  for (const waitMs of [1000, 2000]) {
    vi.setSystemTime(Date.now() + waitMs);
    builder.reporter.notifyUIEvent(UIEvent.AppActive);
  }
  vi.setSystemTime(10_000);
  await signIn(builder);
  builder.reporter.notifyUIEvent(UIEvent.AppInactive);
  expect(times).toEqual([1000, 3000, 10_000]);
});

// A logout and what precedes it go only to a present root, so here they vanish, while the
// interface event is held. It comes before 'login' because the door hands over what it holds
// before it opens, and the login is passed on after that.
it('hands the first reporters what happened before them, but not the end of a session that was not theirs', async () => {
  const diary = new Diary('diary');
  const builder = createBuilder(() => [diary]);
  builder.reporter.notifyUIEvent(UIEvent.AppActive);
  await builder.reporter.handleLogoutEvent();
  await builder.reporter.handleBeforeLogoutEvent();
  await signIn(builder);
  builder.reporter.notifyUIEvent(UIEvent.Navigate, 'home');

  expect(diary.entries).toEqual(['appActive', 'login', 'navigate']);
});

it('tells nobody of the sound of an alert, so that what it interrupts goes on', async () => {
  const diary = new Diary('diary');
  const builder = createBuilder(() => [diary]);
  await signIn(builder);
  // Both rounds send the same event and differ only in the content type, so the single 'stopped'
  // must come from the second.
  for (const contentType of [ContentType.AUDIO, ContentType.VOD]) {
    const state = { contentType } as ReportedPlaybackState;
    builder.reporter.notifyPlayerEvent(() => state, PlayerEvent.Stopped, { url: contentType });
  }
  expect(diary.entries).toEqual(['login', 'stopped']);
});

// With reporting off, the sign-in opens the door with nobody behind it: nothing is held and there
// is no root, so the state is not even computed. The second sign-in closes the door and builds
// anew under the changed configuration.
it('asks for the state of a player only if somebody reports it', async () => {
  const diary = new Diary('diary');
  const builder = createBuilder(() => [diary]);
  const getState = vi.fn(() => ({}) as ReportedPlaybackState);
  const stop = () => builder.reporter.notifyPlayerEvent(getState, PlayerEvent.RewindStopped);
  setReporting(false);
  await signIn(builder);
  stop();
  expect(getState).not.toHaveBeenCalled();

  setReporting(true);
  await signIn(builder);
  stop();
  expect(diary.entries).toContain('RewindStopped');
});

it('keeps a broken reporter from the caller and from the others, except when the viewer waits for it', async () => {
  const diary = new Diary('diary');
  // The broken one stands first, so the diary hears of the navigation only if the failure before
  // it is caught.
  const builder = createBuilder(() => [new Broken('broken'), diary]);
  await signIn(builder);
  builder.reporter.notifyUIEvent(UIEvent.Navigate, 'home');

  expect(diary.entries).toContain('navigate');
  await expect(builder.reporter.handleFeedback('key', '')).rejects.toMatchObject({ type: MWErrorType.HttpTimeout });
});

// An opinion makes the builder load reporters even where the visit is not reported, so there is a
// root here. The refusal comes from the check whether feedback is taken, not from an absent
// reporter.
it('does not call feedback sent that no reporter took', async () => {
  const builder = createBuilder(() => [new Diary('diary')]);
  setReporting(false);
  await signIn(builder);

  await expect(builder.reporter.handleFeedback('key', '')).rejects.toMatchObject({ type: MWErrorType.NotSupported });
});

it('passes on the refusals of the present reporters only, however long the earlier ones take to end', async () => {
  const slowEnd = createDelegatedPromise();
  const earlier = Object.assign(new Diary('earlier'), { uninitialize: () => slowEnd.promise });
  const present = new Diary('present');
  const builder = createBuilder((isGuest) => [isGuest ? earlier : present]);
  const refusals: string[] = [];
  builder.reporter.on(ReporterEvent.Unauthorized, ({ message }) => refusals.push(message));
  await signIn(builder, true);
  // Not awaited yet: the earlier reporters are still ending while the next ones open. The late end
  // must leave the new root and its subscription alone.
  const teardown = builder.uninitialize();
  await signIn(builder);
  slowEnd.delegate.resolve();
  await teardown;

  // Both still notify their own managers, but the door gave up its subscription to the earlier one
  // when it closed.
  for (const reporter of [earlier, present]) {
    reporter.notify(ReporterEvent.Unauthorized, new MWError(MWErrorType.SSOUnauthorized, reporter.reporterId));
  }
  expect(refusals).toEqual(['present']);
});

// The first sign-in opens the door without reporters, which discards the held event. That is why
// the second one delivers no 'appActive'.
it('loads no reporters where nothing is reported, and drops what was held for them', async () => {
  setReporting(false);
  const diary = new Diary('diary');
  const load = vi.fn(async () => () => createRoot(diary));
  const builder = new ReportersBuilder(load);
  builder.reporter.notifyUIEvent(UIEvent.AppActive);
  await signIn(builder);
  expect(load).not.toHaveBeenCalled();

  setReporting(true);
  await signIn(builder);
  expect(diary.entries).toEqual(['login']);
});

it('forgets reporters that arrive when their viewer has left', async () => {
  const loading = createDelegatedPromise<() => AbstractReporter>();
  const load = vi.fn(() => loading.promise);
  const late = new Diary('late');
  const builder = new ReportersBuilder(load);
  const signedIn = signIn(builder);
  // The viewer may leave only once loading has begun. Were uninitialize called sooner, the login
  // would follow it and start a valid build of its own.
  await vi.waitFor(() => expect(load).toHaveBeenCalled());
  await builder.uninitialize();
  // The build number has changed meanwhile, so the builder drops what was loaded before it creates
  // a root.
  loading.delegate.resolve(() => createRoot(late));
  await signedIn;
  builder.reporter.notifyUIEvent(UIEvent.Navigate, 'home');

  expect(late.entries).toEqual([]);
});

it('tells the next reporters nothing of a viewer who has left before their own came', async () => {
  const loading = createDelegatedPromise<() => AbstractReporter>();
  const diary = new Diary('diary');
  const builder = new ReportersBuilder(() => loading.promise);
  const earlier = signIn(builder);
  // One turn of the microtask queue lets the first sign-in reach its login event. From then on the
  // door has a viewer, and what it holds is dropped at the next initialize; without a viewer it
  // would be kept.
  await Promise.resolve();
  builder.reporter.notifyUIEvent(UIEvent.ExternalAppOpenTry, 'https://bank.example');
  const present = signIn(builder);
  loading.delegate.resolve(() => createRoot(diary));
  await Promise.all([earlier, present]);

  expect(diary.entries).toEqual(['login']);
});

// The navigation is lost in each round, since the door stands open with nobody behind it until a
// tracked advertisement makes it hold events again. In the failing round those held are dropped
// with the error, so only the last round reaches the diary, without a login.
it('where only advertisements are tracked, loads the reporters for the first of these, and again if that fails', async () => {
  setReporting(false);
  const diary = new Diary('diary');
  const load = vi.fn(async () => () => createRoot(diary)).mockRejectedValueOnce(new Error('offline'));
  const builder = new ReportersBuilder(load);
  await signIn(builder);
  const getState = () => ({}) as ReportedPlaybackState;
  const play = async (isTracked: boolean) => {
    const session = { isReportingRequired: () => isTracked } as AdSession;
    builder.reporter.notifyUIEvent(UIEvent.Navigate, 'film');
    builder.reporter.notifyPlayerEvent(getState, PlayerEvent.AdSessionInitialized, session);
    builder.reporter.notifyPlayerEvent(getState, PlayerEvent.RewindStopped);
    // A timer runs after the pending promise callbacks, so loading has either opened the door or
    // failed by then.
    await new Promise((resolve) => setTimeout(resolve));
  };
  await play(false);
  expect(load).not.toHaveBeenCalled();
  await play(true);
  expect(diary.entries).toEqual([]);
  await play(true);
  expect(diary.entries).toEqual(['AdSessionInitialized', 'RewindStopped']);
});
