import type { Unsubscribe } from '../core/EventEmitter';
import type { PaymentMethod } from './commerce/PaymentMethod';
import type { ChannelObject } from './media/ChannelObject';
import type { LiveEventObject, LiveStatus } from './media/LiveEventObject';
import type { MediaObject } from './media/MediaObject';
import type { MediaType } from './media/mediaTypes';
import type { StreamSelector } from './media/PlaybackStreamObject';
import type { EntitledProductObject } from './media/Product';
import type { PCRatingConfiguration } from './parental/PCRatingConfiguration';
import type { ParentalProfile, PCGeoRestrictions } from './parental/ratings';
import type { PictureType } from './pictures/Picture';
import type { RecordingCacheData } from './recordings/recordingTypes';

export interface ModelConfiguration {
  readonly parentalControlPolicy: string | undefined;
  readonly supportedPCRatings: readonly PCRatingConfiguration[];
  readonly supportedPCAuthorities: readonly string[];
  readonly parentalControlGeoRestrictions: PCGeoRestrictions | undefined;
  readonly unblockAllItemsEnabled: boolean;
  /** In seconds. */
  readonly rearmDelay: number;
  readonly enabledWatchlist: boolean;
  /** It takes films and series of a vendor, and nothing of television. */
  readonly isWatchListOnDemandOnly?: boolean;
  readonly keepStatesOfRecordings: boolean;
  /** In milliseconds. */
  readonly liveEventLiveTimeWindow: number;
  readonly liveEventDefaultDurationInMins: number;
  readonly purchasesSupported: boolean;
  readonly isPurchaseAllowed: boolean;
  /** Films and matches are. */
  readonly isSoldOnBill: boolean;
  getPictureTypes(mediaType: MediaType, pictureType: PictureType): readonly string[];
}

export interface ModelProfile extends ParentalProfile {
  isOnWatchList(media: MediaObject): boolean;
  isFavoriteChannel(channelId: string): boolean;
  setPCTemporarilyDisabled(isDisabled: boolean): void;
}

export interface ModelRecordings {
  getCachedData(eventId: string): RecordingCacheData | undefined;
}

export interface ModelLiveStatus {
  /** The back office says what is live. Otherwise the clock does. */
  readonly usesApi: boolean;
  addListener(event: LiveEventObject, callback: (status: LiveStatus) => void): void;
  removeListener(event: LiveEventObject, callback: (status: LiveStatus) => void): void;
}

export interface ModelLocation {
  getUserDomain(): string | null;
  onCountryCodeChanged(listener: () => void): Unsubscribe;
}

export interface ModelPayment {
  readonly paymentsEnabled: boolean;
  /** Those that are enabled for the account, the current one first. */
  readonly paymentMethods: readonly PaymentMethod[];
}

export interface ModelCatalog {
  readonly entitledProducts: { readonly products: ReadonlyMap<string, EntitledProductObject> };
  getChannelById(channelId: string): ChannelObject | undefined;
  isChannelEntitled(channelId: string): boolean;
}

/**
 * What records know of the rest of the application. They ask at each check and keep nothing, and every tile checks at
 * every render: each member is a getter that answers from memory, in constant time.
 */
export interface ModelContext {
  readonly currentProfile: ModelProfile | undefined;
  readonly isAnonymous: boolean;
  readonly configuration: ModelConfiguration;
  readonly catalog: ModelCatalog;
  readonly pvr: ModelRecordings;
  readonly payment: ModelPayment;
  readonly liveEventStatusUpdater: ModelLiveStatus;
  readonly location: ModelLocation;
  readonly selectSupportedStream: StreamSelector;
  nowMs(): number;
}

export let modelContext: ModelContext;

export function bindModelContext(context: ModelContext): void {
  modelContext = context;
}
