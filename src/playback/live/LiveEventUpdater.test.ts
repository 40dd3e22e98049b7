import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { EventObject } from '../../model/media/EventObject';
import { GUIDE_DELAY_MS, setUpPlayback } from '../../testing/playbackStage';
import type { BlockStatus } from '../playerEvents';
import { epochSeconds, epochToDate } from '../positions';
import { FastChannelEventUpdater } from './FastChannelEventUpdater';
import type { NewEventListener } from './LiveEventUpdater';
import { LiveEventUpdater } from './LiveEventUpdater';
import { LiveEventUpdaterHandler } from './LiveEventUpdaterHandler';
import { LiveEventUpdaterWithTimer } from './LiveEventUpdaterWithTimer';

const EIGHT_PM_S = Date.parse('2027-01-15T20:00:00Z') / 1000;
const at = (offsetS: number) => epochSeconds(EIGHT_PM_S + offsetS);
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

function programme(value: string, fromS: number, toS: number): EventObject {
  const event = new EventObject(value, '', undefined, epochToDate(at(fromS)), epochToDate(at(toS)));
  event.pcRatings = [{ authority: 'Board', value, minimumAge: -1, advisories: [] }];
  return event;
}

const ALLOWED = programme('G', -600, 0);
const FORBIDDEN = programme('R', 0, 600);
const GAP = at(900);

function setUp(guide = [ALLOWED, FORBIDDEN], isPCEnabled = true) {
  const [channel] = setUpPlayback({ profile: { isPCEnabled, pcRatings: { Board: 'PG' } }, guide }).channels;
  const changePCStatus = vi.fn(async (_: BlockStatus) => {});
  const onNewEPGEvent = vi.fn<NewEventListener>();
  const blocks = () => changePCStatus.mock.calls.map(([{ blocked }]) => blocked);
  return {
    options: { channel, pcManager: { changePCStatus, isPCBlocked: () => blocks().at(-1) ?? false }, onNewEPGEvent },
    getEvent: vi.spyOn(mw.catalog, 'getEvent'),
    announced: () => onNewEPGEvent.mock.calls.map(([update]) => update?.event.id),
    blocks,
  };
}

async function lookUp(updater: LiveEventUpdater, ...request: Parameters<LiveEventUpdater['waitForUpdate']>) {
  await Promise.all([updater.waitForUpdate(...request), pass(GUIDE_DELAY_MS)]);
}

beforeEach(() => void vi.useFakeTimers({ now: epochToDate(at(-100)) }));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('lookups', () => {
  it('holds positions back for longer after each failure, but never a caller that waits', async () => {
    const { options, getEvent } = setUp();
    const updater = new LiveEventUpdater(options);
    for (const delayS of [5, 65, 245, 545, 965, 1505, 2165, 2945, 3600, 3600]) {
      getEvent.mockClear();
      updater.triggerUpdate(GAP);
      await pass(GUIDE_DELAY_MS + delayS * 1000 - 1);
      updater.triggerUpdate(GAP);
      expect(getEvent).toHaveBeenCalledOnce();
      await pass(1);
    }
    await lookUp(updater, GAP);
    expect(updater.canUpdate()).toBe(false);
    await lookUp(updater, at(-1));
    expect([updater.getCurrentEvent(), updater.canUpdate()]).toEqual([ALLOWED, true]);
    await lookUp(updater, GAP);
    await pass(5000);
    expect(updater.canUpdate()).toBe(true);
  });

  it('serves callers that wait in turn, and drops positions meanwhile', async () => {
    const { options, announced } = setUp();
    const updater = new LiveEventUpdater(options);
    const seen: unknown[] = [];
    for (const offsetS of [-1, 1, -2]) void updater.waitForUpdate(at(offsetS)).then(() => seen.push(offsetS));
    updater.triggerUpdate(GAP);
    await pass(2 * GUIDE_DELAY_MS);
    expect(seen).toEqual([-1, 1]);
    await pass(2 * GUIDE_DELAY_MS);
    expect(announced()).toEqual(['G', 'R', 'G']);
    expect(updater.getUpdateInProgress()).toBeUndefined();
  });

  it('asks only outside the programme, and announces the same one only when forced', async () => {
    const { options, getEvent, announced } = setUp();
    const updater = new LiveEventUpdater({ ...options, event: ALLOWED });
    expect([-601, -600, 0, 1].map((offsetS) => updater.isUpdateNeeded(at(offsetS)))).toEqual([
      true,
      false,
      false,
      true,
    ]);
    await lookUp(updater, at(0));
    expect(getEvent).not.toHaveBeenCalled();
    getEvent.mockResolvedValueOnce(programme('G', -600, 60));
    await lookUp(updater, at(1));
    expect(announced()).toEqual([]);
    await lookUp(updater, at(-1), { force: true });
    expect(announced()).toEqual(['G']);
  });

  it('fails without a channel', async () => {
    const { options, getEvent, announced } = setUp();
    const updater = new LiveEventUpdater({ ...options, channel: undefined });
    await lookUp(updater, at(1));
    expect([announced(), updater.canUpdate(), getEvent.mock.calls]).toEqual([[undefined], false, []]);
  });
});

describe('parental control', () => {
  it('follows the programme', async () => {
    const { options, blocks } = setUp();
    const updater = new LiveEventUpdater(options);
    for (const offsetS of [1, 2, -1]) await lookUp(updater, at(offsetS), { force: true });
    expect(blocks()).toEqual([true, true, false]);
  });

  it.each([true, false])('blocks an unknown programme exactly when it is on (%s)', async (isOn) => {
    const { options, blocks } = setUp([], isOn);
    await lookUp(new LiveEventUpdater(options), GAP);
    expect(blocks()).toEqual([isOn]);
  });

  it('logs a block that the player refuses', async () => {
    const { options } = setUp();
    const logError = vi.spyOn(Log, 'error');
    options.pcManager.changePCStatus.mockRejectedValue('refused');
    await lookUp(new LiveEventUpdater(options), at(1));
    expect(logError).toHaveBeenCalledWith('LiveEventUpdater', 'updatePCBlocked: blocking failed', 'refused');
  });
});

describe('tracking by the clock', () => {
  it('looks again a second after the end of each programme, until it is released', async () => {
    const { options, getEvent } = setUp();
    const updater = new LiveEventUpdaterWithTimer({ ...options, event: ALLOWED });
    updater.startTrackEventChange();
    await pass(702_000);
    expect(getEvent.mock.calls.map(([, date]) => date.toISOString().slice(11, 19))).toEqual(['20:00:01', '20:10:01']);
    updater.release();
    expect(vi.getTimerCount()).toBe(0);
  });

  it.each([
    ['backs off in a gap', LiveEventUpdaterWithTimer, MWErrorType.EPGEventNotFound, [30, 35, 100]],
    ['polls a gap of a fast channel', FastChannelEventUpdater, MWErrorType.EPGEventNotFound, [60, 120]],
    ['backs off when a fast channel fails', FastChannelEventUpdater, MWErrorType.InvalidParameter, [60, 65, 130]],
  ])('%s', async (_, Kind, failure, expectedS) => {
    const { options, getEvent } = setUp();
    getEvent.mockRejectedValue(new MWError(failure));
    const startMs = Date.now();
    new Kind(options).startTrackEventChange();
    await pass(150_000);
    expect(getEvent.mock.calls.map(([, date]) => (date.getTime() - startMs) / 1000)).toEqual(expectedS);
  });

  it('stays stopped when the owner stops it on hearing the news', async () => {
    const { options, announced } = setUp();
    const updater = new FastChannelEventUpdater(options);
    options.onNewEPGEvent.mockImplementation(() => updater.stopTrackEventChange());
    updater.startTrackEventChange();
    await pass(61_000);
    expect([announced(), vi.getTimerCount()]).toEqual([['G'], 0]);
  });
});

it.each(['stop', 'onStopped', 'initialize'] as const)('a handler passes nothing on after %s', async (ending) => {
  const { options, blocks } = setUp();
  const { channel, pcManager, onNewEPGEvent } = options;
  const onChanged = vi.fn();
  const handler = new LiveEventUpdaterHandler(LiveEventUpdater, pcManager, onNewEPGEvent, onChanged);
  handler.initialize(channel);
  const first = handler.eventUpdater;
  handler.onRewindingPositionChanged({ position: at(1) });
  await pass(GUIDE_DELAY_MS);
  handler.onRewindingPositionChanged({ position: at(-1) });
  handler[ending](channel);
  await pass(GUIDE_DELAY_MS);
  expect(onNewEPGEvent.mock.calls).toEqual([
    [{ event: FORBIDDEN, changedPosition: at(1), updatedOnPositionChangeRequest: true }],
  ]);
  expect(blocks()).toEqual([true]);
  expect(handler.eventUpdater).not.toBe(first);
  expect(onChanged).toHaveBeenLastCalledWith(handler.eventUpdater);
});
