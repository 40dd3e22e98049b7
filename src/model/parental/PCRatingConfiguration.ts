import { saysUnrated } from './ratings';

export interface RatingDisplayMoment {
  readonly enabled?: boolean;
  readonly offsetInSeconds?: number;
}

export interface RatingDisplayProperties {
  readonly advisoriesDisplayEnabled: boolean;
  readonly advisoriesMaxNumber: number;
  readonly extendedDisplayEnabled: boolean;
  readonly onPlaybackStart: RatingDisplayMoment;
  readonly onEventStart: RatingDisplayMoment;
  readonly onUserInteraction: RatingDisplayMoment;
}

const NEVER: RatingDisplayMoment = { enabled: false, offsetInSeconds: 0 };

export const defaultRatingDisplayProperties: RatingDisplayProperties = {
  advisoriesDisplayEnabled: false,
  advisoriesMaxNumber: 3,
  extendedDisplayEnabled: false,
  onPlaybackStart: NEVER,
  onEventStart: NEVER,
  onUserInteraction: NEVER,
};

/** A rating system as the operator configures it. */
export interface PCRatingSettings {
  readonly authority?: string;
  readonly ratings?: readonly string[];
  readonly adultOnlyRatings?: readonly string[];
  readonly ratingsMap?: readonly { readonly rating?: string; readonly blockedRatings?: readonly string[] }[];
  readonly ratingDisplayProperties?: Partial<RatingDisplayProperties>;
  readonly advisoriesLanguageDefault?: string;
  readonly displayAdvisoriesInUiLanguage?: boolean;
}

export type RatingsMap = ReadonlyMap<string, readonly string[]>;

/** One rating system. */
export class PCRatingConfiguration {
  readonly authority: string;
  /** From the lowest to the highest. */
  readonly ratings: readonly string[];
  readonly adultOnlyRatings: readonly string[];
  readonly displayProperties: RatingDisplayProperties;
  readonly advisoriesLanguageDefault: string;
  readonly displayAdvisoriesInUiLanguage: boolean;
  private blocked: RatingsMap | undefined;
  private allowed: RatingsMap | undefined;

  constructor(settings: PCRatingSettings) {
    this.authority = settings.authority ?? '';
    this.ratings = settings.ratings ?? [];
    this.adultOnlyRatings = settings.adultOnlyRatings ?? [];
    this.displayProperties = { ...defaultRatingDisplayProperties, ...settings.ratingDisplayProperties };
    this.advisoriesLanguageDefault = settings.advisoriesLanguageDefault ?? '';
    this.displayAdvisoriesInUiLanguage = settings.displayAdvisoriesInUiLanguage ?? false;
    this.blocked = settings.ratingsMap && toRatingsMap(settings.ratingsMap);
  }

  /** For each rating that a profile can choose, the ratings that this blocks: unless configured, all above it. */
  get blockedRatingsMap(): RatingsMap {
    const { ratings } = this;
    this.blocked ??= new Map(ratings.slice(0, -1).map((rating, index) => [rating, ratings.slice(index + 1)]));
    return this.blocked;
  }

  set blockedRatingsMap(map: RatingsMap | undefined) {
    this.blocked = map ?? this.blocked;
  }

  /** One that the operator has renamed or withdrawn since counts as the strictest: otherwise it would lock nothing. */
  getLimitInForce(chosen = ''): string {
    const isKnown = !chosen || this.ratings.includes(chosen) || this.blockedRatingsMap.has(chosen);
    return isKnown ? chosen : (this.ratings[0] ?? '');
  }

  /**
   * A rating that the operator hasn't listed counts as the highest: otherwise it would be open to every child. Where
   * profiles choose among groups, the list says nothing of ratings.
   */
  isAbove(limit: string, rating: string): boolean {
    const { ratings } = this;
    const blocked = this.blockedRatingsMap.get(limit) ?? [];
    if (blocked.includes(rating)) return true;
    if (blocked.length === 0 || ratings.includes(rating) || saysUnrated(rating)) return false;
    const sameRating = ratings.find((listed) => listed.toLowerCase() === rating.toLowerCase());
    if (sameRating) return blocked.includes(sameRating);
    return !this.allowed && blocked.every((listed) => ratings.includes(listed));
  }

  /** For each group that a profile can choose, the ratings that it allows. Only some back offices have groups. */
  get allowedRatingsMap(): RatingsMap | undefined {
    return this.allowed;
  }

  set allowedRatingsMap(map: RatingsMap | undefined) {
    this.allowed = map ?? this.allowed;
  }
}

function toRatingsMap(entries: NonNullable<PCRatingSettings['ratingsMap']>): RatingsMap {
  const map = new Map<string, readonly string[]>();
  for (const { rating, blockedRatings } of entries) {
    if (rating && blockedRatings) map.set(rating, blockedRatings);
  }
  return map;
}
