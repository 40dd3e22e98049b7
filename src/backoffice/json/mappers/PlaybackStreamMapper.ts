import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, recordsOf, textOf } from '../../../core/lenient';
import { PlaybackStreamObject } from '../../../model/media/PlaybackStreamObject';

export function playbackStreamFromJson({ id, metadata }: Fields): PlaybackStreamObject {
  const { streamType, cdnUrl } = fieldsOf(metadata);
  return new PlaybackStreamObject(idOf(id), textOf(streamType), textOf(cdnUrl));
}

/** Those without an address too: that of a live event comes with its ticket. */
export function playbackStreamsFromJson(json: unknown): PlaybackStreamObject[] {
  return recordsOf(json).map(playbackStreamFromJson);
}
