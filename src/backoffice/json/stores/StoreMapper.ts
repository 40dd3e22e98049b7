import type { ExternalSubscription } from '../../../model/commerce/subscriptionPayments';
import type { StoreRecord } from '../../../platform/applicationStore';
import type { SubscriptionMetadata } from '../../core/adapter/SubscriptionOperations';

/** Reads the records of one application store. Fails for those of another one, and for what it can't make out. */
export interface StoreMapper {
  createSubscriptionMetadata(product: StoreRecord): SubscriptionMetadata;
  createExternalSubscription(purchase: StoreRecord): ExternalSubscription;
}
