import { mw } from '../../core/mw';
import type { Pages } from '../../core/pages';
import { defaultPageSize } from '../../core/pages';
import type { SeriesEpisode } from '../../model/media/mediaParts';
import type { TitleObject } from '../../model/media/TitleObject';

/**
 * After the last of a season comes the first of the next one that has any. Only the pages around the episode are read,
 * because a daily series has thousands.
 */
export async function fetchNextEpisode({ id, episode }: SeriesEpisode): Promise<TitleObject | undefined> {
  const { seriesId, seasonId, number, vendor } = episode;
  const readSeason = (pageNumber: number) =>
    mw.catalog.getSeasonEpisodesById(seasonId, { pageNumber, pageSize: defaultPageSize, vendor });
  // In a season without gaps its number tells on which page it is.
  const likelyPage = Math.max(0, Math.floor((number - 1) / defaultPageSize));
  let place = await findPlace(readSeason(likelyPage), id);
  if (!place && likelyPage > 0) place = await findPlace(readSeason(0), id);
  if (!place || place.next) return place?.next;

  const seasons = await mw.catalog.getSeriesSeasonsById(seriesId, { vendor });
  const index = seasons.findIndex((season) => season.id === seasonId);
  for (const season of index < 0 ? [] : seasons.slice(index + 1)) {
    const { value } = await mw.catalog.getSeasonEpisodesById(season.id, { pageSize: 1, vendor }).next();
    if (value[0]) return value[0];
  }
  return undefined;
}

/** Nothing when the pages don't have it. */
async function findPlace(pages: Pages<TitleObject>, id: string): Promise<{ readonly next?: TitleObject } | undefined> {
  let isFound = false;
  for (;;) {
    const { value, done } = await pages.next();
    for (const episode of value) {
      if (isFound) return { next: episode };
      isFound = episode.id === id;
    }
    if (done) return isFound ? {} : undefined;
  }
}
