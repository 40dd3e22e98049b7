import type { EventObject } from './EventObject';
import type { MaybeMedia } from './guards';
import { isEvent, isLiveEvent, isRecording, isSportEvent, isTitle } from './guards';

/** From 0 to 1. */
export function getPlaybackProgress(media: MaybeMedia): number {
  if (isEvent(media)) return getEventPlaybackProgress(media);
  return isTitle(media) || isRecording(media) || isLiveEvent(media) || isSportEvent(media) ? media.progress : 0;
}

/** What has been watched of it, or else what has been aired. */
function getEventPlaybackProgress(event: EventObject): number {
  return event.viewedProgress || event.progress;
}
