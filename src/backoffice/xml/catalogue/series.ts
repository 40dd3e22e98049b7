import { inGroups } from '../../../core/inGroups';
import { fieldsOf } from '../../../core/lenient';
import { maxBy } from '../../../core/lists';
import type { Pages } from '../../../core/pages';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { EpisodesQuery, SeasonsQuery } from '../../core/adapter/MediaOperations';
import { readPages } from '../../core/readPages';
import { itemsOf } from '../mappers/itemsOf';
import { episodesFromJson, seriesFromJson } from '../mappers/seriesMapper';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getEpisodes, getSeries } from '../queries/titles';
import { createPagingParameter } from '../transport/documents';

const EPISODES_PER_PAGE = 100;
const SEASONS_AT_ONCE = 6;

type SeasonId = Pick<SeriesObject, 'id'>;

/** The id may be a season's too. */
export async function getSeriesById({ requester }: QuorinAdapter, id: string): Promise<SeriesObject> {
  return seriesFromJson(fieldsOf((await requester.ask(getSeries(id))).Series));
}

export async function getSeriesSeasonsById(
  adapter: QuorinAdapter,
  id: string,
  { descendingOrder }: SeasonsQuery = {},
): Promise<SeriesObject[]> {
  const seasons = [...(await getSeriesById(adapter, id)).seasons];
  return descendingOrder ? seasons.reverse() : seasons;
}

export function getSeasonEpisodesById(adapter: QuorinAdapter, id: string, query: EpisodesQuery): Pages<TitleObject> {
  return readPages(query, async (part) => {
    const paging = createPagingParameter(part);
    const { descendingOrder: isDescending, includeTvEvents: withAirings } = query;
    const { Series } = await adapter.requester.ask(getEpisodes(id, { paging, isDescending, withAirings }));
    const season = fieldsOf(Series);
    return { items: episodesFromJson(season), count: itemsOf(season, 'Titles', 'Title').length };
  });
}

/** The id may be a season's too. */
export async function* getSeriesEpisodesById(
  adapter: QuorinAdapter,
  id: string,
  query: EpisodesQuery,
): Pages<TitleObject> {
  const seasons: readonly SeasonId[] = await getSeriesSeasonsById(adapter, id, query);
  return yield* getEpisodesFromSeasons(adapter, seasons.length > 0 ? seasons : [{ id }], query);
}

/** Full pages, which run on from one season into the next. */
export async function* getEpisodesFromSeasons(
  adapter: QuorinAdapter,
  seasons: readonly SeasonId[],
  { pageNumber = 0, ...query }: EpisodesQuery,
): Pages<TitleObject> {
  const { pageSize } = query;
  let toSkip = pageNumber * pageSize;
  const waiting: TitleObject[] = [];
  for (const { id } of seasons) {
    const pages = getSeasonEpisodesById(adapter, id, query);
    for (let isOver = false; !isOver; ) {
      const { value, done = false } = await pages.next();
      const skipped = Math.min(toSkip, value.length);
      toSkip -= skipped;
      waiting.push(...value.slice(skipped));
      if (waiting.length >= pageSize) yield waiting.splice(0, pageSize);
      isOver = done;
    }
  }
  return waiting;
}

/** Where the viewer goes on: after what was watched last, or else at the beginning. */
export function getRecommendedEpisode(
  adapter: QuorinAdapter,
  series: SeriesObject,
  seasonId?: string,
  fallbackId?: string,
): Promise<TitleObject | null> {
  const id = seasonId || fallbackId || series.id;
  const { episodesDue } = adapter;
  // A page asks for it as it opens, and may still wait when "Watch" is pressed.
  const request = episodesDue.get(id) ?? findEpisodeDue(adapter, id).finally(() => episodesDue.delete(id));
  episodesDue.set(id, request);
  return request;
}

async function findEpisodeDue(adapter: QuorinAdapter, id: string): Promise<TitleObject | null> {
  const seasons: readonly SeasonId[] = await getSeriesSeasonsById(adapter, id);
  const episodes: TitleObject[] = [];
  for (const group of inGroups(seasons.length > 0 ? seasons : [{ id }], SEASONS_AT_ONCE)) {
    const ofGroup = group.map((season) =>
      fetchWholeGeneratorContent(getSeasonEpisodesById(adapter, season.id, { pageSize: EPISODES_PER_PAGE })),
    );
    episodes.push(...(await Promise.all(ofGroup)).flat());
  }
  const last = maxBy(episodes, isViewedLater);
  if (!last?.lastViewDate) return episodes[0] ?? null;
  return last.isViewedCompletely ? (episodes[episodes.indexOf(last) + 1] ?? last) : last;
}

function isViewedLater({ lastViewDate: a }: TitleObject, { lastViewDate: b }: TitleObject): boolean {
  return (a?.getTime() ?? 0) > (b?.getTime() ?? 0);
}
