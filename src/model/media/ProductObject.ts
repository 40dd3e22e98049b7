import type { OfferObject } from '../commerce/OfferObject';
import { modelContext } from '../ModelContext';
import type { ChannelObject } from './ChannelObject';
import type { EventObject } from './EventObject';
import type { TransactionType } from './mediaTypes';
import { EntitlementState, ProductType } from './mediaTypes';
import { NONE } from './none';
import type { Product } from './Product';
import { mapToTransactionType } from './Product';
import { isNowBetween } from './timeWindow';

/** The product of the catalogue, which works out its answers from its dates and the customer's entitlements. */
export class ProductObject implements Product {
  name = '';
  type = ProductType.Unknown;
  offers: readonly OfferObject[] = NONE;
  isAvailable = false;
  /** Buying it gives lasting access. */
  isAvailableToBuy = false;
  /** Renting it gives access for a period. */
  isAvailableToRent = false;
  isPPV = false;
  vendor = '';
  /** Absent: the catalogue knows. */
  entitlementState?: EntitlementState;
  /** The window in which the product grants its contents. */
  relationStart?: Date;
  relationEnd?: Date;

  // Only declared: the guide has a product for each event that can be replayed, and none of them has these.
  declare entitlementStart?: Date;
  /** The window in which it can be bought. */
  declare availabilityStart?: Date;
  declare availabilityEnd?: Date;
  declare aliasId?: string;
  declare filterId?: string;
  declare description?: string;
  declare shortDescription?: string;
  declare currency?: string;
  declare purchasedPrice?: number;
  declare channels?: readonly ChannelObject[];
  declare events?: readonly EventObject[];
  declare unsubscriptionPending?: boolean;
  declare onlineUnsubscriptionAllowed?: boolean;

  constructor(readonly id: string) {}

  get isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  get isInRelationWindow(): boolean {
    return !this.relationStart || !this.relationEnd || isNowBetween(this.relationStart, this.relationEnd);
  }

  get isInBuyWindow(): boolean {
    const { availabilityStart, availabilityEnd } = this;
    return availabilityStart && availabilityEnd ? isNowBetween(availabilityStart, availabilityEnd) : false;
  }

  get transactionType(): TransactionType {
    if (this.type !== ProductType.Unknown) return mapToTransactionType(this.type);
    return mapToTransactionType(modelContext.catalog.entitledProducts.products.get(this.id)?.product.type);
  }

  isAllowed(): boolean {
    return this.entitlementState === undefined ? this.checkEntitlement() : this.isEntitled;
  }

  checkEntitlement(): boolean {
    return modelContext.catalog.entitledProducts.products.has(this.id);
  }
}
