import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import type { RootReporter, RootReporterBuilder } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { delay } from '../../core/timers';
import type { SearchList, SearchQuery, SearchResult } from '../../model/catalog/search';
import { SearchSource } from '../../model/catalog/search';
import { SortAllResultsBy } from '../../model/catalog/sorting';
import { TitleObject } from '../../model/media/TitleObject';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { addToSearchHistory } from './addToSearchHistory';
import { Search } from './Search';
import { combineLists, findSearchSources, findTabSearch } from './searchLists';

const { Channel, Epg, EpgSummary, Pvr, Reel, Vod } = SearchSource;

const film = (id: string) => new TitleObject(id, id);
const queryOf = (phrase: string): SearchQuery => ({ phrase, sources: [Channel, Vod] });

describe('a search', () => {
  const asked: string[] = [];
  const reports: string[] = [];
  /** How long each list takes; a negative one fails. */
  let answers: { readonly [List in SearchList]?: number };

  function setUp() {
    const search = new Search();
    onTestFinished(() => search.reset());
    const found = () => [...(search.getState().lists ?? [])].map(([name, items]) => `${name}: ${items[0]?.id}`);
    return { search, found, type: (text: string) => search.search(queryOf(text)) };
  }

  beforeEach(() => {
    bindFakePlatform();
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    asked.length = reports.length = 0;
    answers = { channel: 10, vod: 20 };
    const answer = async (phrase: string, ms: number) => {
      await delay(Math.abs(ms));
      if (ms < 0) throw new MWError(MWErrorType.HttpTimeout);
      return [film(phrase)];
    };
    const search = ({ phrase }: SearchQuery): SearchResult => {
      asked.push(phrase);
      return Object.fromEntries(Object.entries(answers).map(([list, ms]) => [list, answer(phrase, ms)]));
    };
    bindFakeMiddleware({ catalog: { search } });
    const notifyUIEvent = (name: UIEvent) => void reports.push(name);
    boProxy.reportersBuilder = { reporter: { notifyUIEvent } as RootReporter } as RootReporterBuilder;
  });

  it('begins when the typing pauses, with the whole word, and shows each list as it comes', async () => {
    const { found, type } = setUp();
    for (const text of ['win', 'wint', 'winter']) {
      type(text);
      await vi.advanceTimersByTimeAsync(200);
    }
    await vi.advanceTimersByTimeAsync(115);
    expect([asked, found()]).toEqual([['winter'], ['channel: winter']]);
    await vi.advanceTimersByTimeAsync(10);
    expect(found()).toEqual(['channel: winter', 'vod: winter']);
    expect(reports).toEqual([UIEvent.SearchStarted, UIEvent.SearchFinished]);
  });

  it('shows nothing of a phrase that was typed over or cleared, however late its lists come', async () => {
    answers = { vod: 3000 };
    const { search, found, type } = setUp();
    type('old');
    await vi.advanceTimersByTimeAsync(1000);
    answers = { vod: 10 };
    type('new');
    await vi.advanceTimersByTimeAsync(5000);
    expect(found()).toEqual(['vod: new']);

    type('gone');
    await vi.advanceTimersByTimeAsync(305);
    search.reset();
    await vi.advanceTimersByTimeAsync(5000);
    expect([found(), search.getState().pending.size]).toEqual([[], 0]);
    expect(reports.filter((name) => name === UIEvent.SearchCanceled)).toHaveLength(2);
  });

  it('tells a failure from an empty answer, and finds again', async () => {
    answers = { channel: -10, vod: 20 };
    const { search, found, type } = setUp();
    type('lion');
    await vi.advanceTimersByTimeAsync(400);
    expect([found(), search.getState().failed]).toEqual([['vod: lion'], new Set(['channel'])]);
    answers = { channel: 10 };
    search.searchAgain();
    await vi.advanceTimersByTimeAsync(10);
    expect([found(), search.getState().failed]).toEqual([['channel: lion'], new Set()]);
    expect(reports).toContain(UIEvent.SearchFailed);
  });

  it('asks by itself for the lists that have failed, until there is another search', async () => {
    answers = { channel: -10, vod: 20 };
    const { search, found, type } = setUp();
    type('lion');
    await vi.advanceTimersByTimeAsync(400);
    answers = { channel: 10, vod: -20 };
    await vi.advanceTimersByTimeAsync(5000);
    expect([found(), search.getState().failed]).toEqual([['vod: lion', 'channel: lion'], new Set()]);
    expect(reports).toEqual([UIEvent.SearchStarted, UIEvent.SearchFailed]);

    type('tiger');
    await vi.advanceTimersByTimeAsync(400);
    search.reset();
    asked.length = 0;
    await vi.advanceTimersByTimeAsync(60_000);
    expect(asked).toEqual([]);
  });

  it('looks only once for what is asked for again in the middle of the typing', async () => {
    const { search, type } = setUp();
    type('lion');
    search.searchAgain();
    await vi.advanceTimersByTimeAsync(400);
    expect(asked).toEqual(['lion']);
  });

  it('has found nothing where there is nobody to ask', async () => {
    answers = {};
    const { search, type } = setUp();
    type('lion');
    await vi.advanceTimersByTimeAsync(400);
    expect(search.getState().lists).toEqual(new Map());
  });

  it('adds what a tab asks for to what is there', async () => {
    const { search, found, type } = setUp();
    type('lion');
    await vi.advanceTimersByTimeAsync(400);
    answers = { reel: 10 };
    search.search({ phrase: 'cub', sources: [Reel] }, { addsToLast: true, startsAtOnce: true });
    await vi.advanceTimersByTimeAsync(10);
    expect(found()).toEqual(['channel: lion', 'vod: lion', 'reel: cub']);
  });
});

it.each([
  { tabs: ['tv', 'movies'], expected: [EpgSummary, Vod] },
  { tabs: ['movies', 'all', 'unknown'], expected: [EpgSummary, Pvr, Vod, Channel] },
  { tabs: ['reels', 'unknown', 'recordings'], expected: [Pvr] },
  { tabs: ['tv'], expected: [Epg] },
])('asks for $expected under the tabs $tabs', ({ tabs, expected }) => {
  expect(findSearchSources(tabs, { isReelsSupported: false, hasTimeFilter: true })).toEqual(expected);
});

it('asks once for all that a tab shows', () => {
  const nothing = { lists: undefined, pending: new Set<SearchList>(), failed: new Set<SearchList>() };
  const all = { sources: [Epg], limit: 33 };
  const lists = new Map([['epgNow', []]] as const);
  expect(findTabSearch('tv', nothing)).toEqual(all);
  expect(findTabSearch('tv', { ...nothing, lists })).toBeUndefined();
  expect(findTabSearch('tv', { ...nothing, lists, failed: new Set(['epgPast']) })).toEqual(all);
  expect(findTabSearch('tv', { ...nothing, lists: new Map([['epgPvr', []]] as const) })).toEqual(all);
  expect(findTabSearch('movies', { ...nothing, pending: new Set(['vod']) })).toBeUndefined();
  expect(findTabSearch('all', nothing)).toBeUndefined();
});

it('shows each item once, where it came first, and the recordings among the programmes', () => {
  const lists = new Map([
    ['vod', [film('b'), film('a')]],
    ['epgPvr', [film('c')]],
    ['epgSummary', [film('a'), film('d')]],
  ] as const);
  const idsOf = (type: SortAllResultsBy, isMerged: boolean) =>
    combineLists(lists, { type }, isMerged)
      .map(({ id }) => id)
      .join('');
  expect(idsOf(SortAllResultsBy.Name, true)).toBe('abd');
  expect(idsOf(SortAllResultsBy.Relevance, false)).toBe('bacd');
});

it.each([
  { history: ['wars', 'star'], phrase: 'star wars', expected: ['star wars', 'star'] },
  { history: ['star wars'], phrase: 'star', expected: ['star', 'star wars'] },
  { history: ['star', 'star wars'], phrase: 'star wars', expected: ['star wars'] },
  { history: ['5', '4', '3', '2', '1'], phrase: '6', expected: ['6', '5', '4', '3', '2'] },
])('remembers "$phrase" as $expected', ({ history, phrase, expected }) => {
  expect(addToSearchHistory(history, phrase)).toEqual(expected);
});
