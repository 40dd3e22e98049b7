/*
 * Runs real searches through an adapter that is signed in at the demo operator, and checks which
 * lists come back and what is in them. `search` returns at once with an object that holds one
 * promise per list (`vod`, `channel`, `epgPast` and so on), so a test either takes the list it
 * needs or awaits them together through `Object.values` or `Object.entries`. Each test signs in
 * for itself and shares no adapter with the others. Several look up a title, series, recording or
 * channel through the adapter first, and then expect the search to find that same one.
 */
import { beforeEach, expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtXmlOperator } from '../../../../operator/testing/adapterAtOperator';
import type { SearchQuery } from '../../../model/catalog/search';
import { SearchFilterKey, SearchSource } from '../../../model/catalog/search';
import { SortVodBy } from '../../../model/catalog/sorting';
import { isEvent, isSeries } from '../../../model/media/guards';
import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import { stopCalendar } from '../../../testing/stopCalendar';

beforeEach(stopCalendar);

const signIn = () => signedInAtXmlOperator(DEMO_ACCOUNTS.demo);

it('finds films by title, by people and by synopsis, each only where it is asked to look', async () => {
  const { adapter } = await signIn();
  const { id, name, metadata } = await adapter.getTitleById('film-7');
  // Compares ids, as another title may bear a like name. The high limit keeps the film from being
  // cut off a long list. A missing list gives undefined, which equals neither true nor false, so
  // it can't pass for "not found".
  const finds = async (phrase: string, fields?: SearchQuery['fields']) => {
    const found = await adapter.search({ phrase, sources: [SearchSource.Vod], fields, limit: 1000 }).vod;
    return found?.some((media) => media.id === id);
  };
  // The answers keep this order: `[true, false]` means that the title was found and the synopsis
  // was not. The title goes in upper case to show that case doesn't matter.
  const phrases = [name.toUpperCase(), metadata.longSynopsis];
  const findEach = (fields?: SearchQuery['fields']) => Promise.all(phrases.map((phrase) => finds(phrase, fields)));

  expect(await findEach([SearchFilterKey.Title])).toEqual([true, false]);
  expect(await findEach([SearchFilterKey.Description])).toEqual([false, true]);
  expect(await findEach()).toEqual([true, true]);
});

it('finds channels and titles apart, in the order asked for, and logs no phrase', async () => {
  const { adapter, log } = await signIn();
  const sources = [SearchSource.Channel, SearchSource.Vod];
  // Gives the names of the channels first and of the titles second, with an empty list where the
  // adapter returns none. `query` is spread last, so it can override the sources too.
  const search = async (phrase: string, query?: Partial<SearchQuery>) => {
    const { channel, vod } = adapter.search({ phrase, sources, ...query });
    return Promise.all([channel, vod].map(async (list) => ((await list) ?? []).map(({ name }) => name)));
  };
  expect(await search('corandel one')).toEqual([['Corandel One'], []]);
  expect(log()).not.toContain('^corandel');

  const vodSorting = { type: SortVodBy.Title, ascending: false };
  // The skipped first entry is the channels' list. Getting exactly 12 shows that the limit was
  // filled, and it keeps the comparison of order below from passing on an empty list.
  const [, titles = []] = await search('the', { limit: 12, fields: [SearchFilterKey.Title], vodSorting });
  expect(titles).toHaveLength(12);
  // Sorts a copy, since `sort` works in place and would otherwise compare the list with itself.
  // `b` before `a` makes it descending.
  expect(titles).toEqual([...titles].sort((a, b) => b.localeCompare(a, 'en')));
});

it('takes what a viewer types for words only, whatever it would mean to the back office', async () => {
  const { adapter } = await signIn();
  const sources = [SearchSource.Channel, SearchSource.Epg, SearchSource.Vod];
  const search = (phrase: string) => Promise.all(Object.values(adapter.search({ phrase, sources })));

  // Read as a condition, the part after `||` could match a great deal; read as words, it matches
  // nothing.
  expect((await search('zz)||(ContentCount>0')).flat()).toEqual([]);
  // Nothing but signs leaves no word to look for, and that must find nothing rather than
  // everything.
  expect((await search('"&&!(')).flat()).toEqual([]);
  // A lone hyphen between the words doesn't spoil the match. `toMatchObject` also compares the
  // length of an array, so this is the one hit in all three sources.
  expect((await search('corandel - one')).flat()).toMatchObject([{ name: 'Corandel One' }]);
});

it('finds what aired, airs and will air, and a series only once', async () => {
  const { adapter } = await signIn();
  // A single common letter matches enough programmes to fill all three lists.
  const result = adapter.search({ phrase: 'e', sources: [SearchSource.Epg], limit: 60 });
  // In the same order as the flags in the loop below, which pairs them by index.
  const lists = await Promise.all([result.epgPast ?? [], result.epgNow ?? [], result.epgFuture ?? []]);

  for (const [index, time] of (['isPast', 'isNow', 'isFuture'] as const).entries()) {
    const events = lists[index]?.flatMap((media) => (isEvent(media) ? [media] : [])) ?? [];
    // Without this, the next expectation would hold for an empty list as well.
    expect(events.length, time).toBeGreaterThan(2);
    expect(events.filter((event) => !event[time])).toEqual([]);
  }

  const { id, name } = await adapter.getSeriesById('series-1');
  const { epgFuture, ...others } = adapter.search({
    phrase: name,
    sources: [SearchSource.Epg],
    fields: [SearchFilterKey.Title],
  });
  // One entry is expected, however many episodes are still to come.
  expect((await epgFuture)?.filter(isSeries)).toMatchObject([{ id }]);
  // Awaited so that no request outlives the test and a failing one is noticed.
  await Promise.all(Object.values(others));
  const { epgSummary } = adapter.search({ phrase: name, sources: [SearchSource.EpgSummary] });
  // The summary, by contrast, names the single showings.
  expect((await epgSummary)?.filter(isEvent).length).toBeGreaterThan(1);
});

// Runs once with everything that the operator offers and once without `Root.RecordedTitles`, where
// the recordings have to come from another endpoint.
it.each([{ lacks: [] }, { lacks: ['Root.RecordedTitles'] }])(
  'finds recordings as the programmes that they are of, also where only those are asked for, and if it $lacks',
  async ({ lacks }) => {
    const { adapter, control } = await signedInAtXmlOperator(DEMO_ACCOUNTS.demo, { lacks });
    const phrase = 'Postcards for Edda';
    const recordings = await adapter.getRecordings({ status: [RecordingStatus.Recorded] });
    // Of what has aired, the guide's own answer names another showing.
    const { event } = recordings.find(({ name }) => name === phrase) ?? expect.unreachable();
    const recorded = expect.objectContaining({ id: event?.id, isRecorded: true });
    const search = async (...sources: SearchSource[]) => {
      // Turns the object of promises into one of settled lists under the same names, so that an
      // expectation can also tell which lists there are.
      const found = Object.entries(adapter.search({ phrase, sources, showRecordingsInTV: true }));
      return Object.fromEntries(await Promise.all(found.map(async ([name, list]) => [name, await list])));
    };
    // `toEqual` allows no other filled list here, while `toMatchObject` below lets the guide's own
    // lists stand beside the recordings.
    expect(await search(SearchSource.Pvr)).toEqual({ epgPvr: [recorded] });
    expect(await search(SearchSource.Epg)).toMatchObject({ epgPvr: [recorded] });
    const { epgSummary } = await search(SearchSource.EpgSummary);
    expect(epgSummary).toContainEqual(recorded);

    // Has to be the endpoint that this run really asks, or the failure caused below would touch
    // nothing.
    const endpoint = lacks.length > 0 ? 'Recordings' : 'RecordedTitles';
    await control.cause({ kind: 'status', status: 500, service: 'quorin', endpoint });
    const { epgSummary: others } = await search(SearchSource.EpgSummary);
    // With the recordings out of order, the search still answers with what else it found.
    expect(others.length).toBeGreaterThan(0);
    expect(others).not.toContainEqual(recorded);
  },
);

it('finds whatever channel the guide has, also one that is paid for by the programme', async () => {
  const { adapter, channels } = await signIn();
  const ringside = channels.find(({ name }) => name === 'Arenza Ringside') ?? expect.unreachable();
  const { channel } = adapter.search({ phrase: 'arenza', sources: [SearchSource.Channel] });
  // Compares whole channels: the search must give the same one as the channel list does.
  expect(await channel).toContainEqual(ringside);
});
