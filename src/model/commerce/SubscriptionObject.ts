import type { ProductObject } from './ProductObject';

export type SubscriptionFields = Omit<SubscriptionObject, 'products'> & Partial<Pick<SubscriptionObject, 'products'>>;

/** A group of plans that can be subscribed to. */
export class SubscriptionObject {
  readonly id: string;
  readonly name: string;
  readonly description: string;
  /** In seconds; 0 for none. */
  readonly trialPeriod: number;
  /** An ISO 8601 duration: how long access goes on after a renewal has failed. */
  readonly gracePeriod?: string;
  readonly suspensionPeriod?: string;
  /** Without it there is no access to the service. */
  readonly mainSubscription: boolean;
  /** Its plans. */
  products: readonly ProductObject[];

  constructor(fields: SubscriptionFields) {
    this.id = fields.id;
    this.name = fields.name;
    this.description = fields.description;
    this.trialPeriod = fields.trialPeriod;
    this.gracePeriod = fields.gracePeriod;
    this.suspensionPeriod = fields.suspensionPeriod;
    this.mainSubscription = fields.mainSubscription;
    this.products = fields.products ?? [];
  }
}
