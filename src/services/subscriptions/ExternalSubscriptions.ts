import { boProxy } from '../../backoffice/core/boProxy';
import { getStoreMapper } from '../../backoffice/json/stores/getStoreMapper';
import { EventEmitter } from '../../core/EventEmitter';
import { notSupported } from '../../core/errors';
import { compactMap } from '../../core/lists';
import { Log } from '../../core/log';
import type { ProductObject } from '../../model/commerce/ProductObject';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import type { ApplicationStore, StoreRecord } from '../../platform/applicationStore';

const TAG = 'ExternalSubscriptions';

export enum ExternalSubscriptionsEvent {
  SubscriptionPurchased = 'SubscriptionPurchased',
  SubscriptionPurchaseError = 'SubscriptionPurchaseError',
}

interface Events {
  [ExternalSubscriptionsEvent.SubscriptionPurchased]: [subscription: UserSubscriptionObject];
  /** Of the store, or of the back office that doesn't link the purchase. */
  [ExternalSubscriptionsEvent.SubscriptionPurchaseError]: [error: unknown];
}

/** Sells plans through the application store of the device, and has the back office link what was bought there. */
export class ExternalSubscriptions extends EventEmitter<Events> {
  private readonly mapper = getStoreMapper();
  private readonly cleanups: (() => void)[] = [];

  constructor(private readonly store: ApplicationStore) {
    super();
  }

  async initialize(): Promise<void> {
    const onFailed = (error: unknown) => this.notify(ExternalSubscriptionsEvent.SubscriptionPurchaseError, error);
    this.cleanups.push(
      this.store.on('purchased', (purchase) => {
        this.link(purchase).then(
          (subscription) => this.notify(ExternalSubscriptionsEvent.SubscriptionPurchased, subscription),
          onFailed,
        );
      }),
      this.store.on('purchaseFailed', onFailed),
    );
    await this.store.initialize();
  }

  async resume(): Promise<void> {
    await this.store.resume();
  }

  async terminate(): Promise<void> {
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.clear();
    await this.store.terminate();
  }

  /** Changes the plans: what the store sells gets the store's billing period and offers. */
  async updateProductsMetadata(plans: readonly ProductObject[]): Promise<void> {
    const ids = compactMap(plans, ({ externalId }) => externalId);
    const products = ids.length > 0 ? await this.store.getProducts(ids) : [];
    for (const plan of plans) {
      const product = plan.externalId && products.find(({ productId }) => productId === plan.externalId);
      if (product) Object.assign(plan, this.mapper.createSubscriptionMetadata(product));
    }
  }

  /** The outcome is told by an event. */
  requestSubscription(plan: { readonly productId: string; readonly offerId?: string }): Promise<void> {
    return this.store.requestSubscription(plan);
  }

  /** Links what the store's customer holds. Nothing where that is nothing. */
  async restoreExternalSubscription(): Promise<UserSubscriptionObject | undefined> {
    const [purchase] = await this.store.getPurchases();
    return purchase && this.link(purchase);
  }

  private async link(purchase: StoreRecord): Promise<UserSubscriptionObject> {
    const { externalSubscriptionsService } = boProxy.bo;
    if (!externalSubscriptionsService) throw notSupported('Linking purchases of an application store');
    const subscription = this.mapper.createExternalSubscription(purchase);
    Log.debug(TAG, 'Linking a purchase of', subscription.productId);
    return externalSubscriptionsService.linkExternalSubscription(subscription);
  }
}
