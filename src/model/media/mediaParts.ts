/*
 * Finds the event, title or episode behind an item, whichever record wraps it. The searches build
 * on each other: findEpisode asks findTitle, which asks findEvent, and each passes undefined on
 * when a step is missing.
 */
import type { EventObject } from './EventObject';
import type { MaybeMedia } from './guards';
import { isEmbeddedTrailer, isEvent, isSingleRecording, isSportEvent, isTitle } from './guards';
import type { SportEventObject } from './SportEventObject';
import type { Episode, TitleObject } from './TitleObject';

export function findEvent(media: MaybeMedia): EventObject | undefined {
  if (isEvent(media)) return media;
  // A series recording stands for no single event, so it gives undefined, and so no title either.
  return isSingleRecording(media) ? media.event : undefined;
}

export function findTitle(media: MaybeMedia): TitleObject | undefined {
  return isTitle(media) || isEmbeddedTrailer(media) ? media : findEvent(media)?.title;
}

export function findEpisode(media: MaybeMedia): Episode | undefined {
  const title = findTitle(media);
  return isSeriesEpisode(title) ? title.episode : undefined;
}

export type SeriesEpisode = TitleObject & { episode: Episode };

/** It belongs to a season of a series, and has a name or a number to show for that. */
export function isSeriesEpisode(title: TitleObject | null | undefined): title is SeriesEpisode {
  const episode = title?.episode;
  if (!episode?.seasonId || !episode.seriesId) return false;
  // The ids alone aren't enough: with both names empty and both numbers at -1 there is nothing to
  // show, and the answer is false.
  return Boolean(episode.seasonName || episode.seriesName) || episode.number > 0 || episode.seasonNumber > 0;
}

/**
 * Doesn't look into recordings, embedded trailers or live events, unlike findTitle, which handles
 * the first two.
 */
export function getBaseMedia(media: MaybeMedia): TitleObject | SportEventObject | undefined {
  if (isTitle(media) || isSportEvent(media)) return media;
  return isEvent(media) ? media.title : undefined;
}
