import type { MediaObject } from '../../../model/media/MediaObject';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import type { RatingMetadata } from '../../../model/parental/parentalControl';
import { isDJCTQRating, PCType } from '../../../model/parental/ratings';
import { useMediaRatingMetadata } from '../mwHooks/useMediaRatingMetadata';

/** The authority's own badge. */
export function isRatingIconVisible({ rating, ratingConfiguration }: RatingMetadata): boolean {
  return ratingConfiguration !== undefined && isDJCTQRating(rating);
}

/** The badge in the overlays of a big screen's player and guide. */
export function isExtendedRatingIconVisible(metadata: RatingMetadata): boolean {
  return (
    Boolean(metadata.ratingConfiguration?.displayProperties.extendedDisplayEnabled) && isRatingIconVisible(metadata)
  );
}

/** The rating as a text among the other facts. */
function isRatingMetadataVisible(ratingIconVisible: boolean, configuration?: PCRatingConfiguration): boolean {
  return PCPolicy.getInstance().type === PCType.AgeBased || (configuration !== undefined && !ratingIconVisible);
}

export function useMediaRatingVisibility(media: MediaObject | null | undefined) {
  const metadata = useMediaRatingMetadata(media);
  const ratingIconVisible = isRatingIconVisible(metadata);
  return {
    ratingIconVisible,
    ratingMetadataVisible: isRatingMetadataVisible(ratingIconVisible, metadata.ratingConfiguration),
  };
}
