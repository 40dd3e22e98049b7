import { beforeEach, expect, it, vi } from 'vitest';
import type { PlayerReport, ReportedPlaybackState, UIReport } from '../backoffice/core/RootReporter';
import { ReporterEvent, UIEvent } from '../backoffice/core/RootReporter';
import { createDelegatedPromise } from '../core/cancellation';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { PlayerEvent } from '../playback/playerEvents';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import type { ReporterConfig } from './AbstractReporter';
import { AbstractReporter } from './AbstractReporter';
import { ReportersBuilder } from './ReportersBuilder';

class Diary extends AbstractReporter {
  readonly entries: unknown[] = [];

  override async initialize(config: ReporterConfig) {
    this.entries.push(config.packagesSendingPeriodInSeconds);
  }

  override handleUIEvent({ name }: UIReport) {
    this.entries.push(name);
  }

  override handlePlayerEvent({ name }: PlayerReport) {
    this.entries.push(name);
  }

  override async handleLogoutEvent() {
    this.entries.push('logout');
  }
}

class Broken extends AbstractReporter {
  override handleUIEvent(): never {
    throw new Error('broken');
  }

  override handleFeedback = () => Promise.reject(new MWError(MWErrorType.HttpTimeout));
}

beforeEach(() => bindFakeMiddleware({ configuration: { reportingPeriod: 10, reportingEventsLimit: 200 } }));

it('hands the first reporters what happened before them, but not the end of a session that was not theirs', async () => {
  const diary = new Diary('diary');
  const builder = new ReportersBuilder([() => diary]);
  builder.reporter.notifyUIEvent(UIEvent.AppActive);
  await builder.reporter.handleLogoutEvent();
  await builder.reporter.handleBeforeLogoutEvent();
  await builder.initialize(false);
  builder.reporter.notifyUIEvent(UIEvent.Navigate, 'home');

  expect(diary.entries).toEqual([600, 'appActive', 'navigate']);
});

it('asks for the state of a player only if somebody reports it', async () => {
  const diary = new Diary('diary');
  const builder = new ReportersBuilder([(isGuest) => (isGuest ? undefined : diary)]);
  const getState = vi.fn(() => ({}) as ReportedPlaybackState);
  const stop = () => builder.reporter.notifyPlayerEvent(getState, PlayerEvent.RewindStopped);
  await builder.initialize(true);
  stop();
  expect(getState).not.toHaveBeenCalled();

  await builder.initialize(false);
  stop();
  expect(diary.entries).toContain('RewindStopped');
});

it('keeps a broken reporter from the caller and from the others, except when the viewer waits for it', async () => {
  const diary = new Diary('diary');
  const builder = new ReportersBuilder([() => new Broken('broken'), () => diary]);
  await builder.initialize(false);
  builder.reporter.notifyUIEvent(UIEvent.Navigate, 'home');

  expect(diary.entries).toContain('navigate');
  await expect(builder.reporter.handleFeedback('key', '')).rejects.toMatchObject({ type: MWErrorType.HttpTimeout });
});

it('does not call feedback sent that no reporter took', async () => {
  const builder = new ReportersBuilder([(isGuest) => (isGuest ? undefined : new Diary('diary'))]);
  await builder.initialize(true);

  await expect(builder.reporter.handleFeedback('key', '')).rejects.toMatchObject({ type: MWErrorType.NotSupported });
});

it('passes on the refusals of the present reporters only, however long the earlier ones take to end', async () => {
  const slowEnd = createDelegatedPromise();
  const earlier = Object.assign(new Diary('earlier'), { uninitialize: () => slowEnd.promise });
  const present = new Diary('present');
  const builder = new ReportersBuilder([(isGuest) => (isGuest ? earlier : present)]);
  const refusals: string[] = [];
  builder.reporter.on(ReporterEvent.Unauthorized, ({ message }) => refusals.push(message));
  await builder.initialize(true);
  const teardown = builder.uninitialize();
  await builder.initialize(false);
  slowEnd.delegate.resolve();
  await teardown;

  for (const reporter of [earlier, present]) {
    reporter.notify(ReporterEvent.Unauthorized, new MWError(MWErrorType.SSOUnauthorized, reporter.reporterId));
  }
  expect(refusals).toEqual(['present']);
});
