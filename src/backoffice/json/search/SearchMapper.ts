import { readEach } from '../../../core/wire';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { EntitlementState } from '../../../model/media/mediaTypes';
import { NONE } from '../../../model/media/none';
import { TitleObject } from '../../../model/media/TitleObject';
import { assetsOfPage } from '../catalogue/assetsOfPage';
import { supportedMediaFromJson } from '../mappers/ContentMapper';

export interface SearchResults {
  readonly results: MediaObject[];
  /** The series with several matches: each is to be shown once, in their place. */
  readonly seriesSet: ReadonlySet<string>;
}

export function searchResultsFromJson(json: unknown, groupSeries = false): SearchResults {
  const results: MediaObject[] = [];
  const seriesEpisodes = new Map<string, TitleObject[]>();
  for (const media of readEach(assetsOfPage(json), 'search.content', supportedMediaFromJson)) {
    const title = isEvent(media) ? media.title : media;
    if (groupSeries && isTitle(title) && title.episode?.seriesId) {
      const { seriesId } = title.episode;
      seriesEpisodes.set(seriesId, [...(seriesEpisodes.get(seriesId) ?? NONE), title]);
    } else {
      results.push(media);
    }
  }

  const seriesSet = new Set<string>();
  for (const [seriesId, episodes] of seriesEpisodes) {
    if (episodes.length > 1) seriesSet.add(seriesId);
    else results.push(...episodes.map(withAiringsAlone));
  }
  return { results, seriesSet };
}

/** On a copy, because the guide may hold the record too. Whether it can also be had on demand isn't known here. */
function withAiringsAlone(title: TitleObject): TitleObject {
  return Object.assign(new TitleObject(), title, { contents: NONE, entitlementState: EntitlementState.NotEntitled });
}
