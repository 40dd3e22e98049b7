import { SECOND_MS } from '../../core/time';
import type { EventObject } from './EventObject';
import type { MaybeMedia } from './guards';
import {
  isContent,
  isEvent,
  isLiveEvent,
  isRecording,
  isReel,
  isSingleRecording,
  isSportEvent,
  isTitle,
} from './guards';
import type { MediaObject } from './MediaObject';
import { findMetadata } from './mediaDescription';
import { ContentType } from './mediaTypes';
import { getLengthMs } from './timeWindow';

/** In milliseconds: the length of this kind of playback of the item; 0 when unknown. */
export function getMediaDuration(media: MediaObject | null | undefined, contentType: ContentType): number {
  switch (contentType) {
    case ContentType.LIVE:
    case ContentType.NPLTV:
    case ContentType.TSTV:
      return isEvent(media) ? getLengthMs(media) : 0;
    case ContentType.NPVR:
      return isSingleRecording(media) ? media.duration * SECOND_MS : 0;
    case ContentType.VOD: {
      const playable = media?.getPlayable();
      return isContent(playable) ? playable.duration * SECOND_MS : 0;
    }
    case ContentType.REEL:
      return ((isReel(media) ? media.metadata : findMetadata(media))?.duration ?? 0) * SECOND_MS;
    default:
      return 0;
  }
}

/** From 0 to 1. */
export function getPlaybackProgress(media: MaybeMedia): number {
  if (isEvent(media)) return getEventPlaybackProgress(media);
  return isTitle(media) || isRecording(media) || isLiveEvent(media) || isSportEvent(media) ? media.progress : 0;
}

/** What has been watched of it, or else what has been aired. */
export function getEventPlaybackProgress(event: EventObject): number {
  return event.viewedProgress || event.progress;
}
