import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, textOf } from '../../../core/lenient';
import { PlaybackStreamObject } from '../../../model/media/PlaybackStreamObject';
import { mapEntries } from './assetParts';

function playbackStreamFromJson({ id, metadata }: Fields): PlaybackStreamObject {
  const { streamType, cdnUrl } = fieldsOf(metadata);
  return new PlaybackStreamObject(idOf(id), textOf(streamType), textOf(cdnUrl));
}

/** Also those without an address: a live event gets its own with the ticket. */
export function playbackStreamsFromJson(json: unknown): readonly PlaybackStreamObject[] {
  return mapEntries(json, playbackStreamFromJson);
}
