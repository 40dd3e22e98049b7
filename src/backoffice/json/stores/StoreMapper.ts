import type { OfferObject } from '../../../model/commerce/OfferObject';
import type { ExternalSubscription } from '../../../model/commerce/subscriptionPayments';
import type { StoreRecord } from '../../../platform/applicationStore';

/** What an application store says of a plan that it sells. */
export interface SubscriptionMetadata {
  /** An ISO 8601 duration. */
  readonly billingPeriod?: string;
  readonly offers: readonly OfferObject[];
}

/** Reads the records of one application store. Fails for those of another one, and for what it can't make out. */
export interface StoreMapper {
  createSubscriptionMetadata(product: StoreRecord): SubscriptionMetadata;
  createExternalSubscription(purchase: StoreRecord): ExternalSubscription;
}
