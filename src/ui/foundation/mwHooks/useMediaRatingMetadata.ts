import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { RatingMetadata } from '../../../model/parental/parentalControl';
import { getMediaRatingMetadata } from '../../../model/parental/parentalControl';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { feedOf, useMirror } from './useMirror';

const parentalChanges = feedOf(() => mw.catalog, CatalogEvent.PCSettingsChanged);

const areEqual = (held: RatingMetadata, next: RatingMetadata) =>
  held.rating === next.rating && held.ratingConfiguration === next.ratingConfiguration;

export function useMediaRatingMetadata(media: MediaObject | null | undefined): RatingMetadata {
  return useMirror(parentalChanges, () => getMediaRatingMetadata(media), { areEqual, inputs: [media] });
}
