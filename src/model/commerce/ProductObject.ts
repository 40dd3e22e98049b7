import type { EntitlementState, TransactionType } from '../media/mediaTypes';
import { ProductType } from '../media/mediaTypes';
import type { Product } from '../media/Product';
import { mapToTransactionType } from '../media/Product';
import type { OfferObject } from './OfferObject';

/** The subscription that a plan belongs to, and the plan's level among its plans if it has one. */
export interface PlanParent {
  readonly id: string;
  readonly relation: { readonly level?: number };
}

/** The product of the shop, or the plan of a subscription. Unlike the catalogue's, it holds what it was told. */
export class ProductObject implements Product {
  name = '';
  type = ProductType.Unknown;
  offers: readonly OfferObject[] = [];
  vendor = '';
  isAvailable = false;
  isAvailableToBuy = false;
  isAvailableToRent = false;
  isPPV = false;
  isInBuyWindow = false;
  isEntitled = false;
  isInRelationWindow = true;

  description?: string;
  /** It delivers one asset. */
  isSingle?: boolean;
  /** Milliseconds of access that renting gives; 0 for a product that is bought. */
  duration?: number;
  /** The catalogue's filter for its assets. */
  filterId?: string;
  entitlementState?: EntitlementState;
  /** An ISO 8601 duration. */
  billingPeriod?: string;
  /** Its id in this device's application store, which then sells it at the store's own offers. */
  externalId?: string;
  parent?: PlanParent;
  /** It is paid once and doesn't renew. */
  nonRecurring?: boolean;

  constructor(readonly id: string) {}

  /** Fails with `NotSupported` when the type doesn't tell. */
  get transactionType(): TransactionType {
    return mapToTransactionType(this.type);
  }

  /** The shop hides nothing for want of an entitlement. */
  isAllowed(): boolean {
    return true;
  }
}
