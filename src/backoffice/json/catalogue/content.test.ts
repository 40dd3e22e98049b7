import { expect, it } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { HOUR_MS } from '../../../core/time';
import { ContentQueryFlags } from '../../../model/catalog/ContentFilter';
import { SortVodBy } from '../../../model/catalog/sorting';
import { ChannelObject } from '../../../model/media/ChannelObject';
import type { SentRequest } from '../../../platform/fake/ScriptedHttp';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import { createScriptedJsonAdapter } from '../../../testing/scriptedAdapters';
import { spellPages } from '../../../testing/spellPages';

const filter = (value: string) => ({ value, isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0 });
const film = (uid: string) => ({ uid, assetType: 'movie' });

/** Answers the page that is asked for, as a back office does. */
function catalogueOf(assets: unknown[]) {
  return ({ url }: SentRequest) => {
    const query = new URL(url).searchParams;
    const size = Number(query.get('size'));
    const start = (Number(query.get('page')) - 1) * size;
    return jsonResponse({ content: assets.slice(start, start + size) });
  };
}

it.each([
  { when: 'a short page', count: 7, pages: 'abc def g', requests: 3 },
  { when: 'an empty page', count: 6, pages: 'abc def -', requests: 3 },
  { when: 'a limit inside a page', count: 9, mediaLimit: 5, pages: 'abc de', requests: 2 },
  { when: 'a limit at the end of a page', count: 9, mediaLimit: 6, pages: 'abc def', requests: 2 },
  { when: 'a limit below one page', count: 9, mediaLimit: 2, pages: 'ab', requests: 1 },
  { when: 'the last item, as a limit of 0 is none', count: 4, mediaLimit: 0, pages: 'abc d', requests: 2 },
  { when: 'the limit, from a later page', count: 9, pageNumber: 1, mediaLimit: 7, pages: 'def g', requests: 2 },
  { when: 'once, from beyond the limit', count: 9, pageNumber: 2, mediaLimit: 5, pages: '-', requests: 0 },
])('ends the content at $when', async ({ count, mediaLimit, pageNumber, pages, requests }) => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('usercontext', catalogueOf([...'abcdefghi'].slice(0, count).map(film)));
  const options = { pageSize: 3, pageNumber, swimlaneLimits: { mediaLimit } };
  expect(await spellPages(adapter.getContent([filter('films')], options))).toBe(pages);
  expect(http.requests).toHaveLength(requests);
});

it('reads on after a page from which it left out unknown and broken items', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('usercontext', catalogueOf([{ uid: 'x', assetType: 'hologram' }, film('a'), null, film('b')]));
  expect(await spellPages(adapter.getContent([filter('films')], { pageSize: 3 }))).toBe('a b');
});

it.each([
  ['is refused', jsonResponse({}, 500)],
  ['holds no list', jsonResponse({ content: 'soon' })],
])('fails, and does not end the list, when a page %s', async (_, answer) => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('usercontext', jsonResponse({ content: [film('a')] }), answer);
  const pages = adapter.getContent([filter('films')], { pageSize: 1 });
  await pages.next();
  await expect(pages.next()).rejects.toMatchObject({ type: MWErrorType.BOBadResponse });
});

it("asks with the filters' last segments, the order, the fields and a child's rating limit", async () => {
  const { adapter, http } = await createScriptedJsonAdapter({ viewer: { showsAdultContent: false } });
  http.on('usercontext', catalogueOf([]));
  const options = {
    pageSize: 20,
    pageNumber: -3,
    sorting: { type: SortVodBy.ProductionYear, ascending: false },
    contentQueryFlags: ContentQueryFlags.ShortSynopsis,
    filterParameters: { 'parameters[startTime:range]': 'today' },
  };
  await adapter.getContent([filter('root/vod/new'), filter('a?b')], options).next();

  const { pathname, searchParams } = new URL(http.requests[0]?.url ?? '');
  expect(pathname).toMatch(/\/usercontext\/new,a%3Fb$/);
  expect(Object.fromEntries(searchParams)).toEqual({
    language: 'en',
    fields: expect.stringMatching(/^assetType,.*,gameTime,description$/),
    page: '1',
    size: '20',
    sort: 'releaseYear-desc',
    'parameters[startTime:range]': 'today',
  });
  expect(http.requests[0]?.headers).toMatchObject({ 'X-Parental-Rating': 'Board,R' });
});

it('fills the pages of what is on now in the order of the line-up, past channels that show nothing', async () => {
  const channels = [...'abcde'].map((id, lcn) => new ChannelObject(id, id, id, lcn));
  const { adapter, http } = await createScriptedJsonAdapter({ channels });
  const time = (hours: number) => new Date(Date.now() + hours * HOUR_MS).toISOString();
  const stationOf = (id: string) => ({
    uid: id,
    events: [
      { uid: 'over', stationUid: id, startTime: time(-2), endTime: time(-1) },
      { uid: id.toUpperCase(), stationUid: id, startTime: time(id === 'b' ? 0.5 : -1), endTime: time(1) },
    ],
  });
  http.on('epg/grid', ({ url }) =>
    jsonResponse(new URL(url).searchParams.get('stationIds')?.split(',').reverse().map(stationOf)),
  );
  expect(await spellPages(adapter.getOnNow(3))).toBe('ACD E');
});

it('a trailer is for everybody, also where the back office knows of no right to it', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('order/public/access', jsonResponse({ status: 'unavailable' }));
  const isOpen = async (assetType: string) => {
    http.on('search/public/asset', jsonResponse({ uid: 'a', assetType }));
    return (await adapter.getTitleById('a')).isPlayAllowed();
  };
  expect([await isOpen('trailer'), await isOpen('movie')]).toEqual([true, false]);
});
