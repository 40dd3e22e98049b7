/*
 * Runs the cache against a staged guide under fake time and judges it by the answers that lookups
 * get, the requests that go out and the events that are announced. Each test builds its own cache
 * through `setUp`, then steers the clock, the staged answers, the configuration, the keys or the
 * awaited picture. A request is noted as `c0+6 12-18`: six channels from c0 on, for the hours 12
 * to 18. An answer takes `ANSWER_MS` of fake time, so a lookup that needs one settles only when
 * the clock is moved, by `finish` or by hand.
 */
import { describe, expect, test, vi } from 'vitest';
import { BadStatusError } from '../../backoffice/core/http/errorFromStatus';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { ANSWER_MS, at, finish, guideEvent, hourlyGuide, setUpGuide } from '../../testing/guideStage';
import { EPGCache } from './EPGCache';
import { EPGCacheEvent } from './epgEvents';
import type { EPGAnswer, EPGRequest } from './epgRequest';

/**
 * Undefined for a channel that the answer leaves out, which keeps it apart from the empty list of
 * one that is off the air.
 */
const idsOf = (guide: EPGAnswer, channelId = 'c0') => guide.get(channelId)?.map(({ id }) => id);
/**
 * An error without a status. A refresh goes on to its next chunk after it, whereas the 503 and the
 * 429 further down interrupt the whole run.
 */
const fail = () => {
  throw new Error('no guide');
};

function setUp(channelCount = 1) {
  const stage = setUpGuide(channelCount);
  const cache = new EPGCache();
  const events: string[] = [];
  for (const event of Object.values(EPGCacheEvent)) cache.on(event, () => events.push(event));
  const part = (from: number, to: number, channels: readonly ChannelObject[] = stage.channels) => ({
    channels,
    startTime: at(from),
    endTime: at(to),
  });
  // `more` is spread last, so it can replace the channels as well as add `limit` or `refreshing`.
  const read = (from: number, to: number, more?: Partial<EPGRequest>) =>
    finish(cache.getEPG({ ...part(from, to), ...more }));
  return { ...stage, cache, events, part, read };
}

describe('a lookup', () => {
  // The hours 14 to 20 touch two timespans of six hours, and twelve channels make two groups of
  // six, hence four requests. The later window, 20 to 26, touches 18-24, which is held by then,
  // and 24-30, which is not.
  test('asks for all chunks at once, and afterwards only for those that it lacks', async () => {
    const { cache, part, read, requests } = setUp(12);
    const first = cache.getEPG(part(14, 20));
    // Sends what was gathered in this turn, but leaves no time for an answer. That all four are
    // out by now shows that none waits for another.
    await vi.advanceTimersByTimeAsync(0);
    expect(requests.splice(0)).toEqual(['c0+6 12-18', 'c0+6 18-24', 'c6+6 12-18', 'c6+6 18-24']);

    // The left side is awaited first, so the second read finds everything in memory.
    expect(await finish(first)).toEqual(await read(14, 20));
    expect(requests).toEqual([]);
    await read(20, 26);
    expect(requests).toEqual(['c0+6 24-30', 'c6+6 24-30']);
  });

  // Eight lookups of one channel each are gathered into groups of six and two. The ninth starts
  // halfway through the answers and joins both requests, and each tile still gets its own channel
  // only.
  test('the tiles of a row share a few requests, also with a lookup that comes while they are under way', async () => {
    const { cache, channels, part, read, requests } = setUp(8);
    const tiles = Promise.all(channels.map((channel) => cache.getEPG(part(14, 15, [channel]))));
    await vi.advanceTimersByTimeAsync(ANSWER_MS / 2);

    expect((await read(14, 15)).size).toBe(8);
    expect((await tiles).map((guide) => [...guide.keys()])).toEqual(channels.map(({ id }) => [id]));
    expect(requests).toEqual(['c0+6 12-18', 'c6+2 12-18']);
  });

  // An hourly programme that ends at 17:00 or starts at 19:00 counts as touching the window 17 to
  // 19. The instant 18 to 18 covers no timespan, so the answer has no entry for the channel.
  test.each([
    { what: 'what touches either edge', from: 17, to: 19, ids: ['c0@16', 'c0@17', 'c0@18', 'c0@19'] },
    { what: 'the earliest up to the limit', from: 17, to: 23, limit: 3, ids: ['c0@16', 'c0@17', 'c0@18'] },
    { what: 'nothing for an instant between two timespans', from: 18, to: 18, ids: undefined },
  ])('answers $what', async ({ from, to, limit, ids }) => {
    expect(idsOf(await setUp().read(from, to, { limit }))).toEqual(ids);
  });

  // The mock builds a new object for each request, so `toBe` proves that the record of the first
  // answer is kept when 18-24 brings the same programme again. A window over both timespans lists
  // it once.
  test('a programme over the edge of a timespan is one record, which later answers leave as it is', async () => {
    const { answer, cache, read } = setUp();
    answer.mockImplementation(() => new Map([['c0', [guideEvent('marathon', at(10), at(25))]]]));
    const [held] = (await read(13, 14)).get('c0') ?? [];

    expect((await read(19, 20)).get('c0')?.[0]).toBe(held);
    expect(idsOf(await read(13, 20, { refreshing: true }))).toEqual(['marathon']);
    expect(cache.findEvent('marathon', 'c0')).toBe(held);
  });

  // The match first lies in both 12-18 and 18-24. The refresh of 12-18 alone moves it to 17:00,
  // and that also takes it out of 18-24, which therefore has to be read again: two requests, then
  // one, then one make four. An unchanged programme keeps its old object, a moved one gets the
  // new.
  test('what the operator has moved or replaced goes with the next answer, everywhere', async () => {
    const { answer, cache, read, requests } = setUp();
    const news = guideEvent('news', at(12), at(16));
    answer.mockReturnValue(new Map([['c0', [news, guideEvent('match', at(16), at(25))]]]));
    await read(13, 20);
    const moved = guideEvent('match', at(17), at(18));
    answer.mockReturnValueOnce(
      new Map([['c0', [guideEvent('news', at(12), at(16)), guideEvent('talk', at(16), at(17)), moved]]]),
    );
    expect(idsOf(await read(13, 14, { refreshing: true }))).toEqual(['news']);

    expect((await read(12, 17)).get('c0')).toEqual([news, expect.objectContaining({ id: 'talk' }), moved]);
    expect(cache.findEvent('match', 'c0')).toBe(moved);
    expect(cache.findEvent('news', 'c0')).toBe(news);
    answer.mockReturnValueOnce(new Map([['c0', [guideEvent('film', at(18), at(24))]]]));
    expect(idsOf(await read(19, 20))).toEqual(['film']);
    expect(requests).toHaveLength(4);

    // An answer that names other channels but not this one takes nothing away from it.
    answer.mockReturnValueOnce(new Map([['c1', []]]));
    expect(idsOf(await read(19, 20, { refreshing: true })), 'nothing for the channel').toEqual(['film']);
  });

  // The only programme starts at 17:00, so the timespan 12-18 has a gap from its beginning. Four
  // minutes after the answer a look at it asks for nothing. After about six it does, in the
  // background, with one request for both channels.
  test('a schedule with a gap at its edge serves as it is, and is read again for all who look at it', async () => {
    const { answer, channels, cache, events, part, read, requests } = setUp(2);
    answer.mockReturnValueOnce(new Map(channels.map(({ id }) => [id, [guideEvent(`${id}@17`, at(17), at(18))]])));
    await read(16, 17);
    vi.advanceTimersByTime(4 * MINUTE_MS);
    const lookAtBoth = () => Promise.all(channels.map((channel) => cache.getEPG(part(16, 17, [channel]))));
    await lookAtBoth();
    await vi.advanceTimersByTimeAsync(2 * MINUTE_MS);
    expect(requests.splice(0), 'a new one is believed').toEqual(['c0+2 12-18']);

    // No `finish` here: the clock stands still, so these lookups can only settle from memory.
    expect((await lookAtBoth()).map((guide) => [...guide.values()].flat().length)).toEqual([1, 1]);
    expect(requests, 'nobody waits for it').toEqual([]);
    await vi.advanceTimersByTimeAsync(MINUTE_MS / 2);
    expect(events, 'an open guide hears of it').toEqual(['Refreshed']);
    expect(idsOf(await read(16, 17)), 'what fills it takes its place by time').toEqual(['c0@15', 'c0@16', 'c0@17']);
    expect(requests).toEqual(['c0+2 12-18']);
  });

  // Off the air means an empty list that is remembered like any other answer. The virtual channel
  // is taken out before the request, which counts two channels instead of three, and is missing
  // from the answer too.
  test('a channel that is off the air is not asked for again until that is outdated, a virtual one never', async () => {
    const { answer, channels, read, requests } = setUp(3);
    Object.assign(channels[2] ?? {}, { isVirtual: true });
    answer.mockImplementation((request) => hourlyGuide({ ...request, channels: channels.slice(0, 1) }));
    await read(14, 15);
    expect([...(await read(14, 15))].map(([id, events]) => [id, events.length > 0])).toEqual([
      ['c0', true],
      ['c1', false],
    ]);
    expect(requests).toEqual(['c0+2 12-18']);

    // One millisecond past the six hours for which an answer counts as fresh.
    vi.advanceTimersByTime(6 * HOUR_MS + 1);
    await read(14, 15);
    expect(requests).toHaveLength(2);
  });

  // The first answer, the failed try and the successful one make three requests. The third round
  // of the loop sends none, as the second has renewed what is held.
  test('what is outdated is asked for until it has been answered once, and serves meanwhile', async () => {
    const { answer, read, requests } = setUp();
    const held = await read(14, 15);
    vi.advanceTimersByTime(6 * HOUR_MS + 1);
    answer.mockImplementationOnce(fail);
    for (let times = 0; times < 3; times++) expect(await read(14, 15)).toEqual(held);
    expect(requests).toHaveLength(3);
  });

  // A failed chunk leaves part of the window without any answer, so the whole lookup is empty. A
  // chunk answered without channels costs only its own six. Either way the other group, c6+6, is
  // kept, and the second read asks for the first group alone.
  test.each([
    { what: 'fails empties the answer', firstAnswer: fail, size: 0 },
    { what: 'has no channel at all leaves its channels out', firstAnswer: () => new Map(), size: 6 },
  ])('a chunk that $what, and is alone asked for again', async ({ firstAnswer, size }) => {
    const { answer, read, requests } = setUp(12);
    answer.mockImplementationOnce(firstAnswer);
    expect((await read(14, 15)).size).toBe(size);
    expect((await read(14, 15)).size).toBe(12);
    expect(requests.slice(2)).toEqual(['c0+6 12-18']);
  });

  // One empty answer could be a fault, so the channels stay out until a second one confirms it.
  // The failure in between neither counts as an answer nor undoes the first: empty, failed and
  // empty make three requests, and the fourth read sends none.
  test('channels that are all off the air are believed to be once that has been answered twice', async () => {
    const { answer, read, requests } = setUp(2);
    answer.mockImplementation(() => new Map());
    expect((await read(14, 15)).size).toBe(0);
    answer.mockImplementationOnce(fail);
    expect((await read(14, 15)).size, 'after a failure').toBe(0);
    for (const _ of 'ab') expect([...(await read(14, 15)).values()]).toEqual([[], []]);
    expect(requests).toHaveLength(3);
  });

  // A lookup holds on to the store and the loader that it began with. The replaced store therefore
  // still serves it, while the new one stays empty and has to ask again.
  test('what was asked for before the channel list changed reaches its own lookup only', async () => {
    const { cache, part, read, requests } = setUp();
    const before = cache.getEPG(part(14, 15));
    cache.clearTimespans();
    expect((await finish(before)).size).toBe(1);

    expect(cache.findEvent('c0@14', 'c0')).toBeUndefined();
    await read(14, 15);
    expect(requests).toHaveLength(2);
  });
});

describe('a refresh', () => {
  // Groups of 48 split 150 channels into 48, 48, 48 and 6, and four groups by three timespans make
  // twelve. All channels get the earliest timespan before any gets the next.
  test('of 150 channels sends twelve requests, one after the other', async () => {
    const { cache, requests } = setUp(150);
    await cache.unblockIdleActions();
    const refresh = cache.refreshEPG();
    await vi.advanceTimersByTimeAsync(0);
    for (let sent = 1; sent <= 12; sent++) {
      expect(requests).toHaveLength(sent);
      await vi.advanceTimersByTimeAsync(ANSWER_MS);
    }
    await refresh;

    const groups = ['c0+48', 'c48+48', 'c96+48', 'c144+6'];
    expect(requests).toEqual(['6-12', '12-18', '18-24'].flatMap((hours) => groups.map((group) => `${group} ${hours}`)));
  });

  // A part needs no unblocking, unlike a full refresh. It covers six of the eight channels, so the
  // tiles of those six add no request, and the other two share one.
  test.each(['before', 'after'])('shares its request with tiles that ask in the same turn, %s it', async (order) => {
    const { cache, channels, part, requests } = setUp(8);
    const refresh = () => void cache.refreshEPG(part(14, 15, channels.slice(0, 6)));
    if (order === 'after') refresh();
    const tiles = Promise.all(channels.map((channel) => cache.getEPG(part(14, 15, [channel]))));
    if (order === 'before') refresh();

    expect((await finish(tiles)).map((guide) => [...guide.keys()])).toEqual(channels.map(({ id }) => [id]));
    expect(requests).toEqual(['c0+6 12-18', 'c6+2 12-18']);
  });

  // A refresh asks for all eight channels at once, where a lookup would split them at six. The
  // lookup that comes halfway still recognises its channels in the larger request.
  test('serves the lookups that begin while it is under way', async () => {
    const { cache, part, read, requests } = setUp(8);
    void cache.refreshEPG(part(14, 15));
    await vi.advanceTimersByTimeAsync(ANSWER_MS / 2);
    expect((await read(14, 15)).size).toBe(8);
    expect(requests).toEqual(['c0+8 12-18']);
  });

  // The request that is already out isn't called back. Only the two that remain are held, and both
  // follow within a second of the picture.
  test('leaves the line to a stream that starts, and goes on with its picture', async () => {
    const { cache, requests, isAwaitingPicture } = setUp(12);
    await cache.unblockIdleActions();
    void cache.refreshEPG();
    await vi.advanceTimersByTimeAsync(0);
    isAwaitingPicture.mockReturnValue(true);
    await vi.advanceTimersByTimeAsync(5000);
    expect(requests).toHaveLength(1);
    isAwaitingPicture.mockReturnValue(false);
    await vi.advanceTimersByTimeAsync(1000);
    expect(requests).toHaveLength(3);
  });

  // The wait for a picture has a limit: within 25 seconds all three requests are out, though the
  // picture is awaited throughout.
  test('goes on without a picture that never comes', async () => {
    const { cache, requests, isAwaitingPicture } = setUp(12);
    isAwaitingPicture.mockReturnValue(true);
    await cache.unblockIdleActions();
    void cache.refreshEPG();
    await vi.advanceTimersByTimeAsync(25_000);
    expect(requests).toHaveLength(3);
  });

  // A key every 250 ms leaves no pause. Nothing goes out in the first ten seconds, and one request
  // has by the 25th, so the limit holds for each request anew. Once the keys rest, the other two
  // follow within two seconds.
  test('waits with each request for a pause between the keys, but not for ever', async () => {
    const { cache, requests, inactivityMonitor } = setUp();
    await cache.unblockIdleActions();
    async function pressFor(seconds: number) {
      for (let times = 0; times < 4 * seconds; times++) {
        inactivityMonitor.lastKeyTimeMs = Date.now();
        await vi.advanceTimersByTimeAsync(250);
      }
    }
    inactivityMonitor.lastKeyTimeMs = Date.now();
    void cache.refreshEPG();
    await pressFor(10);
    expect(requests).toHaveLength(0);
    await pressFor(15);
    expect(requests).toHaveLength(1);
    await vi.advanceTimersByTimeAsync(2000);
    expect(requests).toHaveLength(3);
  });

  // The 503 stops the run before the second and third timespan. The next try comes after 5 to 10
  // minutes, so ten minutes cover it, and its three requests make four in all.
  test('ends with the first request that finds nobody, and comes again within some minutes', async () => {
    const { answer, cache, events, requests } = setUp();
    answer.mockImplementation(() => {
      throw new BadStatusError(503);
    });
    await cache.unblockIdleActions();
    await finish(cache.refreshEPG());
    expect(requests).toHaveLength(1);

    answer.mockImplementation(hourlyGuide);
    await vi.advanceTimersByTimeAsync(10 * MINUTE_MS);
    expect([requests.length, events]).toEqual([4, ['FullyInitialized']]);
  });

  // Every third large request is throttled, so each try brings two answers, and the sixth
  // completes the twelve. That works only if a try skips what has come since the first
  // interruption, and if the cleanup spares what earlier tries brought.
  test('that is throttled again and again comes to its end, and asks for nothing that it has', async () => {
    const { answer, cache, channels, configuration, events, read, requests } = setUp(150);
    // Whatever isn't protected goes with the next cleanup.
    Object.assign(configuration, { epgCacheMaxEventsInTimespans: 0, epgCacheKeepEventsInTimespans: 0 });
    const tile = { channels: channels.slice(0, 1) };
    const answered: string[] = [];
    let count = 0;
    answer.mockImplementation((request) => {
      // Leaves the tile's request for a single channel out of the count.
      if (request.channels.length > 1) {
        if (++count % 3 === 0) throw new BadStatusError(429);
        answered.push(requests.at(-1) ?? '');
      }
      return hourlyGuide(request);
    });
    await cache.unblockIdleActions();
    await finish(cache.refreshEPG());
    expect(answered).toEqual(['c0+48 6-12', 'c48+48 6-12']);
    while (events.length === 0) {
      const { length } = answered;
      // Lies outside the refreshed window. Loading it starts the cleanup timer, which with limits
      // of zero would drop the unfinished refresh's answers if they weren't locked.
      await read(38, 39, tile);
      await vi.advanceTimersByTimeAsync(10 * MINUTE_MS);
      expect(answered.length, 'each try gets on').toBeGreaterThan(length);
    }
    expect([events, answered.length, new Set(answered).size]).toEqual([['FullyInitialized'], 12, 12]);

    // Once a refresh is complete, the start time of the interrupted one is forgotten, so the next
    // asks for everything again.
    answer.mockImplementation(hourlyGuide);
    requests.splice(0);
    await vi.advanceTimersByTimeAsync(3 * HOUR_MS + 1000);
    expect(requests, 'the next one asks for all').toHaveLength(12);
  });

  // Fifty channels still fit into one request, and 51 are split at 48. With 42 channel-hours and
  // timespans of six hours, seven channels would fit, but the split falls at six, the group size
  // of the lookups. Both 48 and 6 are multiples of it.
  test.each([
    { channelCount: 50, settings: {}, expected: ['c0+50 12-18'] },
    { channelCount: 51, settings: {}, expected: ['c0+48 12-18', 'c48+3 12-18'] },
    { channelCount: 8, settings: { epgCacheMaxChannelHoursPerChunk: 42 }, expected: ['c0+6 12-18', 'c6+2 12-18'] },
    {
      channelCount: 8,
      settings: { epgCacheChunkRequestsWhenRefreshing: true },
      expected: ['c0+6 12-18', 'c6+2 12-18'],
    },
  ])('of one timespan on $channelCount channels with $settings asks $expected', async (facts) => {
    const { channelCount, settings, expected } = facts;
    const { cache, configuration, part, requests } = setUp(channelCount);
    Object.assign(configuration, settings);
    await finish(cache.refreshEPG(part(14, 15)));
    expect(requests).toEqual(expected);
  });

  // While blocked, two full refreshes are merely noted as one wish and answer at once, so the
  // single request belongs to the part. The second call to unblock starts nothing and waits for
  // the running refresh.
  test('that is full waits to be unblocked, runs once, and then repeats every three hours', async () => {
    const { cache, events, part, requests } = setUp();
    await Promise.all([cache.refreshEPG(), cache.refreshEPG()]);
    await finish(cache.refreshEPG(part(14, 15)));
    expect(requests).toHaveLength(1);

    await finish(Promise.all([cache.unblockIdleActions(), cache.unblockIdleActions()]));
    expect(events).toEqual(['PartiallyInitialized', 'FullyInitialized']);
    expect(requests).toHaveLength(4);

    // Two repetitions of three hours each. Time has moved on by one timespan, so the window now
    // ends with 24-30.
    await vi.advanceTimersByTimeAsync(6 * HOUR_MS + 1000);
    expect(events.slice(2)).toEqual(['Refreshed', 'Refreshed']);
    expect(requests.at(-1)).toBe('c0+1 24-30');

    // Each refresh stops the repeat timer, and only a full one sets it again. The fifth event is
    // that of the part itself.
    await finish(cache.refreshEPG(part(14, 15)));
    await vi.advanceTimersByTimeAsync(6 * HOUR_MS);
    expect(events, 'a partial one ends the repetition').toHaveLength(5);
  });

  // The end of the first refresh must not clear the reference to the second, or unblocking would
  // answer at once and the `Refreshed` of the second would be missing here.
  test('is still waited for when the one before it has ended', async () => {
    const { cache, events, part } = setUp();
    const first = cache.refreshEPG(part(14, 15));
    void cache.refreshEPG(part(14, 30));
    await finish(first);
    await finish(cache.unblockIdleActions());
    expect(events).toEqual(['PartiallyInitialized', 'Refreshed']);
  });

  // The chunk 12-18 fails, yet 18-24 is still asked for and the refresh is announced. With every
  // later request failing, both reads can only be served from what is held.
  test('goes on after a chunk that fails, and takes nothing away', async () => {
    const { answer, cache, events, part, read } = setUp();
    await read(14, 15);
    answer.mockImplementationOnce(fail);
    await finish(cache.refreshEPG(part(14, 20)));

    answer.mockImplementation(fail);
    expect(idsOf(await read(18, 19))).toEqual(['c0@18', 'c0@19']);
    expect(idsOf(await read(13, 14))).toEqual(['c0@12', 'c0@13', 'c0@14']);
    expect(events).toEqual(['PartiallyInitialized']);
  });

  // Neither case counts as interrupted, so the next try comes after the usual three hours instead
  // of a few minutes.
  test.each([
    { lineup: 'is empty', getLineup: async () => [] },
    { lineup: "can't be had", getLineup: async () => fail() },
  ])('whose line-up $lineup announces nothing, and is tried again', async ({ getLineup }) => {
    const { cache, events, getAllChannels } = setUp();
    getAllChannels.mockImplementationOnce(getLineup);
    await cache.unblockIdleActions();
    await cache.refreshEPG();
    expect(events).toEqual([]);
    await vi.advanceTimersByTimeAsync(3 * HOUR_MS + 1000);
    expect(events).toEqual(['FullyInitialized']);
  });

  // The refresh notices after its first answer that the store is no longer the current one, and
  // sends nothing for the other two timespans. That counts as interrupted: one request, then three
  // from the new try.
  test('whose channel list is replaced meanwhile announces nothing, and comes again within some minutes', async () => {
    const { cache, events, requests } = setUp();
    await cache.unblockIdleActions();
    const refresh = cache.refreshEPG();
    await vi.advanceTimersByTimeAsync(ANSWER_MS / 2);
    cache.clearTimespans();
    await finish(refresh);
    expect([requests.length, events]).toEqual([1, []]);

    await vi.advanceTimersByTimeAsync(10 * MINUTE_MS);
    expect([requests.length, events]).toEqual([4, ['FullyInitialized']]);
  });

  // The full refresh has one request out, and the part is still queued behind it. Both compare
  // their state with the current one, find it replaced and end without setting a timer.
  test('that is under way at `clear` sends nothing more and leaves no timer', async () => {
    const { cache, part, requests } = setUp();
    await cache.unblockIdleActions();
    const refreshes = Promise.all([cache.refreshEPG(), cache.refreshEPG(part(14, 15))]);
    await vi.advanceTimersByTimeAsync(0);
    cache.clear();
    await finish(refreshes);

    expect(requests).toHaveLength(1);
    expect(vi.getTimerCount()).toBe(0);
  });
});

describe('the cleanup', () => {
  /** A timespan has six events. */
  function setUpBounded(mostEvents: number, keptEvents: number, channelCount = 1) {
    const stage = setUp(channelCount);
    stage.configuration.epgCacheMaxEventsInTimespans = mostEvents;
    stage.configuration.epgCacheKeepEventsInTimespans = keptEvents;
    // Waits long enough for the cleanup to run, then looks for the first programme of each
    // timespan of the day. Looking up a single event doesn't count as reading its timespan.
    const heldAfterCleanup = async (channelId = 'c0') => {
      await vi.advanceTimersByTimeAsync(3000);
      return [0, 6, 12, 18].filter((hour) => stage.cache.findEvent(`${channelId}@${hour}`, channelId));
    };
    return { ...stage, heldAfterCleanup };
  }

  // Three timespans hold 18 events, which is not yet above the limit. The fourth makes 24, so the
  // cleanup goes down to 12. Hour 1 was read twice and last, so 6-12 and 12-18 go.
  test('begins above the limit, with what has not been read for the longest', async () => {
    const { heldAfterCleanup, read } = setUpBounded(18, 12);
    for (const hour of [1, 7, 13, 1]) await read(hour, hour + 1);
    expect(await heldAfterCleanup()).toEqual([0, 6, 12]);
    await read(19, 20);
    expect(await heldAfterCleanup()).toEqual([0, 18]);
  });

  // The timespan 0-6 is read last, but passes its six hours before the cleanup runs. Age outweighs
  // the recent read, and dropping it brings 18 events down to the 12 allowed.
  test('drops what is outdated before anything else', async () => {
    const { heldAfterCleanup, read } = setUpBounded(12, 12);
    await read(1, 2);
    vi.advanceTimersByTime(6 * HOUR_MS - 1000);
    for (const hour of [7, 13, 1]) await read(hour, hour + 1);
    expect(await heldAfterCleanup()).toEqual([6, 12]);
  });

  // With limits of zero only protected timespans survive. The second refresh replaces the window
  // of c0 and leaves that of c1 alone.
  test('spares the window in which each channel was last refreshed', async () => {
    const { cache, channels, heldAfterCleanup, part } = setUpBounded(0, 0, 2);
    await finish(cache.refreshEPG(part(0, 12)));
    await finish(cache.refreshEPG(part(7, 13, channels.slice(0, 1))));
    expect([await heldAfterCleanup('c0'), await heldAfterCleanup('c1')]).toEqual([
      [6, 12],
      [0, 6],
    ]);
  });

  // The cleanup set off by the first read comes due halfway through the second, which holds 12-18
  // and waits for 18-24. Without protection for running lookups, the programmes at 16 and 17 would
  // be gone from its answer.
  test('spares what a lookup needs while it waits for the rest', async () => {
    const { read } = setUpBounded(0, 0);
    await read(13, 14);
    await vi.advanceTimersByTimeAsync(3000 - ANSWER_MS / 2);
    expect(idsOf(await read(17, 19))).toEqual(['c0@16', 'c0@17', 'c0@18', 'c0@19']);
  });
});
