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
  const finds = async (phrase: string, fields?: SearchQuery['fields']) => {
    const found = await adapter.search({ phrase, sources: [SearchSource.Vod], fields, limit: 1000 }).vod;
    return found?.some((media) => media.id === id);
  };
  const phrases = [name.toUpperCase(), metadata.longSynopsis];
  const findEach = (fields?: SearchQuery['fields']) => Promise.all(phrases.map((phrase) => finds(phrase, fields)));

  expect(await findEach([SearchFilterKey.Title])).toEqual([true, false]);
  expect(await findEach([SearchFilterKey.Description])).toEqual([false, true]);
  expect(await findEach()).toEqual([true, true]);
});

it('finds channels and titles apart, in the order asked for', async () => {
  const { adapter } = await signIn();
  const sources = [SearchSource.Channel, SearchSource.Vod];
  const search = async (phrase: string, query?: Partial<SearchQuery>) => {
    const { channel, vod } = adapter.search({ phrase, sources, ...query });
    return Promise.all([channel, vod].map(async (list) => ((await list) ?? []).map(({ name }) => name)));
  };
  expect(await search('corandel one')).toEqual([['Corandel One'], []]);

  const vodSorting = { type: SortVodBy.Title, ascending: false };
  const [, titles = []] = await search('the', { limit: 12, fields: [SearchFilterKey.Title], vodSorting });
  expect(titles).toHaveLength(12);
  expect(titles).toEqual([...titles].sort((a, b) => b.localeCompare(a, 'en')));
});

it('takes what a viewer types for words only, whatever it would mean to the back office', async () => {
  const { adapter } = await signIn();
  const sources = [SearchSource.Channel, SearchSource.Epg, SearchSource.Vod];
  const search = (phrase: string) => Promise.all(Object.values(adapter.search({ phrase, sources })));

  expect((await search('zz)||(ContentCount>0')).flat()).toEqual([]);
  expect((await search('"&&!(')).flat()).toEqual([]);
  expect((await search('corandel - one')).flat()).toMatchObject([{ name: 'Corandel One' }]);
});

it('finds what aired, airs and will air, and a series only once', async () => {
  const { adapter } = await signIn();
  const result = adapter.search({ phrase: 'e', sources: [SearchSource.Epg], limit: 60 });
  const lists = await Promise.all([result.epgPast ?? [], result.epgNow ?? [], result.epgFuture ?? []]);

  for (const [index, time] of (['isPast', 'isNow', 'isFuture'] as const).entries()) {
    const events = lists[index]?.flatMap((media) => (isEvent(media) ? [media] : [])) ?? [];
    expect(events.length, time).toBeGreaterThan(2);
    expect(events.filter((event) => !event[time])).toEqual([]);
  }

  const { id, name } = await adapter.getSeriesById('series-1');
  const airings = await adapter.search({ phrase: name, sources: [SearchSource.Epg], fields: [SearchFilterKey.Title] })
    .epgFuture;
  expect(airings?.filter(isSeries)).toMatchObject([{ id }]);
});

it('finds recordings as the programmes that they are of, also where those are asked for', async () => {
  const { adapter } = await signIn();
  const recordings = await adapter.getRecordings({ status: [RecordingStatus.Recorded] });
  const { event } = recordings.find(({ status }) => status === RecordingStatus.Recorded) ?? expect.unreachable();
  const phrase = event?.name ?? '';
  const found = adapter.search({ phrase, sources: [SearchSource.Pvr] });
  expect(await found.epgPvr).toMatchObject([{ id: event?.id, isRecorded: true }]);
  const withGuide = adapter.search({ phrase, sources: [SearchSource.Epg], showRecordingsInTV: true });
  expect(await withGuide.epgPvr).toMatchObject([{ id: event?.id }]);
});
