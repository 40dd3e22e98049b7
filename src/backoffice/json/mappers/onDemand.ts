import type { Fields } from '../../../core/lenient';
import type { OnDemandObject } from '../../../model/media/OnDemandObject';
import { ctaRangesFromJson } from './CtaMapper';
import { contentsFromTitleJson } from './contents';
import type { MappingOptions } from './MappingOptions';
import { previewsFromJson } from './PreviewMapper';
import { pcRatingsFromJson } from './RatingsMapper';

/** Gives a title or a game what it needs to be played. */
export function fillOnDemand(media: OnDemandObject, asset: Fields, options: MappingOptions): void {
  const contents = contentsFromTitleJson(asset, options);
  media.contents = contents;
  media.entitlementState = contents[0].entitlementState;
  media.pcRatings = pcRatingsFromJson(asset);
  if (!asset.relations) return;
  media.ctaRanges = ctaRangesFromJson(asset);
  media.previews = previewsFromJson(asset);
}
