import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { joinPlace } from '../../../services/catalog/UncachedCatalog';

/** By the ids of the episodes. Lists of episodes come without it. */
export async function fetchWatchedSeconds(seriesId: string, vendor?: string): Promise<ReadonlyMap<string, number>> {
  try {
    const viewed = await mw.catalog.getLastViewedEpisodes(seriesId, { vendor, noCache: true });
    return new Map(viewed.map(({ mediaId, progress = 0 }) => [mediaId, progress]));
  } catch (error) {
    Log.warn('episodeProgress', 'How far the episodes were watched is not known', error);
    return new Map();
  }
}

export function setProgress(
  episodes: readonly (TitleObject | EventObject)[],
  seconds: ReadonlyMap<string, number>,
): void {
  for (const episode of episodes) {
    episode.setLocalBookmark(seconds.get(episode.id) ?? episode.bookmark);
    joinPlace(episode);
  }
}
