/*
 * Sorts media by how they are played. getContentType looks the media type up in a fixed table, and
 * isBookmarkedPlayer takes its result as it is, undefined included.
 */
import type { MaybeMedia } from '../model/media/guards';
import { ContentType, MediaType } from '../model/media/mediaTypes';

/**
 * The Record type demands an entry for each MediaType, so a new one doesn't compile until it is
 * placed here.
 */
const CONTENT_TYPES: Readonly<Record<MediaType, ContentType>> = {
  [MediaType.Recording]: ContentType.NPVR,
  [MediaType.Title]: ContentType.VOD,
  [MediaType.Download]: ContentType.VOD,
  [MediaType.Preview]: ContentType.VOD,
  [MediaType.Sport]: ContentType.VOD,
  [MediaType.EmbeddedTrailer]: ContentType.VOD,
  [MediaType.Channel]: ContentType.LIVE,
  [MediaType.Event]: ContentType.TSTV,
  [MediaType.LiveEvent]: ContentType.TSTV,
  [MediaType.Audio]: ContentType.AUDIO,
  [MediaType.Reel]: ContentType.REEL,
  [MediaType.Test]: ContentType.TEST,
  [MediaType.InvalidMedia]: ContentType.UNKNOWN,
  [MediaType.Season]: ContentType.UNKNOWN,
  [MediaType.Series]: ContentType.UNKNOWN,
};

export function getContentType(media: MaybeMedia): ContentType | undefined {
  return media ? CONTENT_TYPES[media.getType()] : undefined;
}

/** A playback of this type remembers where the viewer stopped. */
export function isBookmarkedPlayer(contentType: ContentType | undefined): boolean {
  // An Event maps to TSTV and qualifies; a Channel maps to LIVE and doesn't.
  return contentType === ContentType.VOD || contentType === ContentType.NPVR || contentType === ContentType.TSTV;
}
