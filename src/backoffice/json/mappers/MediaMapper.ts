/*
 * Reads the viewing history and sorts what was watched into the lists that let a viewer continue.
 * An entry becomes a media object with its progress set as a bookmark, and the three getViewed
 * functions then pick films, episodes or events from such objects. They keep the order they are
 * given. The last function stands apart and reads which episode of a series was seen last.
 */
import { dateOf, fieldsOf, numberOf } from '../../../core/lenient';
import { readRecord } from '../../../core/wire';
import { isEpisode, isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { LastViewedEpisode } from '../../core/adapter/ViewingOperations';
import { continueWatchingProgressFilter, setBookmark } from '../viewing/progress';
import { supportedMediaFromJson } from './ContentMapper';

/** From an entry of the viewing history. */
export function getMediaWithBookmark(json: unknown): MediaObject | undefined {
  const { assetMetadata, progress } = fieldsOf(json);
  const media = supportedMediaFromJson(assetMetadata);
  // Other media, and entries that give no supported media, are returned without a bookmark.
  if (isTitle(media) || isEvent(media)) setBookmark(media, numberOf(progress));
  return media;
}

export function getViewedVodTitles(limit: number, watched: readonly MediaObject[]): MediaObject[] {
  const titles = watched.filter(isTitle).filter((title) => !isEpisode(title));
  // The limit is applied last, so it counts only titles that pass the progress filter.
  return titles.filter(({ progress }) => continueWatchingProgressFilter(progress)).slice(0, limit);
}

export function getViewedSeriesTitles(limit: number, watched: readonly MediaObject[]): MediaObject[] {
  const episodes = watched.filter(isEpisode);
  return episodes.filter(({ progress }) => continueWatchingProgressFilter(progress)).slice(0, limit);
}

export function getViewedTSTVEvents(limit: number, watched: readonly MediaObject[]): MediaObject[] {
  const events = watched.filter(isEvent);
  // Events keep their position in viewedProgress, where titles use progress.
  return events.filter(({ viewedProgress }) => continueWatchingProgressFilter(viewedProgress)).slice(0, limit);
}

/**
 * Only mediaId is required. An unreadable date becomes the start of 1970, so the entry counts as
 * the oldest.
 */
export function lastViewedEpisodeFromJson(json: unknown): LastViewedEpisode {
  const wire = readRecord(json, 'lastViewed');
  return {
    mediaId: wire.id('mediaId'),
    nextMediaId: wire.optionalId('nextMediaId'),
    progress: wire.optionalNumber('progress'),
    lastViewed: dateOf(wire.fields.lastViewed) ?? new Date(0),
  };
}
