import { compactMap } from '../../../core/lists';
import { shuffled } from '../../../core/random';
import { broadcastNowMs } from '../../../core/serverClock';
import { HOUR_MS } from '../../../core/time';
import type { RecommendationsQuery } from '../../../model/catalog/search';
import { RecommendationsSource } from '../../../model/catalog/search';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { adapterContext } from '../../core/AdapterContext';
import { itemsOf } from '../mappers/itemsOf';
import { Relations, Resources } from '../protocol/vocabulary';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getMoreLikeThis } from '../queries/recommendations';
import { findOperatorRecommendations } from './categoryPages';
import { findMediaInJson, getContent } from './content';
import { WatchedRecommendations } from './WatchedRecommendations';

const HOURS_AHEAD = 2;
const MOST_CHANNELS = 12;

/** More of something, or a row of a page: what follows from what the viewer watches, or anything for everybody. */
export async function getRecommendations(
  adapter: QuorinAdapter,
  { sources, media, pageSize, swimlaneLimits }: RecommendationsQuery,
): Promise<MediaObject[]> {
  if (media) return fetchMoreLikeThis(adapter, media, pageSize);
  const rows = openWatchedRecommendations(adapter);
  const lists = await Promise.all(
    sources.map((source): Promise<readonly MediaObject[]> | readonly MediaObject[] => {
      if (source === RecommendationsSource.Vod) return pickFilms(adapter, pageSize);
      if (source === RecommendationsSource.Epg) return pickProgrammes(adapter, pageSize);
      return rows[source]?.getTitles({ mediaLimit: pageSize, ...swimlaneLimits }) ?? [];
    }),
  );
  return lists.flat();
}

async function pickFilms(adapter: QuorinAdapter, pageSize: number): Promise<readonly MediaObject[]> {
  const filter = await findOperatorRecommendations(adapter);
  return filter ? shuffled((await getContent(adapter, [filter], { pageSize }).next()).value) : [];
}

/** Of the next hours. */
async function pickProgrammes(adapter: QuorinAdapter, count: number): Promise<readonly MediaObject[]> {
  const channels = (await adapterContext.lineUp.getAllChannels()).slice(0, MOST_CHANNELS);
  const startTime = new Date(broadcastNowMs());
  const endTime = new Date(startTime.getTime() + HOURS_AHEAD * HOUR_MS);
  const guide = await adapter.getEPG({ channels, startTime, endTime });
  return shuffled([...guide.values()].flat()).slice(0, count);
}

async function fetchMoreLikeThis(
  { capabilities, requester }: QuorinAdapter,
  media: MediaObject,
  count: number,
): Promise<MediaObject[]> {
  const title = isEvent(media) ? media.title : media;
  const isOffered = capabilities.hasRelation(Resources.Title, Relations.Recommendations);
  if (!isTitle(title) || !title.id || !isOffered) return [];
  const answer = await requester.ask(getMoreLikeThis(title.id, count));
  return compactMap(itemsOf(answer, 'Results', 'Result'), findMediaInJson);
}

function openWatchedRecommendations(adapter: QuorinAdapter) {
  adapter.watchedRecommendations ??= {
    [RecommendationsSource.WatchedMovies]: new WatchedRecommendations(adapter, 'movies'),
    [RecommendationsSource.WatchedGenre]: new WatchedRecommendations(adapter, 'genres'),
  };
  return adapter.watchedRecommendations;
}
