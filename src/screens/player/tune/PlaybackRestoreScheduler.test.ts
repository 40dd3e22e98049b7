import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { PlaybackRestoreScheduler, PlaybackRestoreState } from './PlaybackRestoreScheduler';

const { Idle, Waiting, Restoring, Finished } = PlaybackRestoreState;
const failure = new MWError(MWErrorType.PlaybackSourceError);

beforeEach(() => {
  vi.useFakeTimers();
  const configuration = new Configuration();
  Object.defineProperty(configuration, 'playbackRetryLimit', { value: 2 });
  bindFakeMiddleware({ configuration });
});
afterEach(() => void vi.useRealTimers());

it('gives up after as many attempts as are allowed, and counts each failure once', () => {
  const restore = vi.fn();
  const scheduler = new PlaybackRestoreScheduler(restore);
  const seen: PlaybackRestoreState[] = [];
  scheduler.on('stateChange', (state) => seen.push(state));
  for (let attempt = 0; attempt < 3; attempt++) {
    scheduler.onPlayerError(failure);
    scheduler.onPlayerError(failure);
    vi.advanceTimersByTime(30_000);
  }
  scheduler.reset();
  expect([seen, restore.mock.calls.length]).toEqual([[Waiting, Restoring, Waiting, Restoring, Finished, Idle], 2]);
});

it('waits for nothing that time can’t mend, nor for a viewer who has gone on', () => {
  const restore = vi.fn();
  const scheduler = new PlaybackRestoreScheduler(restore);
  scheduler.onPlayerError(new MWError(MWErrorType.NetworkNoConnection));
  expect(scheduler.getState()).toBe(Idle);
  scheduler.onPlayerError(failure);
  scheduler.reset();
  vi.advanceTimersByTime(60_000);
  expect(restore).not.toHaveBeenCalled();
});
