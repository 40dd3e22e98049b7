import { MINUTE_MS, SECOND_MS } from '../../core/time';
import type { EventObject } from './EventObject';
import type { MaybeMedia } from './guards';
import { isEvent, isLiveEvent, isRecording, isSingleRecording, isSportEvent, isTitle } from './guards';
import type { MediaObject } from './MediaObject';
import { findMetadata } from './mediaDescription';
import { getLengthMs } from './timeWindow';

/** From 0 to 1. */
export function getPlaybackProgress(media: MaybeMedia): number {
  if (isEvent(media)) return getEventPlaybackProgress(media);
  return isTitle(media) || isRecording(media) || isLiveEvent(media) || isSportEvent(media) ? media.progress : 0;
}

/** How long it still takes, of what has been begun or is on the air. Goes with `getPlaybackProgress`. */
export function getMinutesLeft(media: MediaObject): number {
  const leftMs = Math.round(findLengthMs(media) * (1 - getPlaybackProgress(media)));
  // Rounded down, the whole last minute would read "0 min left".
  return Math.ceil(leftMs / MINUTE_MS);
}

function findLengthMs(media: MediaObject): number {
  if (isEvent(media) || isLiveEvent(media)) return getLengthMs(media);
  return (isSingleRecording(media) ? media.duration : (findMetadata(media)?.duration ?? 0)) * SECOND_MS;
}

/** What has been watched of it, or else what has been aired. */
function getEventPlaybackProgress(event: EventObject): number {
  return event.viewedProgress || event.progress;
}
