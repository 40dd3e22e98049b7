import type { Unsubscribe } from '../../core/EventEmitter';
import { modelContext } from '../ModelContext';
import { PCChangeStatus } from './PCChangeStatus';
import { PCPolicyBase } from './PCPolicyBase';
import type { PCRatingConfiguration } from './PCRatingConfiguration';
import { PCPolicyEvent } from './pcChange';
import type { ParentalProfile, PCRating } from './ratings';
import { PCType, saysUnrated } from './ratings';

/**
 * Blocks what lies above the rating that the profile has chosen, in any rating system. Only what menus offer goes by the
 * viewer's country: a limit holds abroad too.
 */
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

  isBlocked({ pcRatings }: ParentalProfile, ratings: readonly PCRating[]): boolean {
    const systems = modelContext.configuration.supportedPCRatings;
    const findLimit = (system: PCRatingConfiguration) => system.getLimitInForce(pcRatings[system.authority]);
    // Nobody could choose a limit for what only foreign systems have rated. Of that, a child with limits gets what suits
    // everybody, and the same abroad, where the home's systems aren't on offer.
    const offered = this.supportedRatingConfigurations.map(({ authority }) => authority);
    const isAtHome = offered.some((authority) => pcRatings[authority]);
    const isDecided = ({ authority, value }: PCRating) =>
      !saysUnrated(value) && (pcRatings[authority] || (isAtHome && offered.includes(authority)));
    const isForeign =
      !ratings.some(isDecided) && systems.some((system) => system.blockedRatingsMap.get(findLimit(system))?.length);
    return ratings.some(({ authority, value }) => {
      const system = systems.find((other) => other.authority === authority);
      return system?.isAbove(findLimit(system) || (isForeign && system.ratings[0]) || '', value);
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
  const inForce = supportedPCRatings.filter((system) => local.some(({ authority }) => authority === system.authority));
  // Without any, nobody could lock anything.
  return inForce.length > 0 ? inForce : supportedPCRatings;
}
