/*
 * Runs searches through an adapter with scripted HTTP answers and checks both ends: the address
 * that goes out and the ids that come back. Answers are registered by a part of the address before
 * the search starts, and the lists are awaited before the recorded requests are read. Covered are
 * the cleaning of the phrase, the choice of parameters, the grouping of airings into series, and
 * what a failure does to the lists beside it.
 */
import { expect, it } from 'vitest';
import type { SearchQuery, SearchResult } from '../../../model/catalog/search';
import { SearchFilterKey, SearchSource } from '../../../model/catalog/search';
import { SortEpgBy, SortVodBy } from '../../../model/catalog/sorting';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import { createScriptedJsonAdapter } from '../../../testing/scriptedAdapters';
import { searchWhenLoaded } from '../../core/searchWhenLoaded';

const { Channel, Epg, EpgSummary, Pvr, Reel, Vod } = SearchSource;

/**
 * Turns each list into its ids joined by spaces, so an empty list reads as ''. One rejected list
 * rejects the whole.
 */
async function idsOf(result: SearchResult): Promise<Record<string, string>> {
  const lists = Object.entries(result).map(async ([name, list]) => [name, (await list).map(({ id }) => id).join(' ')]);
  return Object.fromEntries(await Promise.all(lists));
}

/**
 * With a series id the work is an episode, without one a movie. Each airing gets a work of its own
 * unless the same workId is passed.
 */
function airing(uid: string, seriesId?: string, workId = `work-${uid}`) {
  const relations = { 'episode-season': [{ relations: { 'season-series': [{ uid: seriesId }] } }] };
  const work = { uid: workId, assetType: seriesId ? 'episode' : 'movie', relations };
  return { uid, assetType: 'epg-event', stationUid: 'one', relations: { 'event-related-asset': [work] } };
}

// In 'night//owl/' each run of slashes becomes one space and the last is trimmed, which leaves
// 'night owl'. The last two phrases come out empty, so nothing is sent, yet the channel list is
// still there.
it.each([
  { phrase: 'night//owl/', path: 'night%20owl' },
  { phrase: ' who? me & #1 100% ', path: 'who%3F%20me%20%26%20%231%20100%25' },
  { phrase: ' / ', path: undefined },
  { phrase: '..', path: undefined },
])('sends the phrase $phrase as one segment of the path, or not at all', async ({ phrase, path }) => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('/search/', jsonResponse({}));
  expect(await idsOf(adapter.search({ phrase, sources: [Channel, Pvr] }))).toEqual({ channel: '' });
  const sent = http.requests.map(({ url }) => url.replace(/.*\/phrase\//, ''));
  expect(sent).toEqual(path ? [`${path}?language=en&parameters%5BassetType%5D=epg-station`] : []);
});

// A null stands for a parameter that isn't sent. Of several fields one decides the profile: the
// title goes before cast and crew, and those before the description. The summary halves its limit
// of 5, rounded up to 3.
it.each<{ query: Omit<SearchQuery, 'phrase'>; sent: (string | null)[] }>([
  { query: { sources: [Vod] }, sent: ['20', null, null] },
  {
    query: { sources: [Epg], fields: [SearchFilterKey.Description, SearchFilterKey.Title] },
    sent: ['20', 'startTime-asc', 'onlyTitle'],
  },
  {
    query: {
      sources: [Epg],
      fields: [SearchFilterKey.Description],
      epgSorting: { type: SortEpgBy.Relevance, ascending: true },
    },
    sent: ['20', null, 'synopsis'],
  },
  {
    query: {
      sources: [Vod],
      limit: 7,
      fields: [SearchFilterKey.Description, SearchFilterKey.CastAndCrew],
      vodSorting: { type: SortVodBy.Relevance, ascending: false },
    },
    sent: ['7', 'releaseYear-desc', 'castAndCrew'],
  },
  { query: { sources: [EpgSummary], limit: 5 }, sent: ['3', null, null] },
])('asks for the size, order and profile $sent', async ({ query, sent }) => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('/phrase/', jsonResponse({}));
  await idsOf(adapter.search({ phrase: 'a', ...query }));
  // The summary sends three requests, but they are alike in these parameters, so the first will
  // do.
  const { searchParams } = new URL(http.requests[0]?.url ?? '');
  expect(['size', 'sort', 'profile'].map((name) => searchParams.get(name))).toEqual(sent);
});

it("shows a series once for its many airings, and leaves out one that can't be had", async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  const content = [
    airing('a', 'saga'),
    airing('b', 'once'),
    { assetType: 'hologram' },
    airing('c'),
    airing('d', 'saga'),
  ];
  http.on('past-epg', jsonResponse({ content }));
  http.on('ongoing-epg', jsonResponse({ content: [airing('e'), airing('f', 'lost'), airing('g', 'lost')] }));
  http.on('future-epg', jsonResponse({ content: [airing('h', 'saga', 'pilot'), airing('i', 'saga', 'pilot')] }));
  // Only the saga can be had, so the lookup for 'lost' brings nothing for epgNow.
  http.on('uids=', jsonResponse({ content: [{ uid: 'saga', assetType: 'series' }] }));
  // Airings a and d become one series at the end of the list, while the single airing of 'once'
  // gives way to its work, work-b. Two airings of the same episode, h and i, are enough for a
  // series. The summary groups only the future, so a, b, d, f and g stay as they are.
  expect(await idsOf(adapter.search({ phrase: 'a', sources: [Epg, EpgSummary], limit: 8 }))).toEqual({
    epgPast: 'c work-b saga',
    epgNow: 'e',
    epgFuture: 'saga',
    epgSummary: 'e f g a b c d saga',
  });
  // The scripted answers ignore the size, so all three current airings arrive and the cut to 4
  // leaves room for one past airing.
  expect(await idsOf(adapter.search({ phrase: 'a', sources: [EpgSummary], limit: 4 }))).toEqual({
    epgSummary: 'e f g a',
  });
});

it('finds no reels on a device that has none', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  expect(await idsOf(adapter.search({ phrase: 'a', sources: [Reel] }))).toEqual({ reel: '' });
  expect(http.requests).toEqual([]);
});

it('lets each list fail by itself, and a summary only when all of its parts have failed', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('/phrase/', jsonResponse({}, 500));
  await expect(adapter.search({ phrase: 'a', sources: [EpgSummary] }).epgSummary).rejects.toThrow('500');
  // This answer wins over the general one above, so the current part arrives while the past, the
  // future and the films still fail.
  http.on('ongoing-epg', jsonResponse({ content: [airing('now')] }));
  const { vod, epgSummary } = adapter.search({ phrase: 'a', sources: [Vod, EpgSummary] });
  const [films, programmes] = await Promise.allSettled([vod, epgSummary]);
  expect(films.status).toBe('rejected');
  expect(programmes).toMatchObject({ value: [{ id: 'now' }] });
});

it('fails when its code does not arrive', async () => {
  // The call itself doesn't throw: the failed load shows up as a rejection of the list that was
  // asked for.
  const result = searchWhenLoaded(Promise.reject(new Error('offline')), { phrase: 'a', sources: [Vod] });
  await expect(result.vod).rejects.toThrow('offline');
});
