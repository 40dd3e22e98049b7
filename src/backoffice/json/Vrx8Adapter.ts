import type { TitleObject } from '../../model/media/TitleObject';
import { adapterContext } from '../core/AdapterContext';
import type { YunoPaymentService } from '../core/adapter/PaymentOperations';
import type { ExternalSubscriptionsService } from '../core/adapter/SubscriptionOperations';
import { BODependantFeatures } from '../core/backOfficeEvents';
import { getTitleById } from './catalogue/details';
import { shopOperations } from './operations/shopOperations';
import { loadShop } from './shop/loadShop';
import { Vrx8CatalogAdapter } from './Vrx8CatalogAdapter';

const FEATURES: readonly BODependantFeatures[] = [
  BODependantFeatures.GuestBrowsing,
  BODependantFeatures.OrderHistory,
  BODependantFeatures.Subscriptions,
  BODependantFeatures.Vouchers,
];

/** The JSON back office of an operator that also sells. */
export class Vrx8Adapter extends Vrx8CatalogAdapter {
  override readonly yunoPaymentService: YunoPaymentService = {
    getConfiguration: async () => (await loadShop()).getYunoConfiguration(this),
    startCheckoutSession: async (paymentId, returnUrl) =>
      (await loadShop()).startYunoSession(this, returnUrl, paymentId),
    startAddPaymentMethodSession: async (returnUrl) => (await loadShop()).startYunoSession(this, returnUrl),
  };

  override readonly externalSubscriptionsService: ExternalSubscriptionsService = {
    getExternalSubscriptionIds: async () => (await loadShop()).getExternalSubscriptionIds(this),
    createSubscriptionMetadata: async (product) => (await loadShop()).createSubscriptionMetadata(product),
    linkExternalSubscription: async (purchase) => (await loadShop()).linkExternalSubscription(this, purchase),
  };

  override isFeatureSupported(feature: BODependantFeatures): boolean {
    return FEATURES.includes(feature) || super.isFeatureSupported(feature);
  }

  /** With what it costs, where titles are for sale. */
  override async getTitleById(id: string): Promise<TitleObject> {
    return getTitleById(this, id, this.getTitleProductsForTVOD(id));
  }

  private async getTitleProductsForTVOD(id: string) {
    return adapterContext.settings.vodPurchasesEnabled ? (await loadShop()).getTitleProducts(this, id) : [];
  }
}

Object.assign(Vrx8Adapter.prototype, shopOperations);
