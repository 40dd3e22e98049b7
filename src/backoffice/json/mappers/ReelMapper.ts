/*
 * Builds a ReelObject from one asset. The same asset serves as the reel and as its own preview, so
 * the preview has the reel's uid and title and those of its streams that have an address. The
 * parent comes from the 'reelLinks' relation.
 */
import type { Fields } from '../../../core/lenient';
import { idOf, textOf } from '../../../core/lenient';
import { readRecord } from '../../../core/wire';
import type { ReelParent } from '../../../model/media/ReelObject';
import { ReelObject } from '../../../model/media/ReelObject';
import { relatedAsset } from './assetParts';
import { metadataFromJson } from './MetadataMapper';
import { picturesFromJson } from './PictureMapper';
import { previewFromJson } from './PreviewMapper';
import { pcRatingsFromJson } from './RatingsMapper';

export function reelFromJson(json: unknown): ReelObject {
  const wire = readRecord(json, 'reel');
  const asset = wire.fields;
  const reel = new ReelObject({
    id: wire.id('uid'),
    name: textOf(asset.title),
    metadata: metadataFromJson(asset),
    orientation: textOf(asset.orientation),
    parent: reelParentFromJson(asset),
    preview: previewFromJson(asset),
    pictures: picturesFromJson(asset),
  });
  reel.pcRatings = pcRatingsFromJson(asset);
  return reel;
}

function reelParentFromJson(asset: Fields): ReelParent | undefined {
  const { uid, title } = relatedAsset(asset, 'reelLinks');
  const id = idOf(uid);
  // A link without a uid leads nowhere, so the reel then has no parent, even if a title is given.
  return id ? { id, title: textOf(title) } : undefined;
}
