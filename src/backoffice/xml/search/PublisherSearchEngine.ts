import type { Fields } from '../../../core/lenient';
import { idOf } from '../../../core/lenient';
import { unique } from '../../../core/lists';
import { Log } from '../../../core/log';
import type { SearchResult } from '../../../model/catalog/search';
import { AvailabilityInTime, SearchSource } from '../../../model/catalog/search';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { adapterContext } from '../../core/AdapterContext';
import type { LimitedQuery } from '../../core/searchWhenLoaded';
import { airedTitleFromJson } from '../mappers/airedTitleMapper';
import { channelsFromJson } from '../mappers/channelMapper';
import { itemsOf } from '../mappers/itemsOf';
import { recordingFromJson } from '../mappers/recordingMapper';
import { seriesFromJson } from '../mappers/seriesMapper';
import type { QuorinAdapter } from '../QuorinAdapter';
import type { Question } from '../QuorinRequest';
import { hasWords, searchChannels, searchGuide, searchOnDemand, searchRecordings } from '../queries/search';

const { Past, Current, Future } = AvailabilityInTime;

/** Asks for all lists of a search side by side. One that fails leaves the others alone. */
export class PublisherSearchEngine {
  constructor(private readonly adapter: Pick<QuorinAdapter, 'requester' | 'facts'>) {}

  search(query: LimitedQuery): SearchResult {
    const asks = (source: SearchSource) => query.sources.includes(source);
    if (!hasWords(query.phrase)) return {};
    const areInSummary = asks(SearchSource.EpgSummary) && query.showRecordingsInTV;
    const recordings = asks(SearchSource.Pvr) || areInSummary ? this.searchRecordings(query) : undefined;
    return {
      ...(asks(SearchSource.Channel) && { channel: this.searchChannels(query) }),
      ...(asks(SearchSource.Epg) && {
        epgPast: this.searchGuide(query, Past),
        epgNow: this.searchGuide(query, Current),
        epgFuture: this.searchGuide(query, Future),
      }),
      ...(asks(SearchSource.EpgSummary) && {
        epgSummary: this.summarizeGuide(query, areInSummary ? recordings : undefined),
      }),
      ...(asks(SearchSource.Pvr) && { epgPvr: recordings }),
      ...(asks(SearchSource.Vod) && { vod: this.searchOnDemand(query) }),
    };
  }

  private ask(question: Question): Promise<Fields> {
    return this.adapter.requester.ask((facts) => ({ ...question(facts), secret: true }));
  }

  private async searchChannels(query: LimitedQuery): Promise<MediaObject[]> {
    return channelsFromJson(await this.ask(searchChannels(query))).filter(({ isVirtual }) => !isVirtual);
  }

  private async searchOnDemand(query: LimitedQuery): Promise<MediaObject[]> {
    const answer = await this.ask(searchOnDemand(query));
    return foldSeries(
      itemsOf(answer, 'Titles', 'Title').map((title) => ({ title, results: [airedTitleFromJson(title)] })),
    );
  }

  private async searchGuide(query: LimitedQuery, when: AvailabilityInTime): Promise<MediaObject[]> {
    return foldSeries(await this.findAirings(query, when));
  }

  /** Without channels there are none. */
  private async findAirings(query: LimitedQuery, when: AvailabilityInTime): Promise<Found[]> {
    if (this.adapter.facts.lineUp.length === 0) return [];
    const answer = await this.ask(searchGuide(query, when));
    return itemsOf(answer, 'Titles', 'Title').map((title) => ({ title, results: airedTitleFromJson(title).events }));
  }

  /** As the programmes that they are of. */
  private async searchRecordings(query: LimitedQuery): Promise<MediaObject[]> {
    if (!adapterContext.settings.isNPVREnabled) return [];
    const answer = await this.ask(searchRecordings(query));
    return foldSeries(
      recordingsIn(answer).map((recording) => {
        const [title = {}] = itemsOf(recording, 'Titles', 'Title');
        return { title, results: [recordingFromJson(recording).event].filter(isEvent) };
      }),
    );
  }

  private async summarizeGuide(query: LimitedQuery, recordings?: Promise<MediaObject[]>): Promise<MediaObject[]> {
    const { limit } = query;
    const half = { ...query, limit: Math.ceil(limit / 2) };
    // What can be watched now is a press away, also where two episodes of a series are on.
    const findEach = async (when: AvailabilityInTime) =>
      (await this.findAirings(half, when)).flatMap(({ results }) => results);
    const lists = await Promise.all([
      findEach(Current),
      findEach(Past),
      recordings?.catch((error: unknown) => {
        Log.warn('PublisherSearchEngine', 'The recordings can not be searched', error);
        return [];
      }) ?? [],
      this.searchGuide(half, Future),
    ]);
    return unique(lists.flat(), 'id').slice(0, limit);
  }
}

/** They stand by themselves, or with the titles that they are of. */
function recordingsIn(answer: Fields): Fields[] {
  const ofTitles = itemsOf(answer, 'RecordedTitles', 'RecordedTitle').flatMap((recorded) =>
    itemsOf(recorded, 'Recordings', 'Recording').map((recording) => ({ ...recording, Titles: recorded.Titles })),
  );
  return [...ofTitles, ...itemsOf(answer, 'Recordings', 'Recording')];
}

interface Found {
  readonly title: Fields;
  readonly results: readonly MediaObject[];
}

/** A series of which several episodes match is shown once, in the place of the first. */
function foldSeries(found: readonly Found[]): MediaObject[] {
  const groups = new Map<string, { readonly series?: Fields; readonly results: MediaObject[] }>();
  for (const { title, results } of found) {
    const [season] = itemsOf(title, 'SeriesCollection', 'Series');
    const series = season && (itemsOf(season, 'ParentSeriesCollection', 'Series')[0] ?? season);
    const key = series ? `series ${idOf(series.id)}` : idOf(title.id);
    const group = groups.get(key) ?? { series, results: [] };
    group.results.push(...results);
    groups.set(key, group);
  }
  return [...groups.values()].flatMap(({ series, results }) =>
    series && results.length > 1 ? seriesFromJson(series) : results,
  );
}
