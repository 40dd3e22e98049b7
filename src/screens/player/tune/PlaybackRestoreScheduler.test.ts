import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { MWError } from '../../../core/errors';
import { MWErrorReasonType, MWErrorType } from '../../../core/errorTypes';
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

it('spreads the attempts of all whom one failure has stopped', () => {
  const waitedMs = [0, 1].map((random) => {
    vi.spyOn(Math, 'random').mockReturnValueOnce(random);
    const startMs = Date.now();
    new PlaybackRestoreScheduler(() => {}).onPlayerError(failure);
    vi.runAllTimers();
    return Date.now() - startMs;
  });
  expect(waitedMs).toEqual([22_500, 30_000]);
});

const deniedFor = (reasonType: MWErrorReasonType) =>
  new MWError(MWErrorType.PlaybackEntitlementIssue, '', undefined, { reasonType });

it.each([
  ['an error of the stream', failure, Waiting],
  ['a lost network, which tells by itself when it is back', new MWError(MWErrorType.NetworkNoConnection), Idle],
  ['a missing right', new MWError(MWErrorType.PlaybackEntitlementIssue), Idle],
  ['a wrong network', deniedFor(MWErrorReasonType.PellagonCPLNewNetworkRestriction), Idle],
  ['too many devices that watch', deniedFor(MWErrorReasonType.PellagonCPLLimitReached), Waiting],
])('after %s', (_, error, state) => {
  const scheduler = new PlaybackRestoreScheduler(() => {});
  scheduler.onPlayerError(error);
  expect(scheduler.getState()).toBe(state);
});

it('waits no longer for a viewer who has gone on', () => {
  const restore = vi.fn();
  const scheduler = new PlaybackRestoreScheduler(restore);
  scheduler.onPlayerError(failure);
  scheduler.reset();
  vi.advanceTimersByTime(60_000);
  expect(restore).not.toHaveBeenCalled();
});
