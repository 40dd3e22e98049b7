import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { EventObject } from '../../model/media/EventObject';
import { GUIDE_DELAY_MS, setUpPlayback } from '../../testing/playbackStage';
import { epochSeconds, epochToDate } from '../positions';
import { FastChannelEventUpdater } from './FastChannelEventUpdater';
import type { NewEventListener } from './LiveEventUpdater';
import { LiveEventUpdater } from './LiveEventUpdater';
import { LiveEventUpdaterWithTimer } from './LiveEventUpdaterWithTimer';

const EIGHT_PM_S = Date.parse('2027-01-15T20:00:00Z') / 1000;
const at = (offsetS: number) => epochSeconds(EIGHT_PM_S + offsetS);
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

const programme = (id: string, fromS: number, toS: number) =>
  new EventObject(id, '', undefined, epochToDate(at(fromS)), epochToDate(at(toS)));

const FIRST = programme('first', -600, 0);
const SECOND = programme('second', 0, 600);
const GAP = at(900);

function setUp() {
  const [channel] = setUpPlayback({ guide: [FIRST, SECOND] }).channels;
  const onNewEvent = vi.fn<NewEventListener>();
  return {
    channel,
    onNewEvent,
    getEvent: vi.spyOn(mw.catalog, 'getEvent'),
    announced: () => onNewEvent.mock.calls.map(([update]) => update?.event.id),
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
    const { channel, onNewEvent, getEvent } = setUp();
    const updater = new LiveEventUpdater(channel, onNewEvent);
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
    expect([updater.getCurrentEvent(), updater.canUpdate()]).toEqual([FIRST, true]);
    await lookUp(updater, GAP);
    await pass(5000);
    expect(updater.canUpdate()).toBe(true);
  });

  it('serves callers that wait in turn, and drops positions meanwhile', async () => {
    const { channel, onNewEvent, announced } = setUp();
    const updater = new LiveEventUpdater(channel, onNewEvent);
    const seen: unknown[] = [];
    for (const offsetS of [-1, 1, -2]) void updater.waitForUpdate(at(offsetS)).then(() => seen.push(offsetS));
    updater.triggerUpdate(GAP);
    await pass(2 * GUIDE_DELAY_MS);
    expect(seen).toEqual([-1, 1]);
    await pass(2 * GUIDE_DELAY_MS);
    expect(announced()).toEqual(['first', 'second', 'first']);
    expect(updater.getUpdateInProgress()).toBeUndefined();
  });

  it('asks only outside the programme, and announces the same one only when forced', async () => {
    const { channel, onNewEvent, getEvent, announced } = setUp();
    const updater = new LiveEventUpdater(channel, onNewEvent, FIRST);
    expect([-601, -600, 0, 1].map((offsetS) => updater.isUpdateNeeded(at(offsetS)))).toEqual([
      true,
      false,
      false,
      true,
    ]);
    await lookUp(updater, at(0));
    expect(getEvent).not.toHaveBeenCalled();
    getEvent.mockResolvedValueOnce(programme('first', -600, 60));
    await lookUp(updater, at(1));
    expect(announced()).toEqual([]);
    await lookUp(updater, at(-1), { force: true });
    expect(announced()).toEqual(['first']);
  });
});

describe('tracking by the clock', () => {
  it('looks again a second after the end of each programme, until it is released', async () => {
    const { channel, onNewEvent, getEvent } = setUp();
    const updater = new LiveEventUpdaterWithTimer(channel, onNewEvent, FIRST);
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
    const { channel, onNewEvent, getEvent } = setUp();
    getEvent.mockRejectedValue(new MWError(failure));
    const startMs = Date.now();
    new Kind(channel, onNewEvent).startTrackEventChange();
    await pass(150_000);
    expect(getEvent.mock.calls.map(([, date]) => (date.getTime() - startMs) / 1000)).toEqual(expectedS);
  });

  it('stays stopped when the owner stops it on hearing the news', async () => {
    const { channel, onNewEvent, announced } = setUp();
    const updater = new FastChannelEventUpdater(channel, onNewEvent);
    onNewEvent.mockImplementation(() => updater.stopTrackEventChange());
    updater.startTrackEventChange();
    await pass(61_000);
    expect([announced(), vi.getTimerCount()]).toEqual([['first'], 0]);
  });
});

it('passes nothing on after its release', async () => {
  const { channel, onNewEvent, announced } = setUp();
  const updater = new LiveEventUpdater(channel, onNewEvent);
  await lookUp(updater, at(1));
  updater.triggerUpdate(at(-1));
  updater.release();
  await pass(GUIDE_DELAY_MS);
  expect(announced()).toEqual(['second']);
});
