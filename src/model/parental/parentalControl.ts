import { modelContext } from '../ModelContext';
import type { MaybeMedia } from '../media/guards';
import { isChannel, isDownload, isEvent, isRecording, isSeries, isTitle } from '../media/guards';
import type { MediaObject } from '../media/MediaObject';
import { PCPolicy } from './PCPolicy';
import type { PCRatingConfiguration } from './PCRatingConfiguration';
import type { PCRating } from './ratings';
import { PCType } from './ratings';

/** The kinds that lists leave out where locked items are hidden. The others stay there, locked. */
export function isPCMedia(media: MaybeMedia): boolean {
  return (
    isEvent(media) || isTitle(media) || isChannel(media) || isSeries(media) || isRecording(media) || isDownload(media)
  );
}

/** For a while, and only where the operator offers it. */
export function tryToUnblockAllItems(): void {
  if (modelContext.configuration.unblockAllItemsEnabled) modelContext.currentProfile?.setPCTemporarilyDisabled(true);
}

export interface RatingMetadata {
  readonly rating?: PCRating;
  /** Absent under the age-based policy. */
  readonly ratingConfiguration?: PCRatingConfiguration;
}

/** The rating to show: the first that the policy knows. */
export function getMediaRatingMetadata(media: MediaObject | null | undefined): RatingMetadata {
  const policy = PCPolicy.getInstance();
  for (const rating of media?.pcRatings ?? []) {
    if (policy.type === PCType.AgeBased) return { rating };
    const ratingConfiguration = policy.findRatingConfiguration(rating);
    if (ratingConfiguration) return { rating, ratingConfiguration };
  }
  return {};
}

function getMediaRating(media: MediaObject | null | undefined): PCRating | undefined {
  return getMediaRatingMetadata(media).rating;
}

export function getMediaRatingValue(media: MediaObject | null | undefined): string | undefined {
  return getMediaRating(media)?.value;
}
