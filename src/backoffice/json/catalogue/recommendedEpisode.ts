/*
 * Picks the episode to offer on a series, from the viewer's history where possible. The last
 * viewed episode is taken if it was begun, otherwise the one after it, and if neither can be found
 * the first episode of the season or series. A history that can't be read counts as empty, and an
 * episode that has left the catalogue as not found, but other failures of the catalogue reject.
 */
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { maxBy } from '../../../core/lists';
import { Log } from '../../../core/log';
import { defaultPageSize } from '../../../core/pages';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

const TAG = 'Vrx8CatalogAdapter';

/** Where the viewer left the series, or else its first episode. With a season, an episode of that season. */
export async function getRecommendedEpisode(
  adapter: Vrx8CatalogAdapter,
  series: SeriesObject,
  seasonId?: string,
  fallbackId?: string,
): Promise<TitleObject | null> {
  const due = await findEpisodeDue(adapter, series.id);
  // An episode due in another season than the one asked for is dropped. The first episode is then
  // looked up by the season, else by fallbackId, else by the series.
  const episode =
    due && (!seasonId || due.episode?.seasonId === seasonId)
      ? due
      : await adapter.getFirstEpisodeById(seasonId || fallbackId || series.id);
  Log.info(TAG, 'Recommended episode:', episode?.id);
  return episode ?? null;
}

async function findEpisodeDue(adapter: Vrx8CatalogAdapter, seriesId: string): Promise<TitleObject | undefined> {
  // Asks past the cache, since what was just watched changes the answer.
  const viewed = await adapter.getLastViewedEpisodes(seriesId, { noCache: true }).catch((error) => {
    Log.error(TAG, 'Failed to get last viewed episodes - got error', error);
    return [];
  });
  const latest = maxBy(viewed, (episode, best) => episode.lastViewed >= best.lastViewed);
  if (!latest) return undefined;
  const { mediaId, progress, nextMediaId } = latest;
  // Without progress the episode does not count as begun, and the search moves on to the next one.
  // The same happens if it was begun but is no longer in the catalogue.
  const begun = progress ? await findEpisode(adapter, mediaId) : undefined;
  if (begun) return begun;
  // The id in the history entry comes first; the list of episodes is requested only if there is
  // none.
  const nextId = nextMediaId ?? (await findLaterId(adapter, seriesId, mediaId));
  return nextId ? findEpisode(adapter, nextId) : undefined;
}

/** None where it has left the catalogue, which the viewer's history outlives. */
function findEpisode(adapter: Vrx8CatalogAdapter, id: string): Promise<TitleObject | undefined> {
  return adapter.getTitleById(id).catch((error: unknown) => {
    // Only "not found" means that the episode is gone. Hiding an outage here would send the viewer
    // back to the first episode.
    if (isErrorOfType(error, MWErrorType.HttpNotFound)) return undefined;
    throw error;
  });
}

/** What was the newest episode when it was watched had none after it yet. */
async function findLaterId(
  adapter: Vrx8CatalogAdapter,
  seriesId: string,
  watchedId: string,
): Promise<string | undefined> {
  // Newest first, so that an episode added since stands just before the watched one. Only the
  // first page is read.
  const query = { descendingOrder: true, pageSize: defaultPageSize };
  const { value: newest } = await adapter.getSeriesEpisodesById(seriesId, query).next();
  // In e5, e4, e3 with e4 watched, index 1 - 1 gives e5. If the watched one is the newest, or not
  // on this page, the index is -1 or -2 and the result undefined.
  return newest[newest.findIndex(({ id }) => id === watchedId) - 1]?.id;
}
