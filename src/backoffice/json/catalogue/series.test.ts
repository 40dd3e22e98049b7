/*
 * Tests how episodes are cut into pages, against a scripted back office in which each letter of an
 * id is one episode. Expected pages are spelled the same way, with a space between pages and "-"
 * for an empty one. The cases cover joins between seasons, sort order, broken items, outages and a
 * page size of 0.
 */
import { expect, it } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { SeriesType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { SeriesObject } from '../../../model/media/SeriesObject';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import { createScriptedJsonAdapter } from '../../../testing/scriptedAdapters';
import { spellPages } from '../../../testing/spellPages';

/** A season's id spells its episodes. "!" is where the back office fails, and "?" an episode that can't be read. */
async function createBackOffice() {
  const stage = await createScriptedJsonAdapter();
  stage.http.on('/items', ({ url }) => {
    const { pathname, searchParams } = new URL(url);
    // The id is the part of the path before "/items". It is decoded because "?" can't stand in a
    // path as it is.
    const ids = [...decodeURIComponent(pathname.split('/').at(-2) ?? '')];
    if (searchParams.getAll('sort').includes('number-desc')) ids.reverse();
    const size = Number(searchParams.get('size'));
    // Cuts out the requested page, counted from 1: of "abcde" with size 2, page 2 is "cd".
    const page = ids.splice((Number(searchParams.get('page')) - 1) * size, size);
    const content = page.map((uid) => (uid === '?' ? null : { uid, assetType: 'episode' }));
    // The failure strikes only when the page that holds the "!" is asked for, so earlier pages
    // still arrive.
    return page.includes('!') ? jsonResponse({}, 500) : jsonResponse({ content });
  });
  return stage;
}

/** One in capitals lists its latest episode first. */
function seasonOf(id: string): SeriesObject {
  const season = new SeriesObject(id, id, new BaseMetadata(), SeriesType.Season);
  season.episodeSortDescending = /[A-Z]/.test(id);
  return season;
}

// The requests show how the end is found. "abcde" fills a page of 5, so a second, empty one must
// be read: two such seasons take 4. For "ab", "cdefghijk" and "l" it is 1 + 2 + 1, and the two
// episodes of the first season wait for three of the second.
it.each([
  { seasons: ['abc', 'defg'], pages: 'abcde fg', requests: 2 },
  { seasons: [], pages: '-', requests: 0 },
  { seasons: ['abcde', 'fghij'], pages: 'abcde fghij -', requests: 4 },
  { seasons: ['ab', 'cdefghijk', 'l'], pages: 'abcde fghij kl', requests: 4 },
  { seasons: ['ab', 'CD'], pages: 'abDC', requests: 2 },
  { seasons: ['ab', 'CD'], descendingOrder: false, pages: 'abCD', requests: 2 },
  { seasons: ['ab', 'CD'], descendingOrder: true, pages: 'baDC', requests: 2 },
  { seasons: ['ab?cdef'], pages: 'abcde f', requests: 2 },
])('cuts the seasons $seasons into the pages $pages', async ({ seasons, descendingOrder, pages, requests }) => {
  const { adapter, http } = await createBackOffice();
  const episodes = adapter.getEpisodesFromSeasons(seasons.map(seasonOf), { pageSize: 5, descendingOrder });
  expect(await spellPages(episodes)).toBe(pages);
  expect(http.requests).toHaveLength(requests);
});

// The first page holds "a" and a broken item. It is full as answered, so reading goes on although
// only one episode is left of it.
it('reads on behind a page with an episode that it must leave out', async () => {
  const { adapter } = await createBackOffice();
  expect(await spellPages(adapter.getSeasonEpisodesById('a?bcd', { pageSize: 2 }))).toBe('a bc d');
});

// The first page must still arrive, and the failure only with the second. In the joined case it
// comes from the next season.
it('does not take an outage for the end of a series', async () => {
  const { adapter } = await createBackOffice();
  const query = { pageSize: 2 };
  for (const pages of [
    adapter.getSeasonEpisodesById('ab!', query),
    adapter.getEpisodesFromSeasons([seasonOf('ab'), seasonOf('!')], query),
  ]) {
    expect((await pages.next()).value).toHaveLength(2);
    await expect(pages.next()).rejects.toMatchObject({ type: MWErrorType.BOBadResponse });
  }
  await expect(adapter.getSeriesSeasonsById('!')).rejects.toMatchObject({ type: MWErrorType.BOBadResponse });
});

it('refuses pages of no episodes, which would never end', async () => {
  const { adapter } = await createBackOffice();
  const query = { pageSize: 0 };
  // Making the generator throws nothing: its body, and so the check, runs at the first call of
  // next.
  for (const pages of [
    adapter.getSeriesEpisodesById('a', query),
    adapter.getEpisodesFromSeasons([seasonOf('a')], query),
  ]) {
    await expect(pages.next()).rejects.toMatchObject({ type: MWErrorType.InvalidParameter });
  }
});
