/*
 * Measures a playback by its kind first and by the item second, because one item can be played in
 * several ways with different lengths. An item that doesn't fit the kind asked for yields 0, not
 * an error.
 */
import { SECOND_MS } from '../../core/time';
import { isContent, isEvent, isReel, isSingleRecording } from './guards';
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
      // The window is measured in milliseconds already: from 100 to 700 gives 600, with no factor.
      return isEvent(media) ? getLengthMs(media) : 0;
    case ContentType.NPVR:
      return isSingleRecording(media) ? media.duration * SECOND_MS : 0;
    case ContentType.VOD: {
      const playable = media?.getPlayable();
      // The item's playable may be a channel or a bare stream, which has no length here.
      return isContent(playable) ? playable.duration * SECOND_MS : 0;
    }
    case ContentType.REEL:
      // findMetadata knows no reels, so a reel's own metadata is read directly.
      return ((isReel(media) ? media.metadata : findMetadata(media))?.duration ?? 0) * SECOND_MS;
    default:
      return 0;
  }
}
