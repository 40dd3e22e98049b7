import type { MediaObject } from '../../model/media/MediaObject';
import { findEpisode } from '../../model/media/mediaParts';
import { openSeasonDetails } from '../../ui/frame/navigation/destinations';
import type { Dispatcher } from '../../ui/frame/navigation/navigators';

/** The way from an episode to its series, at the season that it belongs to. */
export function findSeriesOpener(
  navigation: Dispatcher,
  media: MediaObject | undefined,
  contentLocation: string,
): (() => void) | undefined {
  const episode = findEpisode(media);
  if (!media || !episode?.seriesId) return undefined;
  const season = { id: episode.seasonId, parentSeriesId: episode.seriesId, vendor: media.vendor };
  return () => openSeasonDetails(navigation, season, contentLocation);
}
