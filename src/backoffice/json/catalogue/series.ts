/*
 * Reads series, their seasons and their episodes. One function fetches a single page of items, a
 * generator repeats it until a short page marks the end, and the lists of seasons and episodes are
 * built on that generator. Episodes of several seasons are gathered in a buffer and cut into even
 * pages. As in other paged lists here, the last page is the generator's return value, so a plain
 * for-await loop would miss it.
 */
import { fieldsOf } from '../../../core/lenient';
import type { Pages } from '../../../core/pages';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { adapterContext } from '../../core/AdapterContext';
import type { EpisodesQuery, SeasonsQuery } from '../../core/adapter/MediaOperations';
import { seasonFromJson, seasonsFromJson, seriesFromJson } from '../mappers/SeriesMapper';
import { episodesFromJson } from '../mappers/TitleMapper';
import { SeriesItemType, SeriesSortType, Vrx8AssetType } from '../protocol/vocabulary';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { fetchAsset } from './assets';
import { assetsOfPage } from './assetsOfPage';
import { checkPageSize, getAdultHeaders } from './query';

/**
 * Only the size of a request, not a limit: 250 seasons are read in three requests.
 */
const SEASONS_PER_PAGE = 100;

interface ItemsQuery {
  /** Of a series or a season. */
  readonly id: string;
  readonly assetType: SeriesItemType;
  readonly sort?: readonly SeriesSortType[];
  /** Counted from 1. */
  readonly pageNumber: number;
  readonly pageSize: number;
}

/**
 * Gets the raw assets of one page, and may return fewer items than it was given.
 */
type PageMapper<Result> = (assets: readonly unknown[]) => Result;

/** The id may be a season's too. */
export async function getSeriesById(adapter: Vrx8CatalogAdapter, id: string): Promise<SeriesObject> {
  const asset = await fetchAsset(adapter, id);
  // Whatever is not a season is mapped as a series.
  return fieldsOf(asset).assetType === Vrx8AssetType.Season ? seasonFromJson(asset) : seriesFromJson(asset);
}

export async function getSeriesItems<Result>(
  { vrx8Requester }: Vrx8CatalogAdapter,
  { id, assetType, sort = [], pageNumber, pageSize }: ItemsQuery,
  mapper: PageMapper<Result>,
): Promise<Result> {
  const query = { assetType, language: adapterContext.language, sort, page: pageNumber, size: pageSize };
  return mapper(
    assetsOfPage(await vrx8Requester.sendRequest(Vrx8Api.getSeriesItemsPage(id, query, getAdultHeaders()))),
  );
}

/**
 * A page that can't be had rejects: an outage is no series without episodes. The end is judged by the answer, since a
 * page from which the mapper left out a broken item is not the last for that.
 */
export async function* getSeriesItemsGenerator<Item>(
  adapter: Vrx8CatalogAdapter,
  query: ItemsQuery,
  mapper: PageMapper<Item[]>,
): Pages<Item> {
  // Runs at the first next, before any request.
  checkPageSize(query.pageSize);
  // The page number is copied into the loop, so the caller's query stays unchanged.
  for (let { pageNumber } = query; ; pageNumber++) {
    // The mapper passed here returns the assets untouched, so that they can be counted before the
    // real one drops any.
    const assets = await getSeriesItems(adapter, { ...query, pageNumber }, (page) => page);
    const items = mapper(assets);
    // With a size of 5, ten episodes take three requests, as only the empty third page shows the
    // end.
    if (assets.length < query.pageSize) return items;
    yield items;
  }
}

export function getSeriesSeasonsById(
  adapter: Vrx8CatalogAdapter,
  id: string,
  { descendingOrder }: SeasonsQuery = {},
): Promise<SeriesObject[]> {
  const sort = [byNumber(descendingOrder)];
  const query = { id, assetType: SeriesItemType.Season, sort, pageNumber: 1, pageSize: SEASONS_PER_PAGE };
  return fetchWholeGeneratorContent(getSeriesItemsGenerator(adapter, query, seasonsFromJson));
}

/** The id may be a season's too. */
export function getSeriesEpisodesById(
  adapter: Vrx8CatalogAdapter,
  id: string,
  { descendingOrder, pageNumber = 0, pageSize }: EpisodesQuery,
): Pages<TitleObject> {
  const bySeason = descendingOrder ? SeriesSortType.SeasonNumberDesc : SeriesSortType.SeasonNumberAsc;
  // Season first, then number within the season, both in the same direction, so that descending
  // order starts with the latest episode of the latest season.
  const sort = [bySeason, byNumber(descendingOrder)];
  // Callers count pages from 0 and the back office from 1.
  const query = { id, assetType: SeriesItemType.Episode, sort, pageNumber: pageNumber + 1, pageSize };
  return getSeriesItemsGenerator(adapter, query, episodesFromJson);
}

/** Full pages, which run on from one season into the next. */
export async function* getEpisodesFromSeasons(
  adapter: Vrx8CatalogAdapter,
  seasons: readonly SeriesObject[],
  { descendingOrder, pageSize }: EpisodesQuery,
): Pages<TitleObject> {
  // Holds what does not yet fill a page. It is kept across seasons, so a short rest of one is
  // filled up from the next.
  const waiting: TitleObject[] = [];
  for (const { id, episodeSortDescending } of seasons) {
    // The caller's order wins even when it is false; only if it is left out does each season use
    // its own.
    const sort = [byNumber(descendingOrder ?? episodeSortDescending)];
    const query = { id, assetType: SeriesItemType.Episode, sort, pageNumber: 1, pageSize };
    const pages = getSeriesItemsGenerator(adapter, query, episodesFromJson);
    // Steps by hand because the final value, which comes together with done, holds the season's
    // last episodes.
    for (;;) {
      const { value, done } = await pages.next();
      waiting.push(...value);
      // One cut per round is enough: fewer than pageSize were waiting, and a page adds at most
      // pageSize more.
      if (waiting.length >= pageSize) yield waiting.splice(0, pageSize);
      if (done) break;
    }
  }
  // Fewer than pageSize, and empty if the seasons filled their pages exactly or there were none.
  return waiting;
}

/** With the viewer's right to it. Nothing where there are no episodes. */
export async function getFirstEpisodeById(adapter: Vrx8CatalogAdapter, id: string): Promise<TitleObject | undefined> {
  // The series is read first for its own sort order, which decides which episode counts as the
  // first.
  const { episodeSortDescending: descendingOrder } = await adapter.getSeriesById(id);
  // One page of one item is enough, and its value is the same whether the generator yields or
  // returns it.
  const [episode] = (await getSeriesEpisodesById(adapter, id, { descendingOrder, pageSize: 1 }).next()).value;
  if (episode) await adapter.updateMediaEntitlementState(episode);
  return episode;
}

function byNumber(isDescending: boolean | undefined): SeriesSortType {
  return isDescending ? SeriesSortType.NumberDesc : SeriesSortType.NumberAsc;
}
