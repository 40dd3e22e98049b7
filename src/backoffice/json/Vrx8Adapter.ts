import { doNothing } from '../../core/stableDefaults';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import type { ProductObject } from '../../model/commerce/ProductObject';
import type { TitleObject } from '../../model/media/TitleObject';
import { adapterContext } from '../core/AdapterContext';
import type { YunoPaymentService } from '../core/adapter/PaymentOperations';
import type { ExternalSubscriptionsService } from '../core/adapter/SubscriptionOperations';
import { BODependantFeatures } from '../core/backOfficeEvents';
import { loadDetails } from './catalogue/loadDetails';
import { shopOperations } from './operations/shopOperations';
import { loadShop } from './shop/loadShop';
import { Vrx8CatalogAdapter } from './Vrx8CatalogAdapter';

const FEATURES: readonly BODependantFeatures[] = [
  BODependantFeatures.GuestBrowsing,
  BODependantFeatures.OrderHistory,
  BODependantFeatures.Subscriptions,
  BODependantFeatures.Vouchers,
];

/** Beyond that, a title is better shown without its prices: most viewers may play it. */
const PRICES_PATIENCE_MS = 5 * SECOND_MS;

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
    const pricing = this.getTitleProductsForTVOD(id);
    const inTime = waitAtMost(PRICES_PATIENCE_MS, pricing);
    const title = await (await loadDetails()).getTitleById(this, id, inTime);
    const own = title.contents.find(({ externalLink }) => !externalLink);
    if (own && !(await inTime)) {
      title.latePrices = pricing.then((products) => {
        own.products = products;
      }, doNothing);
    }
    return title;
  }

  private async getTitleProductsForTVOD(id: string): Promise<readonly ProductObject[]> {
    return adapterContext.settings.vodPurchasesEnabled ? (await loadShop()).getTitleProducts(this, id) : [];
  }
}

Object.assign(Vrx8Adapter.prototype, shopOperations);
