import { Log } from '../../core/log';
import { modelContext } from '../ModelContext';
import type { PCRatingConfiguration } from './PCRatingConfiguration';
import type { ParentalProfile, PCRating } from './ratings';
import { PCType } from './ratings';

/** Weighs ratings only. Whether parental control applies at all, each media record decides. */
export interface PCPolicyBase {
  readonly type: PCType;
  readonly supportedRatingConfigurations: readonly PCRatingConfiguration[];
  isBlocked(profile: ParentalProfile, ratings: readonly PCRating[]): boolean;
}

class AgeBasedPCPolicy implements PCPolicyBase {
  readonly type = PCType.AgeBased;
  readonly supportedRatingConfigurations = [];

  isBlocked(profile: ParentalProfile, ratings: readonly PCRating[]): boolean {
    const first = ratings[0];
    return first !== undefined && first.minimumAge > profile.age;
  }
}

class RatingsBasedPCPolicy implements PCPolicyBase {
  readonly type = PCType.RatingsBased;

  constructor(readonly supportedRatingConfigurations: readonly PCRatingConfiguration[]) {}

  isBlocked(profile: ParentalProfile, ratings: readonly PCRating[]): boolean {
    return ratings.some((rating) => {
      const limit = profile.pcRatings[rating.authority];
      return limit && this.findRatingConfiguration(rating)?.blockedRatingsMap.get(limit)?.includes(rating.value);
    });
  }

  private findRatingConfiguration(rating: PCRating): PCRatingConfiguration | undefined {
    return this.supportedRatingConfigurations.find(({ authority }) => authority === rating.authority);
  }
}

let policy: PCPolicyBase | undefined;

function createPolicy(): PCPolicyBase {
  const { parentalControlPolicy, supportedPCRatings } = modelContext.configuration;
  if (parentalControlPolicy === PCType.RatingsBased) return new RatingsBasedPCPolicy(supportedPCRatings);
  if (!parentalControlPolicy) Log.warn('PCPolicy', 'PC policy not set falling back to age based PC');
  return new AgeBasedPCPolicy();
}

export const PCPolicy = {
  /** Made from the configuration at its first use. */
  getInstance(): PCPolicyBase {
    policy ??= createPolicy();
    return policy;
  },

  /** For when the configuration is replaced: another back office may use the other policy. */
  reset(): void {
    policy = undefined;
  },
};

/** False without a current profile. */
export function isPCDisabled(): boolean {
  const profile = modelContext.currentProfile;
  return profile !== undefined && (!profile.isPCEnabled || profile.pcTemporarilyDisabled === true);
}

/** The ratings of the configured authorities, in the order of these. */
export function filterUnsupportedRatings(ratings: readonly PCRating[]): PCRating[] {
  const supported: PCRating[] = [];
  for (const authority of modelContext.configuration.supportedPCAuthorities) {
    supported.push(...ratings.filter((rating) => rating.authority === authority));
  }
  return supported;
}
