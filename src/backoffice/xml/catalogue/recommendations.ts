import { compactMap } from '../../../core/lists';
import type { RecommendationsQuery } from '../../../model/catalog/search';
import { RecommendationsSource } from '../../../model/catalog/search';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { itemsOf } from '../mappers/itemsOf';
import { Relations, Resources } from '../protocol/vocabulary';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getMoreLikeThis } from '../queries/recommendations';
import { findMediaInJson } from './content';
import { WatchedRecommendations } from './WatchedRecommendations';

/** More of something, or what follows from what the viewer watches. Any other row of a page stays empty. */
export async function getRecommendations(
  adapter: QuorinAdapter,
  { sources, media, pageSize, swimlaneLimits }: RecommendationsQuery,
): Promise<MediaObject[]> {
  if (media) return fetchMoreLikeThis(adapter, media, pageSize);
  const rows = openWatchedRecommendations(adapter);
  const lists = await Promise.all(
    sources.map((source) => rows[source]?.getTitles({ mediaLimit: pageSize, ...swimlaneLimits }) ?? []),
  );
  return lists.flat();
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
