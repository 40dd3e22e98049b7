/*
 * Covers the sorting of search results and the system search from request to answer. The sorting
 * cases call the functions directly on small made-up items. The search cases go through ask(),
 * which binds a fake device and middleware, starts a System, fires a search event and parses the
 * text that was sent back.
 */
import { describe, expect, it, vi } from 'vitest';
import { channelIndex } from '../../../model/catalog/channelIndex';
import type { SearchResult } from '../../../model/catalog/search';
import { SortEpgBy, SortVodBy } from '../../../model/catalog/sorting';
import { ChannelObject } from '../../../model/media/ChannelObject';
import { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { SeriesType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { SeriesObject } from '../../../model/media/SeriesObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { BuildPlatform } from '../../../platform/buildPlatform';
import { scriptedSystem } from '../../../platform/fake/scriptedSystem';
import type { SystemSearchResult } from '../../../platform/nativeSystem';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { onDevice } from '../../../testing/onDevice';
import { sortEpgSearchResults, sortSearchResults } from '../../catalog/searchSorting';

const ofYear = (productionYear: number) => Object.assign(new BaseMetadata(), { productionYear });
const film = (name: string, year = 2000) => new TitleObject(name, name, undefined, ofYear(year));
const series = (name: string) => new SeriesObject(name, name, ofYear(1999), SeriesType.Series);
const channel = (name: string) => new ChannelObject(name, name, name, 1);
/**
 * Lasts one minute from startMs, and carries a film of the year 2000 as its title.
 */
const programme = (name: string, startMs = 0, channelId = '') =>
  new EventObject(name, name, film(name), new Date(startMs), new Date(startMs + 60_000), channelId);
const namesOf = (items: readonly { name: string }[]) => items.map(({ name }) => name).join(' ');

describe('sorting', () => {
  // Relevance keeps the order given, b c a. Without a direction the result is empty, not unsorted.
  it.each([
    [{ type: SortVodBy.Relevance, ascending: true }, 'b c a'],
    [{ type: SortVodBy.Title, ascending: true }, 'a b c'],
    [{ type: SortVodBy.Title, ascending: false }, 'c b a'],
    [{ type: SortVodBy.ProductionYear, ascending: false }, 'a c b'],
    [{ type: SortVodBy.Title }, ''],
  ])('titles by %j gives "%s"', (sorting, order) => {
    // Frozen, so sorting in place would throw: the function has to work on a copy.
    const titles = Object.freeze([film('b', 1990), film('c', 2000), film('a', 2010)]);
    expect(namesOf(sortSearchResults(titles, sorting))).toBe(order);
  });

  // onA and onB both start at 1, so the channel decides, and that order turns with the direction
  // too: A before B ascending, B before A descending. The series stays first both ways.
  it.each([
    [true, 'series onA onB late'],
    [false, 'series late onB onA'],
  ])('programmes by time, ascending %s, puts series first and breaks ties by channel', (ascending, order) => {
    bindFakeMiddleware({ catalog: { getChannelById: channel } });
    const items = [programme('onB', 1, 'B'), programme('late', 2), series('series'), programme('onA', 1, 'A')];
    expect(namesOf(sortEpgSearchResults(items, { type: SortEpgBy.AiringTime, ascending }))).toBe(order);
  });

  it('places a channel that is not in the list at its top', () => {
    const channels = [channel('a'), channel('b')];
    // 'b' stands at index 1, while 'gone' gets 0, not the -1 of a plain index search.
    expect([channelIndex('b', channels), channelIndex('gone', channels)]).toEqual([1, 0]);
  });
});

describe('the search of the system', () => {
  const found = (...items: MediaObject[]) => Promise.resolve(items);
  // The channels are given as Two, One, so an expected 'One Two' also proves that they were
  // sorted.
  const everything = (): SearchResult => ({
    channel: found(channel('Two'), channel('One')),
    vod: found(series('Saga')),
    epgSummary: found(programme('News')),
    epgPvr: found(programme('Match')),
  });

  /** Goes the whole way, from the device's request to the text that the device is sent. */
  async function ask(searchTabs: string[], search = everything, isInitialized = true) {
    const sendSearchResult = vi.fn(async (_json: string | null, _id: string) => {});
    const native = scriptedSystem({ sendSearchResult });
    const device = await onDevice(BuildPlatform.AndroidTV, { system: native });
    bindFakeModelContext({ currentProfile: {} });
    device.bindFakeMiddleware({
      isInitialized,
      configuration: { searchTabs },
      catalog: { search, getPictureUrl: ({ size }) => `${size.width}x${size.height}` },
    });
    // Imported only after the binding above, so that what modules read from the platform as they
    // load is this device's.
    const { System } = await import('../System');
    const shell = { nativeActionEmitter: { setNativeActionsBlocked() {} }, navigationRouteMap: new Map() };
    await new System(shell).initialize();

    native.events.notify('search', { id: 'r1', searchTerm: 'phrase' });
    // The event hands back no promise to await, so this waits for the dynamic imports it set off.
    await vi.dynamicImportSettled();

    // Checked in every case that uses ask(), so a failed list or an unfinished start must also
    // lead to exactly one answer.
    expect(sendSearchResult.mock.calls.map(([, id]) => id)).toEqual(['r1']);
    return JSON.parse(sendSearchResult.mock.lastCall?.[0] ?? 'null') as SystemSearchResult | null;
  }

  // 'all' is no tab that the search knows and adds nothing. 'tv' with 'recordings' still lists
  // 'Match' once.
  it.each([
    [['all', 'channels'], { channel: 'One Two', title: '', event: '', recording: '' }],
    [['recordings'], { channel: '', title: '', event: '', recording: 'Match' }],
    [['movies', 'tv', 'recordings'], { channel: '', title: 'Saga', event: 'News', recording: 'Match' }],
  ])('with the tabs %j answers only their lists', async (tabs, expected) => {
    const lists = Object.entries((await ask(tabs)) ?? {});
    expect(Object.fromEntries(lists.map(([name, items]) => [name, namesOf(items)]))).toEqual(expected);
  });

  it('describes each item for the launcher', async () => {
    // Saga has duration 0 as a series, and News takes its year from the film it shows. The poster
    // is the requested size, as written by the fake getPictureUrl.
    expect(await ask(['movies', 'tv'])).toMatchObject({
      title: [{ id: 'Saga', isSeries: true, duration: 0, productionYear: 1999, poster: '480x640', isBlocked: false }],
      event: [{ id: 'News', isSeries: false, duration: 60_000, productionYear: 2000 }],
    });
  });

  it('answers with the other lists when one fails', async () => {
    // The rejected list arrives as an empty title list, not as a missing one.
    const lists = await ask(['channels', 'movies'], () => ({ ...everything(), vod: Promise.reject(new Error()) }));
    expect([namesOf(lists?.channel ?? []), lists?.title]).toEqual(['One Two', []]);
  });

  it('answers with nothing, and searches nothing, before the start has finished', async () => {
    const search = vi.fn(everything);
    expect(await ask(['channels'], search, false)).toBeNull();
    expect(search).not.toHaveBeenCalled();
  });
});
