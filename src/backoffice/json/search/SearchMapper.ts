import { readEach } from '../../../core/wire';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { assetsOfPage } from '../catalogue/assetsOfPage';
import { supportedMediaFromJson } from '../mappers/ContentMapper';

export interface SearchResults {
  readonly results: MediaObject[];
  /** The series of which several episodes match: each is to be shown once, in their place. */
  readonly seriesSet: ReadonlySet<string>;
}

export function searchResultsFromJson(json: unknown, groupSeries = false): SearchResults {
  const results: MediaObject[] = [];
  const episodesBySeries = new Map<string, TitleObject[]>();
  for (const media of readEach(assetsOfPage(json), 'search.content', supportedMediaFromJson)) {
    const title = isEvent(media) ? media.title : media;
    if (groupSeries && isTitle(title) && title.episode?.seriesId) {
      const { seriesId } = title.episode;
      episodesBySeries.set(seriesId, [...(episodesBySeries.get(seriesId) ?? []), title]);
    } else {
      results.push(media);
    }
  }

  const seriesSet = new Set<string>();
  for (const [seriesId, episodes] of episodesBySeries) {
    if (episodes.length > 1) seriesSet.add(seriesId);
    else results.push(...episodes);
  }
  return { results, seriesSet };
}
