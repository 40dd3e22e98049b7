import type { Unsubscribe } from '../../core/EventEmitter';
import { modelContext } from '../ModelContext';
import { PCPolicyBase } from './PCPolicyBase';
import type { PCRatingConfiguration } from './PCRatingConfiguration';
import { PCChangeStatus, PCPolicyEvent } from './pcChange';
import type { ParentalProfile, PCRating } from './ratings';
import { PCType } from './ratings';

/** Blocks what lies above the rating that the profile has chosen, in any rating system of the viewer's country. */
export class RatingsBasedPCPolicy extends PCPolicyBase {
  readonly type = PCType.RatingsBased;
  private stopFollowingCountry?: Unsubscribe;

  override initialize(): void {
    this.supportedRatingConfigurations = getSystemsInForce();
    this.stopFollowingCountry = modelContext.location.onCountryCodeChanged(() => this.updateSystems());
  }

  override uninitialize(): void {
    this.stopFollowingCountry?.();
  }

  isBlocked(profile: ParentalProfile, ratings: readonly PCRating[]): boolean {
    const limits = profile.pcRatings;
    return ratings.some((rating) => {
      const limit = limits[rating.authority];
      return limit && this.findRatingConfiguration(rating)?.blockedRatingsMap.get(limit)?.includes(rating.value);
    });
  }

  private updateSystems(): void {
    const systems = getSystemsInForce();
    const current = this.supportedRatingConfigurations;
    const isKept = ({ authority }: PCRatingConfiguration) => systems.some((system) => system.authority === authority);
    if (systems.length === current.length && current.every(isKept)) return;
    this.supportedRatingConfigurations = systems;
    this.notify(PCPolicyEvent.Updated, { pcChangeStatus: PCChangeStatus.NeedChange, forceRefresh: false });
  }
}

function getSystemsInForce(): readonly PCRatingConfiguration[] {
  const { supportedPCRatings, parentalControlGeoRestrictions: restrictions } = modelContext.configuration;
  if (!restrictions?.enabled || !restrictions.localAuthorities) return supportedPCRatings;
  const domain = modelContext.location.getUserDomain()?.toLowerCase();
  if (!domain) return supportedPCRatings;
  const local = restrictions.localAuthorities.filter(({ country }) => country?.toLowerCase() === domain);
  return supportedPCRatings.filter((system) => local.some(({ authority }) => authority === system.authority));
}
