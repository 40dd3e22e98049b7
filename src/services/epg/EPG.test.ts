/*
 * Drives an `EPG` over a scripted guide of two channels, on a clock that the tests move
 * themselves. Reading the guide also collects programmes for two later requests, one for recorded
 * flags and one for pay-per-view products. These go out in batches after the read has ended, which
 * is why tests advance the time by a second before they look at the calls. `setUp` builds the
 * guide, and `setUpShop` adds products and notes each announcement as a list of ids.
 */
import { describe, expect, test, vi } from 'vitest';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import { MWErrorType } from '../../core/errorTypes';
import { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { ProductObject } from '../../model/media/ProductObject';
import { at, finish, guideEvent, hourlyGuide, setUpGuide } from '../../testing/guideStage';
import { EPG } from './EPG';
import { EPGEvent } from './epgEvents';

const idsOf = (events: readonly EventObject[]) => events.map(({ id }) => id);

/** "c0" sells and records, "c1" does neither. On both, the programmes at 13 and 16 would allow it. */
function setUp() {
  const stage = setUpGuide(2);
  // `Object.assign` changes the channel in place, so `stage.channels`, from which `read` takes its
  // channels, has the flags as well.
  const channel = Object.assign(stage.channels[0] as ChannelObject, { isPPV: true, isNetworkRecordingAllowed: true });
  stage.answer.mockImplementation((request) => {
    const guide = hourlyGuide(request);
    // Matches the ids at 13 and 16 of either channel. The programmes of "c1" carry the flags too,
    // so it is the channel's own lack of them that keeps "c1" out of the batches expected below.
    for (const event of [...guide.values()].flat().filter(({ id }) => /@1[36]/.test(id))) {
      Object.assign(event, { isPPV: true, customProperties: { isNetworkRecordingAllowed: true } });
    }
    return guide;
  });
  const epg = new EPG();
  const read = (from: number, to: number, includeIsRecorded = false) =>
    finish(epg.getEPG({ channels: stage.channels, startTime: at(from), endTime: at(to), includeIsRecorded }));
  return { ...stage, channel, epg, read };
}

describe('the event at a time', () => {
  test('is the following one from the moment the previous one ends', async () => {
    const { channel, epg } = setUp();
    expect((await finish(epg.getEvent(channel, at(15)))).id).toBe('c0@15');
  });

  test('is refused in a gap, and on a virtual channel', async () => {
    const { answer, channel, epg } = setUp();
    // The only programme starts after the time asked for, so nothing airs at 15.
    answer.mockReturnValue(new Map([['c0', [guideEvent('late', at(15, 5), at(18))]]]));
    await expect(finish(epg.getEvent(channel, at(15)))).rejects.toMatchObject({ type: MWErrorType.EPGEventNotFound });
    const virtual = Object.assign(new ChannelObject('shop', '', '', 9), { isVirtual: true });
    await expect(epg.getEvent(virtual, at(15))).rejects.toMatchObject({ type: MWErrorType.InvalidParameter });
  });
});

test.each([
  { after: 'a reset', restart: (epg: EPG) => epg.uninitializeCache() },
  { after: 'a new cache', restart: (epg: EPG) => epg.initializeCache() },
])('after $after the full refresh waits again, and is announced once', async ({ restart }) => {
  const { epg, requests } = setUp();
  const onFilled = vi.fn();
  epg.on(EPGEvent.EPGCacheFullyInitialized, onFilled);
  // Lifts the block before the restart. That the refresh below makes no request shows that the
  // restart has put it back, and only the second call lets the refresh run.
  await epg.unblockIdleActions();
  restart(epg);
  await finish(epg.refreshEPG());
  expect(requests).toEqual([]);

  await finish(epg.unblockIdleActions());
  expect(onFilled).toHaveBeenCalledOnce();
});

test.each([
  { isAsked: true, isPossible: true, batches: [['c0@13', 'c0@16']] },
  { isAsked: false, isPossible: true, batches: [] },
  { isAsked: true, isPossible: false, batches: [] },
])('recorded flags, asked for: $isAsked, possible: $isPossible', async ({ isAsked, isPossible, batches }) => {
  const { configuration, read, updateEventsRecordingsState } = setUp();
  configuration.isNPVRPossible = isPossible;
  // Both reads fall into one batch. The programme at 13 is met twice, yet is asked for once,
  // together with the one at 16.
  await read(12, 14, isAsked);
  await read(12, 17, isAsked);
  await vi.advanceTimersByTimeAsync(1000);
  expect(updateEventsRecordingsState.mock.calls.map(([events]) => idsOf(events))).toEqual(batches);
});

describe('pay-per-view products', () => {
  // One array for all answers, so that `toBe` can tell that the cached event holds this very list
  // and no copy.
  const products: ProductObject[] = [];

  function setUpShop() {
    const stage = setUp();
    stage.getPPVEventsState.mockImplementation(async (events) => events.map(({ id }) => ({ id, products })));
    const announced: string[][] = [];
    stage.epg.on(EPGEvent.PPVEventsStateRefreshed, (events) => announced.push(idsOf(events)));
    const readAndWait = async (from: number, to: number) => {
      await stage.read(from, to);
      await vi.advanceTimersByTimeAsync(1000);
    };
    const getAsked = () => stage.getPPVEventsState.mock.calls.map(([events]) => idsOf(events));
    return { ...stage, announced, getAsked, readAndWait };
  }

  test('the reads of a second make one request, and what is read meanwhile makes the next', async () => {
    const { announced, epg, getAsked, getPPVEventsState, read, readAndWait } = setUpShop();
    const slow = createDelegatedPromise<{ id: string; products: ProductObject[] }[]>();
    // Holds the first request open, so that the read at 16 happens while it is under way. Later
    // calls get the usual answer of `setUpShop`.
    getPPVEventsState.mockReturnValueOnce(slow.promise);
    await read(12, 14);
    await readAndWait(13, 14);
    await read(16, 17);
    // "stranger" wasn't asked for, and must not turn up in what is announced.
    slow.delegate.resolve(['stranger', 'c0@13'].map((id) => ({ id, products })));
    await vi.advanceTimersByTimeAsync(1000);

    expect(getAsked()).toEqual([['c0@13'], ['c0@16']]);
    expect(announced).toEqual([['c0@13'], ['c0@16']]);
    expect(epg.findCachedEvent('c0@13', 'c0')?.products).toBe(products);
  });

  // The two waits lie on either side of the lifetime of remembered products. The last row waits no
  // longer than the first, so its second request is owed to the reset alone.
  test.each([
    { when: 'soon', waitMs: 1000, isReset: false, requestCount: 1 },
    { when: 'after their lifetime', waitMs: 4000, isReset: false, requestCount: 2 },
    { when: 'after a purchase', waitMs: 1000, isReset: true, requestCount: 2 },
  ])('met again $when, they have cost $requestCount requests', async ({ waitMs, isReset, requestCount }) => {
    const { announced, epg, getAsked, readAndWait } = setUpShop();
    await readAndWait(13, 14);
    await vi.advanceTimersByTimeAsync(waitMs);
    if (isReset) epg.work.current?.eventPPVUpdateManager.resetStateForEvent({ id: 'c0@13' });
    await readAndWait(13, 14);

    expect(getAsked()).toHaveLength(requestCount);
    // Holds in each row: products that are still remembered are announced again without a request.
    expect(announced).toEqual([['c0@13'], ['c0@13']]);
  });

  test('a request that fails still announces what was remembered', async () => {
    const { announced, getPPVEventsState, readAndWait } = setUpShop();
    await readAndWait(13, 14);
    getPPVEventsState.mockRejectedValueOnce(new Error('no shop'));
    // The programme at 13 is remembered and the one at 16 has to be asked for. Only the latter is
    // missing from the second announcement.
    await readAndWait(13, 17);
    expect(announced).toEqual([['c0@13'], ['c0@13']]);
  });

  test('a reset of the cache stops the batch, and those after it are announced again', async () => {
    const { announced, epg, read, readAndWait } = setUpShop();
    // Reads without the second of waiting, so the batch is still pending when the cache is reset.
    await read(13, 14);
    epg.uninitializeCache();
    await vi.advanceTimersByTimeAsync(2000);
    expect(announced).toEqual([]);
    // Reads 16 alone, yet 13 is announced with it: the reset has stopped the timing of the batch,
    // but its programme goes out with the next one.
    await readAndWait(16, 17);
    expect(announced).toEqual([['c0@13', 'c0@16']]);
  });
});
