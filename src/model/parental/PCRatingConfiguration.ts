export interface RatingDisplayMoment {
  readonly enabled: boolean;
  readonly offsetInSeconds: number;
}

export interface RatingDisplayProperties {
  readonly advisoriesDisplayEnabled: boolean;
  readonly advisoriesMaxNumber: number;
  readonly extendedDisplayEnabled: boolean;
  readonly onPlaybackStart: RatingDisplayMoment;
  readonly onEventStart: RatingDisplayMoment;
  readonly onUserInteraction: RatingDisplayMoment;
}

/** A rating system as the operator configures it. */
export interface PCRatingSettings {
  readonly authority?: string;
  readonly ratings?: readonly string[];
  readonly adultOnlyRatings?: readonly string[];
  readonly ratingsMap?: readonly { readonly rating?: string; readonly blockedRatings?: readonly string[] }[];
  readonly ratingDisplayProperties?: RatingDisplayProperties;
  readonly advisoriesLanguageDefault?: string;
  readonly displayAdvisoriesInUiLanguage?: boolean;
}

export class PCRatingConfiguration {
  readonly authority: string;
  /** From the lowest to the highest. */
  readonly ratings: readonly string[];
  readonly adultOnlyRatings: readonly string[];
  /** For each rating that a profile can choose, the ratings that this blocks. */
  readonly blockedRatingsMap = new Map<string, readonly string[]>();

  constructor({ authority = '', ratings = [], adultOnlyRatings = [], ratingsMap }: PCRatingSettings) {
    this.authority = authority;
    this.ratings = ratings;
    this.adultOnlyRatings = adultOnlyRatings;
    const entries =
      ratingsMap ?? ratings.map((rating, index) => ({ rating, blockedRatings: ratings.slice(index + 1) }));
    for (const { rating, blockedRatings } of entries) {
      if (rating && blockedRatings) this.blockedRatingsMap.set(rating, blockedRatings);
    }
  }
}
