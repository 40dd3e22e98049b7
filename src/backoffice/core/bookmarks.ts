import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';
import { isEvent, isSportEvent, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { getLengthMs } from '../../model/media/timeWindow';
import { adapterContext } from './AdapterContext';

export function isViewedCompletely(media: MediaObject, seconds: number): boolean {
  const threshold = getCompleteShare();
  if (isEvent(media)) return seconds >= (getLengthMs(media) * threshold) / SECOND_MS;
  if (isTitle(media) || isSportEvent(media)) {
    const { duration } = media.metadata;
    return duration > 0 && duration * threshold < seconds;
  }
  Log.warn('Vrx8Utils', 'isViewedCompletly: media type not supported', media.getType());
  return false;
}

/** No place lies beyond the end, so at the whole length a film that was watched to its end would never count. */
const LARGEST_SHARE = 0.99;

/** Operators also write 0 for "never", and a share in place of a percentage. Either would end every film at its start. */
export function getCompleteShare(): number {
  const percentage = adapterContext.settings.completelyWatchedPercentage;
  if (percentage <= 0) return LARGEST_SHARE;
  return Math.min(percentage <= 1 ? percentage : percentage / 100, LARGEST_SHARE);
}

/** On the record alone. */
export function setBookmark(media: MediaObject, seconds: number): void {
  media.bookmark = seconds;
  media.isViewedCompletely = isViewedCompletely(media, seconds);
}
