import { PCPolicyBase } from './PCPolicyBase';
import type { ParentalProfile, PCRating } from './ratings';
import { PCType } from './ratings';

/** Compares the profile's age with that of the first rating; later ones don't count. */
export class AgeBasedPCPolicy extends PCPolicyBase {
  readonly type = PCType.AgeBased;

  isBlocked(profile: ParentalProfile, ratings: readonly PCRating[]): boolean {
    const first = ratings[0];
    return first !== undefined && first.minimumAge > profile.age;
  }
}
