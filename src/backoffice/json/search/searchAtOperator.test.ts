/*
 * Searches the demo operator's catalogue through a signed-in adapter, with no scripted answers.
 * Instead of fixed lists, most checks take a known film or series from the same catalogue and look
 * for it, or test a property that every result must have, such as its order or its place in time.
 * Each test signs in anew.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { mw } from '../../../core/mw';
import type { SearchQuery } from '../../../model/catalog/search';
import { SearchFilterKey, SearchSource } from '../../../model/catalog/search';
import { SortVodBy } from '../../../model/catalog/sorting';
import { isEvent, isSeries } from '../../../model/media/guards';
import { getCreditsFullName } from '../../../model/media/metadataFacts';
import { stopCalendar } from '../../../testing/stopCalendar';

beforeEach(stopCalendar);

// Vitest lifts this call above the imports, so the flag is already true when other modules read
// it. The rest of the module stays real.
vi.mock(import('../../../platform/capabilities'), async (importOriginal) => ({
  ...(await importOriginal()),
  isReelsSupported: true,
}));

const signIn = () => signedInAtOperator(DEMO_ACCOUNTS.demo);

it('finds films by title, by people and by synopsis, each only where it is asked to look', async () => {
  const { adapter } = await signIn();
  const { id, name, metadata } = await adapter.getTitleById('film-7');
  const director = getCreditsFullName(metadata.directors[0] ?? expect.unreachable());
  const finds = async (phrase: string, fields?: SearchQuery['fields']) => {
    // The high limit keeps the film from being missed just because it ranks low.
    const found = await adapter.search({ phrase, sources: [SearchSource.Vod], fields, limit: 1000 }).vod;
    return found?.some((media) => media.id === id);
  };
  // The order here is that of the expected triples below: title, director, synopsis. The capitals
  // check that case doesn't matter.
  const phrases = [name.toUpperCase(), director, metadata.longSynopsis];
  const findEach = (fields?: SearchQuery['fields']) => Promise.all(phrases.map((phrase) => finds(phrase, fields)));

  expect(await findEach([SearchFilterKey.Title])).toEqual([true, false, false]);
  expect(await findEach([SearchFilterKey.CastAndCrew])).toEqual([false, true, false]);
  expect(await findEach([SearchFilterKey.Description])).toEqual([false, false, true]);
  expect(await findEach()).toEqual([true, true, true]);
});

it('finds channels, titles and reels apart, in the order and the language asked for', async () => {
  const { adapter } = await signIn();
  const sources = [SearchSource.Channel, SearchSource.Vod];
  const search = async (phrase: string, query?: Partial<SearchQuery>) => {
    const { channel, vod } = adapter.search({ phrase, sources, ...query });
    return Promise.all([channel, vod].map(async (list) => ((await list) ?? []).map(({ name }) => name)));
  };
  expect(await search('corandel o')).toEqual([['Corandel One'], []]);
  // Goes straight to the adapter's raw query, so the JSON is checked as it arrives, before any
  // mapping.
  expect(await adapter.sendSearchQuery(SearchSource.Reel, 'e', { size: 2 })).toMatchObject({
    content: [{ assetType: 'reel' }, { assetType: 'reel' }],
  });

  const vodSorting = { type: SortVodBy.Title, ascending: false };
  const [, titles = []] = await search('the', { limit: 12, fields: [SearchFilterKey.Title], vodSorting });
  expect(titles).toHaveLength(12);
  // Sorts a copy, because sort works in place and would otherwise compare the list with itself.
  expect(titles).toEqual([...titles].sort((a, b) => b.localeCompare(a, 'en')));

  // The language is shared state that later requests read, so the switch comes after the English
  // checks.
  Object.assign(mw.language, { uiLanguage: 'he' });
  expect(await search('דקה של שקט')).toEqual([[], ['דקה של שקט']]);
});

it('finds what aired, airs and will air, the earliest first, and a series only once', async () => {
  const { adapter } = await signIn();
  const result = adapter.search({ phrase: 'e', sources: [SearchSource.Epg], limit: 60 });
  const lists = await Promise.all([result.epgPast ?? [], result.epgNow ?? [], result.epgFuture ?? []]);

  // The flags stand in the order of the lists above, so the index pairs each list with its time.
  for (const [index, time] of (['isPast', 'isNow', 'isFuture'] as const).entries()) {
    // Series and other titles carry no airing time, so only events are checked.
    const events = lists[index]?.flatMap((media) => (isEvent(media) ? [media] : [])) ?? [];
    const starts = events.map(({ start }) => start.getTime());
    // Without a minimum the checks below would pass on an empty list.
    expect(events.length, time).toBeGreaterThan(5);
    // No event may lie outside its time, and none may be of an episode, since those give way to
    // the episode or its series.
    expect(events.filter((event) => !event[time] || event.title.episode)).toEqual([]);
    expect(starts).toEqual([...starts].sort((a, b) => a - b));
  }

  const { id, name } = await adapter.getSeriesById('series-1');
  const airings = await adapter.search({ phrase: name, sources: [SearchSource.Epg], fields: [SearchFilterKey.Title] })
    .epgFuture;
  // Matching an array also compares its length, so a second copy of the series would fail.
  expect(airings?.filter(isSeries)).toMatchObject([{ id }]);
});
