import { modelContext } from '../ModelContext';
import type { MediaObject } from './MediaObject';
import { EntitlementState, ProductType } from './mediaTypes';

/** What grants access to a content: a subscription, a rental, a purchase or a free offer. */
export class ProductObject {
  name = '';
  type = ProductType.Unknown;
  isPPV = false;
  entitlementState = EntitlementState.Unknown;
  /** The window in which the product grants its contents. */
  relationStart?: Date;
  relationEnd?: Date;

  constructor(readonly id: string) {}

  get isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  get isInRelationWindow(): boolean {
    if (!this.relationStart || !this.relationEnd) return true;
    const nowMs = modelContext.nowMs();
    return this.relationStart.getTime() <= nowMs && nowMs <= this.relationEnd.getTime();
  }

  isAllowed(): boolean {
    return this.isEntitled;
  }
}

/** A product that the customer holds, with the media that it unlocks. */
export interface EntitledProductObject {
  readonly product: ProductObject;
  readonly media: readonly MediaObject[];
}
