/*
 * Answers what a screen writes about an item: its name, synopsis, year and genres. An item seldom
 * holds all of this itself, so the functions first go through findTitle and findEpisode to the
 * title behind an event or a single recording. Empty strings count as missing and give way to the
 * next candidate.
 */
import type { MaybeMedia } from './guards';
import { isChannel, isEvent, isLiveEvent, isSeries, isSingleRecording, isSportEvent, isTitle } from './guards';
import type { MediaObject } from './MediaObject';
import { findEpisode, findTitle } from './mediaParts';
import type { BaseMetadata, Genre } from './metadata';

/** An episode goes by the name of its series, unless its own title is asked for. */
export function getMediaName(media: MediaObject, options?: { readonly showEpisodeTitle?: boolean }): string {
  if (isChannel(media)) return media.longName || media.name;
  const title = findTitle(media);
  const episode = findEpisode(title);
  const ownTitle = options?.showEpisodeTitle ? episode?.title : undefined;
  // The order matters, and || skips empty strings where ?? would keep them. With the series
  // 'Harbour' and the title 'Pilot' this gives 'Harbour', or 'Pilot' if the own title is asked
  // for; without a usable episode it is the name of the title.
  return ownTitle || episode?.seriesName || episode?.title || title?.name || media.name;
}

/** For callers that may hold an item without metadata, such as a channel. */
export function findMetadata(media: MaybeMedia): BaseMetadata | undefined {
  // A single recording without an event ends as undefined here, and so does a series recording on
  // the next line.
  if (isEvent(media) || isSingleRecording(media)) return findTitle(media)?.metadata;
  return isTitle(media) || isSeries(media) || isLiveEvent(media) || isSportEvent(media) ? media.metadata : undefined;
}

export function getShortestSynopsis(metadata: BaseMetadata | null | undefined): string {
  return metadata ? metadata.shortSynopsis || metadata.mediumSynopsis || metadata.longSynopsis : '';
}

export function getLongestSynopsis(metadata: BaseMetadata | null | undefined): string {
  return metadata ? metadata.longSynopsis || metadata.mediumSynopsis || metadata.shortSynopsis : '';
}

export function getProductionYear(media: MaybeMedia): string | undefined {
  // Missing metadata counts as 0 and an unknown year is -1, so both end as undefined.
  const year = findMetadata(media)?.productionYear ?? 0;
  return year > 0 ? String(year) : undefined;
}

export function formatGenres(genres: readonly Genre[]): string {
  return genres.map(({ name }) => name).join(', ');
}
