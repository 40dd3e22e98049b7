import type {
  ModelCatalog,
  ModelConfiguration,
  ModelContext,
  ModelProfile,
  ModelRecordings,
} from '../model/ModelContext';
import { bindModelContext } from '../model/ModelContext';
import { PCPolicy } from '../model/parental/PCPolicy';
import { PCRatingConfiguration } from '../model/parental/PCRatingConfiguration';
import { PCType } from '../model/parental/ratings';

interface Facts extends Partial<Omit<ModelContext, 'currentProfile' | 'configuration' | 'catalog' | 'pvr'>> {
  readonly currentProfile?: Partial<ModelProfile>;
  readonly configuration?: Partial<ModelConfiguration>;
  readonly catalog?: Partial<ModelCatalog>;
  readonly pvr?: Partial<ModelRecordings>;
}

/** By default an adult's, with empty lists. */
export function fakeProfile(facts: Partial<ModelProfile> = {}): ModelProfile {
  return {
    isPCEnabled: false,
    protectAdultContent: false,
    blockUnratedEvents: false,
    blockUnratedMovies: false,
    age: 40,
    pcRatings: {},
    isOnWatchList: () => false,
    isFavoriteChannel: () => false,
    setPCTemporarilyDisabled: () => {},
    ...facts,
  };
}

/** By default nobody is signed in, every channel is entitled, and the authority "Board" rates G, PG, R and X. */
export function bindFakeModelContext({ currentProfile, configuration, catalog, pvr, ...facts }: Facts = {}): void {
  PCPolicy.reset();
  bindModelContext({
    currentProfile: currentProfile && fakeProfile(currentProfile),
    isAnonymous: false,
    catalog: {
      entitledProducts: { products: new Map() },
      getChannelById: () => undefined,
      isChannelEntitled: () => true,
      ...catalog,
    },
    pvr: { getCachedData: () => undefined, ...pvr },
    payment: { paymentsEnabled: false, paymentMethods: [] },
    liveEventStatusUpdater: { usesApi: true, addListener: () => {}, removeListener: () => {} },
    location: { getUserDomain: () => null, onCountryCodeChanged: () => () => {} },
    selectSupportedStream: (streams) => streams[0],
    nowMs: () => Date.now(),
    ...facts,
    configuration: {
      parentalControlPolicy: PCType.RatingsBased,
      supportedPCAuthorities: ['Board'],
      supportedPCRatings: [
        new PCRatingConfiguration({ authority: 'Board', ratings: ['G', 'PG', 'R', 'X'], adultOnlyRatings: ['X'] }),
      ],
      parentalControlGeoRestrictions: undefined,
      unblockAllItemsEnabled: false,
      rearmDelay: 86_400,
      enabledWatchlist: true,
      keepStatesOfRecordings: false,
      liveEventLiveTimeWindow: 0,
      liveEventDefaultDurationInMins: 120,
      purchasesSupported: true,
      isPurchaseAllowed: true,
      isSoldOnBill: true,
      getPictureTypes: (_, pictureType) => [pictureType],
      ...configuration,
    },
  });
}
