import { Log } from '../../core/log';
import { modelContext } from '../ModelContext';
import { AgeBasedPCPolicy } from './AgeBasedPCPolicy';
import type { PCPolicyBase } from './PCPolicyBase';
import { RatingsBasedPCPolicy } from './RatingsBasedPCPolicy';
import type { PCRating } from './ratings';
import { PCType } from './ratings';

let policy: PCPolicyBase | undefined;

function createPolicy(): PCPolicyBase {
  const { parentalControlPolicy } = modelContext.configuration;
  if (parentalControlPolicy === PCType.RatingsBased) return new RatingsBasedPCPolicy();
  if (!parentalControlPolicy) Log.warn('PCPolicy', 'PC policy not set falling back to age based PC');
  return new AgeBasedPCPolicy();
}

export const PCPolicy = {
  /** Made from the configuration at its first use: asked before the back office is chosen, it stays the wrong one. */
  getInstance(): PCPolicyBase {
    if (!policy) {
      policy = createPolicy();
      policy.initialize();
    }
    return policy;
  },

  /** For when the configuration is replaced: another back office may use the other policy. */
  reset(): void {
    policy?.uninitialize();
    policy = undefined;
  },
};

/** False without a current profile. */
export function isPCDisabled(): boolean {
  const profile = modelContext.currentProfile;
  return profile !== undefined && (!profile.isPCEnabled || profile.pcTemporarilyDisabled === true);
}

/** Neither what is on nor what comes next can be locked. */
export function isNothingLocked(): boolean {
  return isPCDisabled() && !modelContext.currentProfile?.protectAdultContent;
}

/** The ratings of the configured authorities, in the order of these and by their names there, as limits are kept. */
export function filterUnsupportedRatings(ratings: readonly PCRating[]): PCRating[] {
  const supported: PCRating[] = [];
  for (const authority of modelContext.configuration.supportedPCAuthorities) {
    for (const rating of ratings) {
      if (rating.authority === authority) supported.push(rating);
      // Some suppliers write it otherwise.
      else if (rating.authority.toLowerCase() === authority.toLowerCase()) supported.push({ ...rating, authority });
    }
  }
  return supported;
}
