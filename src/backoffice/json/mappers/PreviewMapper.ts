import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, textOf } from '../../../core/lenient';
import { PreviewObject } from '../../../model/media/PreviewObject';
import { playbackStreamsFromJson } from './PlaybackStreamMapper';
import { relatedAssets } from './relations';

export function previewsFromJson(asset: Fields): PreviewObject[] {
  return relatedAssets(asset, 'preview').map(previewFromJson);
}

/** A preview plays without a ticket, so a stream without an address is of no use to it. */
export function previewFromJson(asset: Fields): PreviewObject {
  const preview = new PreviewObject(idOf(asset.uid), textOf(asset.title));
  preview.streams = playbackStreamsFromJson(fieldsOf(asset.externalResources).stream).filter(({ url }) => url);
  return preview;
}
