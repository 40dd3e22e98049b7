import { notSupported } from '../../../core/errors';
import { compactMap } from '../../../core/lists';
import { shuffled } from '../../../core/random';
import type { RecommendationsQuery } from '../../../model/catalog/search';
import { RecommendationsSource } from '../../../model/catalog/search';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { adapterContext } from '../../core/AdapterContext';
import { pickProgrammes } from '../../core/nextProgrammes';
import { itemsOf } from '../mappers/itemsOf';
import { Relations, Resources } from '../protocol/vocabulary';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getMoreLikeThis } from '../queries/recommendations';
import { findOperatorRecommendations } from './categoryPages';
import { findMediaInJson, getContent } from './content';
import { WatchedRecommendations } from './WatchedRecommendations';

/**
 * More of something, or a row of a page: what follows from what the viewer watches, or anything for everybody. Not every
 * installation knows what is like something.
 */
export async function getRecommendations(
  adapter: QuorinAdapter,
  { sources, media, pageSize, swimlaneLimits }: RecommendationsQuery,
): Promise<MediaObject[]> {
  if (media) return fetchMoreLikeThis(adapter, media, pageSize);
  const rows = openWatchedRecommendations(adapter);
  const lists = await Promise.all(
    sources.map(async (source): Promise<readonly MediaObject[]> => {
      if (source === RecommendationsSource.Vod) return pickFilms(adapter, pageSize);
      if (source === RecommendationsSource.Epg) {
        const lineUp = await adapterContext.lineUp.getAllChannels();
        return pickProgrammes(lineUp, pageSize, (request) => adapter.getEPG(request));
      }
      return rows[source]?.getTitles({ mediaLimit: pageSize, ...swimlaneLimits }) ?? [];
    }),
  );
  return lists.flat();
}

async function pickFilms(adapter: QuorinAdapter, pageSize: number): Promise<readonly MediaObject[]> {
  const filter = await findOperatorRecommendations(adapter);
  return filter ? shuffled((await getContent(adapter, [filter], { pageSize }).next()).value) : [];
}

async function fetchMoreLikeThis(
  { capabilities, requester }: QuorinAdapter,
  media: MediaObject,
  count: number,
): Promise<MediaObject[]> {
  if (!capabilities.hasRelation(Resources.Title, Relations.Recommendations)) throw notSupported('More like this');
  const title = isEvent(media) ? media.title : media;
  if (!isTitle(title) || !title.id) return [];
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
