import { idOf, recordsOf } from '../../../core/lenient';
import { unique } from '../../../core/lists';
import type { Pages } from '../../../core/pages';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import { broadcastNowMs } from '../../../core/serverClock';
import { WEEK_MS } from '../../../core/time';
import { readEach, readRecord } from '../../../core/wire';
import { SeriesType, UpdateMediaParams } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { EpisodesQuery, MediaQuery, SeasonsQuery } from '../../core/adapter/MediaOperations';
import type { LastViewedEpisode } from '../../core/adapter/ViewingOperations';
import { setBookmark } from '../../core/bookmarks';
import { eventsFromJson, seasonIdOf } from '../mappers/eventMapper';
import { seasonFromJson, seriesFromJson, titleFromJson } from '../mappers/titleMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';
import { fetchPositions } from './positions';
import { updateMedia } from './titles';

/** How far the guide is searched for the episodes of a series. */
export const GUIDE_PAST_MS = 2 * WEEK_MS;
export const GUIDE_FUTURE_MS = WEEK_MS;

/** Without a vendor it is a series of the guide, of which nothing is known but its id. */
export async function getSeriesById(
  { series, commands, configuration }: PellagonAdapter,
  id: string,
  { vendor }: MediaQuery = {},
): Promise<SeriesObject> {
  if (!vendor) return new SeriesObject(id, '', new BaseMetadata(), SeriesType.Series);
  const standIn = await series.getStandIn({ id, vendor });
  const { vodMedia } = await commands.ask(command('vod_media_details', standIn, vendor));
  const { fields } = readRecord(recordsOf(vodMedia)[0], 'series');
  return seriesFromJson({ ...fields, seriesID: id }, configuration.ratingScale);
}

export async function getSeriesSeasonsById(
  { series, configuration }: PellagonAdapter,
  id: string,
  { vendor, descendingOrder }: SeasonsQuery = {},
): Promise<SeriesObject[]> {
  if (!vendor) return [new SeriesObject(id, '', new BaseMetadata(), SeriesType.Season)];
  const firstEpisodes = unique(await series.fetchEpisodes({ id, vendor }), ({ season }) => season);
  const seasons = firstEpisodes.map((episode) => seasonFromJson(episode, configuration.ratingScale));
  return descendingOrder ? seasons.reverse() : seasons;
}

/** The id may be a season's too. */
export async function* getEpisodes(
  adapter: PellagonAdapter,
  id: string,
  { vendor, descendingOrder, pageSize, pageNumber = 0 }: EpisodesQuery,
): Pages<TitleObject> {
  const episodes = vendor ? await listEpisodes(adapter, id, vendor) : await findAirings(adapter, id);
  if (descendingOrder) episodes.reverse();
  return yield* createAsyncIteratorFromArray(episodes.slice(Math.max(pageNumber, 0) * pageSize), pageSize);
}

/** Where the viewer goes on, with the right to it: the last episode that has been begun, or else the first one. */
export async function getRecommendedEpisode(
  adapter: PellagonAdapter,
  series: SeriesObject,
  seasonId?: string,
  fallbackId?: string,
): Promise<TitleObject | null> {
  const { vendor } = series;
  if (!vendor) return null;
  const id = seasonId || fallbackId || series.id;
  const episodes = await listEpisodes(adapter, id, vendor);
  const positions = await fetchPositions(
    adapter,
    episodes.map((episode) => episode.id),
  );
  for (const episode of episodes) setBookmark(episode, positions.get(episode.id) ?? 0);
  const begun = episodes.findLastIndex(({ bookmark }) => bookmark > 0);
  const last = episodes[begun];
  const due = !last || last.isViewedCompletely ? (episodes[begun + 1] ?? last) : last;
  if (!due) return null;
  await updateMedia(adapter, due, UpdateMediaParams.EntitlementState);
  return due;
}

/** Where the viewer left each episode. Nobody keeps when that was. */
export async function getLastViewedEpisodes(
  adapter: PellagonAdapter,
  seriesId: string,
  { vendor }: Pick<MediaQuery, 'vendor'> = {},
): Promise<LastViewedEpisode[]> {
  if (!vendor) return [];
  const ids = (await adapter.series.getEpisodes({ id: seriesId, vendor })).map(({ id }) => idOf(id));
  const positions = await fetchPositions(adapter, ids);
  return ids.map((mediaId) => ({ mediaId, progress: positions.get(mediaId) ?? 0, lastViewed: new Date(0) }));
}

async function listEpisodes(
  { series, configuration }: PellagonAdapter,
  id: string,
  vendor: string,
): Promise<TitleObject[]> {
  const seriesId = findSeriesIdIn(id) ?? id;
  const all = await series.getEpisodes({ id: seriesId, vendor });
  const wanted = id === seriesId ? all : all.filter((episode) => seasonIdOf(episode) === id);
  return readEach(wanted, 'episodes', (episode) => titleFromJson(episode, configuration.ratingScale));
}

/** A season's own id is made of that of its series, which alone is known to the back office. */
function findSeriesIdIn(id: string): string | undefined {
  return /^zorvan_(.+):-?\d+$/.exec(id)?.[1];
}

/** Of a series in the guide: what can still be watched, and what is to come. */
async function findAirings({ commands, guideFacts }: PellagonAdapter, id: string): Promise<TitleObject[]> {
  const nowMs = broadcastNowMs();
  const seriesId = findSeriesIdIn(id) ?? id;
  const [past, future] = await Promise.all([
    commands.ask(
      command('tv_get_episode_list', seriesId, { fromMs: nowMs - GUIDE_PAST_MS, toMs: nowMs, catchUpOnly: true }),
    ),
    commands.ask(command('tv_get_episode_list', seriesId, { fromMs: nowMs, toMs: nowMs + GUIDE_FUTURE_MS })),
  ]);
  const aired = eventsFromJson(past.events, guideFacts).filter(({ hasTstv }) => hasTstv);
  const events = unique([...aired, ...eventsFromJson(future.events, guideFacts)], 'id');
  return events.map(({ title }) => title).filter(({ episode }) => id === seriesId || episode?.seasonId === id);
}
