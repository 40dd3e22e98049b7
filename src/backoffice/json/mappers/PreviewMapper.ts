import type { Fields } from '../../../core/lenient';
import { idOf, textOf } from '../../../core/lenient';
import { PreviewObject } from '../../../model/media/PreviewObject';
import { mapEntries, relationOf, resourcesOf } from './assetParts';
import { playbackStreamsFromJson } from './PlaybackStreamMapper';

export function previewsFromJson(asset: Fields): readonly PreviewObject[] {
  return mapEntries(relationOf(asset, 'preview'), previewFromJson);
}

/** A preview plays without a ticket, so a stream without an address is of no use to it. */
export function previewFromJson(asset: Fields): PreviewObject {
  const preview = new PreviewObject(idOf(asset.uid), textOf(asset.title));
  preview.streams = playbackStreamsFromJson(resourcesOf(asset, 'stream')).filter(({ url }) => url);
  return preview;
}
