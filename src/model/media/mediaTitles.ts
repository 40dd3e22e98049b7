/*
 * Gives the separate parts of an item's title for places that show them apart, relying on
 * findTitle and findEpisode to look inside events and single recordings.
 */
import type { MaybeMedia } from './guards';
import { isSeries } from './guards';
import type { MediaObject } from './MediaObject';
import { findEpisode, findTitle } from './mediaParts';

export function getMediaDisplayName(media: MediaObject): string {
  // The reverse of getMediaName, which prefers the series: 'Pilot' here, 'Harbour' there.
  return getEpisodeTitle(media) || media.name;
}

export function getEpisodeTitle(media: MaybeMedia): string | undefined {
  return findEpisode(media)?.title;
}

export function getSeriesName(media: MaybeMedia): string | undefined {
  return isSeries(media) ? media.name : findEpisode(media)?.seriesName;
}

export function getSportTeamsInfo(media: MaybeMedia): string | undefined {
  return findTitle(media)?.metadata.sportsInfo;
}
