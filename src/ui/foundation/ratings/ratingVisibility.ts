import type { MediaObject } from '../../../model/media/MediaObject';
import type { RatingMetadata } from '../../../model/parental/parentalControl';
import { isDJCTQRating } from '../../../model/parental/ratings';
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

export function useMediaRatingVisibility(media: MediaObject | null | undefined) {
  const metadata = useMediaRatingMetadata(media);
  const ratingIconVisible = isRatingIconVisible(metadata);
  return {
    ratingIconVisible,
  };
}
