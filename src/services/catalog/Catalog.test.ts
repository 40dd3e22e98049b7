import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import { createDelegatedPromise } from '../../core/cancellation';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { Pages } from '../../core/pages';
import { fetchWholeGeneratorContent } from '../../core/pages';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../core/time';
import type { ContentQueryOptions } from '../../model/catalog/ContentFilter';
import { ChannelObject } from '../../model/media/ChannelObject';
import { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { Catalog } from './Catalog';
import { CacheType, CatalogEvent } from './catalogEvents';

const offline = new MWError(MWErrorType.NetworkNoConnection);
const channel = (id: string, lcn = 1) => new ChannelObject(id, id, id, lcn);
const idsOf = (items: readonly MediaObject[] = []) => items.map(({ id }) => id);
const at = (hour: number, minute = 0) => new Date(2025, 5, 10, hour, minute);

let catalog: Catalog;

beforeEach(() => {
  vi.useFakeTimers({ now: at(14, 10) });
  bindFakeMiddleware({
    configuration: {
      epgChannelRefreshInterval: 360,
      epgCacheTimespanSize: 6,
      epgCacheChannelsChunkSize: 6,
      epgCacheLifetimeHours: 6,
    },
  });
  catalog = new Catalog();
});

afterEach(() => void vi.useRealTimers());

describe('channels', () => {
  const getChannels = vi.fn<() => Promise<ChannelObject[]>>();
  beforeEach(() => bindFakeAdapters({ getChannels: getChannels.mockReset() }));

  test('come in the order of the back office, from one request however many ask', async () => {
    getChannels.mockResolvedValue([channel('ten', 10), channel('two', 2)]);
    const [channels] = await Promise.all([catalog.getAllChannels(), catalog.getAllChannels()]);
    await catalog.getAllChannels();

    expect(idsOf(channels)).toEqual(['ten', 'two']);
    expect([catalog.isChannelEntitled('two'), catalog.isChannelEntitled('other')]).toEqual([true, false]);
    expect(getChannels).toHaveBeenCalledOnce();
  });

  test('an outage fails each read, is announced once, and heals by itself', async () => {
    const onError = vi.fn();
    catalog.on(CatalogEvent.ChannelListRefreshError, onError);
    getChannels.mockRejectedValue(offline);
    await expect(catalog.getAllChannels()).rejects.toBe(offline);
    await expect(catalog.getAllChannels()).rejects.toBe(offline);
    await vi.advanceTimersByTimeAsync(12_000);
    getChannels.mockResolvedValue([channel('one')]);
    await vi.advanceTimersByTimeAsync(5000);

    expect(catalog.getChannelById('one')).toBeDefined();
    expect(onError).toHaveBeenCalledOnce();
    expect(vi.getTimerCount()).toBe(1);
  });

  test('a failed refresh keeps the line-up, and the next one replaces it', async () => {
    getChannels
      .mockResolvedValueOnce([channel('old')])
      .mockRejectedValueOnce(offline)
      .mockResolvedValueOnce([channel('new')]);
    await catalog.getAllChannels();
    await vi.advanceTimersByTimeAsync(6 * HOUR_MS);
    expect(idsOf(await catalog.getAllChannels())).toEqual(['old']);
    await vi.advanceTimersByTimeAsync(6 * HOUR_MS);
    expect(idsOf(await catalog.getAllChannels())).toEqual(['new']);
  });

  test("a late answer for the previous profile does not replace the new one's", async () => {
    const late = createDelegatedPromise<ChannelObject[]>();
    getChannels.mockReturnValueOnce(late.promise).mockResolvedValueOnce([channel('cartoons')]);
    const previous = catalog.getAllChannels();
    await catalog.refreshCache(CacheType.Channels);
    late.delegate.resolve([channel('adults')]);
    await previous;

    expect(idsOf(await catalog.getAllChannels())).toEqual(['cartoons']);
    catalog.uninitialize();
    expect(vi.getTimerCount()).toBe(0);
  });
});

describe('content', () => {
  let requests: string[];
  let failingPage: string | undefined;

  function fetchPage(name: string) {
    requests.push(name);
    if (name === failingPage) throw offline;
    return [channel(name)];
  }

  async function* getContent(): Pages<MediaObject> {
    yield fetchPage('first');
    return fetchPage('last');
  }

  async function read(filter: object = {}, options: Partial<ContentQueryOptions> = {}) {
    const filters = [{ value: 'films', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 5, ...filter }];
    return idsOf(await fetchWholeGeneratorContent(catalog.getContent(filters, { pageSize: 1, ...options })));
  }

  beforeEach(() => {
    requests = [];
    failingPage = undefined;
    bindFakeAdapters({ getContent });
  });

  test('readers share the pages until the cache time is over', async () => {
    expect([...(await Promise.all([read(), read()])), await read()]).toEqual(Array(3).fill(['first', 'last']));
    expect(requests).toHaveLength(2);
    vi.advanceTimersByTime(5 * MINUTE_MS + 1);
    await read();
    expect(requests).toHaveLength(4);
  });

  test.each([
    { what: 'without a cache time', filter: { cacheTimeInMinutes: 0 } },
    { what: 'of another filter', filter: { value: 'series' } },
    { what: 'with other parameters', options: { filterParameters: { day: 'tomorrow' } } },
  ])('a list $what is asked for anew', async ({ filter, options }) => {
    await read();
    await read(filter, options);
    expect(requests).toHaveLength(4);
  });

  test.each(['first', 'last'])('a failure of the %s page is not remembered', async (page) => {
    failingPage = page;
    await expect(read()).rejects.toBe(offline);
    failingPage = undefined;
    expect(await read()).toEqual(['first', 'last']);
  });

  test('a special list without a source says so', async () => {
    await expect(read({ value: 'Watchlist', isSpecial: true })).rejects.toMatchObject({
      type: MWErrorType.NotSupported,
    });
  });
});

describe('the guide', () => {
  const news = channel('news');
  const getEPG = vi.fn<(request: GuideRequest) => Promise<Map<string, EventObject[]>>>();

  /** A programme each hour, named by its day and hour, from the one that ends where the window starts. */
  async function hourly({ channels, startTime, endTime }: GuideRequest) {
    const events: EventObject[] = [];
    for (let ms = +startTime - HOUR_MS; ms < +endTime; ms += HOUR_MS) {
      const start = new Date(ms);
      events.push(
        new EventObject(`${start.getDate()}/${start.getHours()}`, '', undefined, start, new Date(ms + HOUR_MS)),
      );
    }
    return new Map(channels.map(({ id }) => [id, events]));
  }

  beforeEach(() => bindFakeAdapters({ getEPG: getEPG.mockReset().mockImplementation(hourly) }));

  test('the tiles of a row share a few requests, and later lookups need none', async () => {
    const row = Array.from({ length: 8 }, (_, index) => channel(`channel ${index}`));
    const events = await Promise.all([...row, ...row].map((tile) => catalog.getCurrentEvent(tile)));
    await catalog.getEPG({ channels: row, startTime: at(12), endTime: at(18) });

    expect(new Set(idsOf(events))).toEqual(new Set(['10/14']));
    expect(
      getEPG.mock.calls.map(([{ channels, startTime, endTime }]) => [channels.length, startTime, endTime]),
    ).toEqual([
      [6, at(12), at(18)],
      [2, at(12), at(18)],
    ]);
  });

  test('a window over two timespans has each programme once, in order', async () => {
    const guide = await catalog.getEPG({ channels: [news], startTime: at(16, 30), endTime: at(19, 30) });
    expect(idsOf(guide.get('news'))).toEqual(['10/16', '10/17', '10/18', '10/19']);
  });

  test('the current programme follows the clock, from the moment the previous one ends', async () => {
    await catalog.getCurrentEvent(news);
    vi.setSystemTime(at(15));
    expect((await catalog.getCurrentEvent(news)).id).toBe('10/15');
    vi.advanceTimersByTime(DAY_MS);
    expect((await catalog.getCurrentEvent(news)).id).toBe('11/15');
  });

  test.each([
    { what: 'a failure', answer: () => Promise.reject(offline) },
    { what: 'an answer without any channel', answer: async () => new Map() },
  ])('$what is not remembered', async ({ answer }) => {
    getEPG.mockImplementationOnce(answer);
    await expect(catalog.getCurrentEvent(news)).rejects.toMatchObject({ type: MWErrorType.EPGEventNotFound });
    expect((await catalog.getCurrentEvent(news)).id).toBe('10/14');
  });

  test('a lookup larger than the cache is answered whole, and the cache stays bounded', async () => {
    const channels = Array.from({ length: 1300 }, (_, index) => channel(`channel ${index}`));
    const window = { startTime: at(13), endTime: at(14) };
    expect((await catalog.getEPG({ channels, ...window })).size).toBe(1300);

    getEPG.mockClear();
    await catalog.getEPG({ channels: channels.slice(0, 1), ...window });
    expect(getEPG).toHaveBeenCalledOnce();
  });
});
