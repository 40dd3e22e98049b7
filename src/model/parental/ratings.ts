export enum PCType {
  AgeBased = 'AgeBased',
  RatingsBased = 'RatingsBased',
}

/** The age-based policy reads `minimumAge`, the ratings-based one `authority` and `value`. */
export interface PCRating {
  readonly authority: string;
  readonly value: string;
  /** -1 when the rating names no age. */
  readonly minimumAge: number;
  readonly advisories: readonly string[];
}

/** Some operators label what nobody has rated. */
export function saysUnrated(value: string): boolean {
  return /^(nr|ur|unrated|not (yet )?rated)$/i.test(value);
}

/** Its icon is shown in place of its text. */
export function isDJCTQRating(rating: PCRating | undefined): boolean {
  return rating?.authority.toLowerCase() === 'djctq';
}

/** Limits the rating systems to those of the viewer's country. */
export interface PCGeoRestrictions {
  readonly enabled?: boolean;
  readonly localAuthorities?: readonly { readonly country?: string; readonly authority?: string }[];
}

/** What parental control reads of a profile. */
export interface ParentalProfile {
  readonly isPCEnabled: boolean;
  readonly pcTemporarilyDisabled?: boolean;
  readonly protectAdultContent: boolean;
  readonly blockUnratedEvents: boolean;
  readonly blockUnratedMovies: boolean;
  readonly age: number;
  /** For each authority, the highest rating that is allowed. */
  readonly pcRatings: Readonly<Record<string, string>>;
}
