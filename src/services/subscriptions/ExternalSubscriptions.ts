import type { ExternalSubscriptionsService } from '../../backoffice/core/adapter/SubscriptionOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { CancelResponse } from '../../core/cancellation';
import type { DelegatedPromise } from '../../core/delegatedPromise';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { compactMap } from '../../core/lists';
import { Log } from '../../core/log';
import type { ProductObject } from '../../model/commerce/ProductObject';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import type { ApplicationStore, StoreRecord } from '../../platform/applicationStore';
import { IAPError, IAPErrorCode } from '../../platform/applicationStore';

const TAG = 'ExternalSubscriptions';

/** Sells plans through the application store of the device, and has the back office link what was bought there. */
export class ExternalSubscriptions {
  private readonly cleanups: (() => void)[] = [];
  /** The store tells the outcome by an event, which names no request. */
  private pending?: DelegatedPromise<UserSubscriptionObject>;

  constructor(private readonly store: ApplicationStore) {}

  async initialize(): Promise<void> {
    this.cleanups.push(
      this.store.on('purchased', (purchase) => {
        this.link(purchase).then((subscription) => this.endRequest()?.delegate.resolve(subscription), this.fail);
      }),
      this.store.on('purchaseFailed', this.fail),
    );
    await this.store.initialize();
  }

  async resume(): Promise<void> {
    await this.store.resume();
  }

  async terminate(): Promise<void> {
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.endRequest()?.delegate.reject(new CancelResponse('the session has ended'));
    await this.store.terminate();
  }

  /** Changes the plans: what the store sells gets the store's billing period and offers. */
  async updateProductsMetadata(plans: readonly ProductObject[]): Promise<void> {
    const ids = compactMap(plans, ({ externalId }) => externalId);
    const products = ids.length > 0 ? await this.store.getProducts(ids) : [];
    for (const plan of plans) {
      const product = plan.externalId && products.find(({ productId }) => productId === plan.externalId);
      if (product) Object.assign(plan, await requireService().createSubscriptionMetadata(product));
    }
  }

  /** Opens the store's own dialog, one at a time, and answers what the back office has made of the purchase. */
  async requestSubscription(plan: {
    readonly productId: string;
    readonly offerId?: string;
  }): Promise<UserSubscriptionObject> {
    if (this.pending) {
      throw new MWError(MWErrorType.ActionAborted, 'An external subscription has already been requested');
    }
    this.pending = createDelegatedPromise();
    const { promise } = this.pending;
    this.store.requestSubscription(plan).catch(this.fail);
    return promise;
  }

  /** Links what the store's customer holds. Nothing where that is nothing. */
  async restoreExternalSubscription(): Promise<UserSubscriptionObject | undefined> {
    const [purchase] = await this.store.getPurchases();
    return purchase && this.link(purchase);
  }

  private endRequest(): DelegatedPromise<UserSubscriptionObject> | undefined {
    const { pending } = this;
    this.pending = undefined;
    return pending;
  }

  private readonly fail = (error: unknown): void => {
    const isOwned = error instanceof IAPError && error.errorCode === IAPErrorCode.AlreadyOwned;
    const reason = isOwned ? new MWError(MWErrorType.SubscriptionAlreadyPurchased, error.message) : error;
    const request = this.endRequest();
    if (request) request.delegate.reject(reason);
    else Log.warn(TAG, 'A purchase that nobody waits for has failed', reason);
  };

  private async link(purchase: StoreRecord): Promise<UserSubscriptionObject> {
    Log.debug(TAG, 'Linking a purchase of', purchase.productId);
    return requireService().linkExternalSubscription(purchase);
  }
}

function requireService(): ExternalSubscriptionsService {
  const { externalSubscriptionsService } = boProxy.bo;
  if (!externalSubscriptionsService) throw notSupported('Selling through an application store');
  return externalSubscriptionsService;
}
