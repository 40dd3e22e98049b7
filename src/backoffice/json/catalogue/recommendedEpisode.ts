import { maxBy } from '../../../core/lists';
import { Log } from '../../../core/log';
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
  const nextId = await findNextEpisodeId(adapter, series.id);
  const next = nextId ? await adapter.getTitleById(nextId) : undefined;
  const episode =
    next && (!seasonId || next.episode?.seasonId === seasonId)
      ? next
      : await adapter.getFirstEpisodeById(seasonId || fallbackId || series.id);
  Log.info(TAG, 'Recommended episode:', episode?.id);
  return episode ?? null;
}

async function findNextEpisodeId(adapter: Vrx8CatalogAdapter, seriesId: string): Promise<string | undefined> {
  const viewed = await adapter.getLastViewedEpisodes(seriesId, { noCache: true }).catch((error) => {
    Log.error(TAG, 'Failed to get last viewed episodes - got error', error);
    return [];
  });
  const latest = maxBy(viewed, (episode, best) => episode.lastViewed >= best.lastViewed);
  return latest?.progress ? latest.mediaId : latest?.nextMediaId;
}
