/*
 * Turns an iOS product or purchase record into the application's own subscription data. The
 * platform, the price and the period unit are checked before an offer is built, so a record that
 * fails one of these checks yields an error and not a half-filled plan. Purchases are copied
 * without such checks, and the raw record travels along as externalData.
 */
import { idOf, textOf } from '../../../core/lenient';
import { OfferObject } from '../../../model/commerce/OfferObject';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { ExternalSubscriptionType } from '../../../model/commerce/subscriptionTypes';
import type { StoreMapper } from './StoreMapper';
import { assertPlatform, transactionDateOf, unreadable } from './storeRecords';

const UNITS: Readonly<Record<string, string | undefined>> = { DAY: 'D', WEEK: 'W', MONTH: 'M', YEAR: 'Y' };

export const appleMapper: StoreMapper = {
  createSubscriptionMetadata(product) {
    assertPlatform(product, 'ios');
    const { currency, subscriptionPeriodNumberIOS: count, subscriptionPeriodUnitIOS } = product;
    // parseFloat reads a leading number and ignores what follows it, so a price is refused when
    // its text doesn't start with one.
    const price = Number.parseFloat(idOf(product.price));
    if (Number.isNaN(price)) throw unreadable(`${product.price} is not a valid price`);
    const unit = UNITS[textOf(subscriptionPeriodUnitIOS)];
    if (!unit) throw unreadable(`Subscription period unit ${subscriptionPeriodUnitIOS} is not supported`);
    const offer = new OfferObject({ price, currency: textOf(currency), paymentMethodId: PaymentMethodId.ITunes });
    // An empty count falls back to 1: with the unit 'MONTH', no count gives P1M and '3' gives P3M.
    return { billingPeriod: `P${idOf(count) || 1}${unit}`, offers: [offer] };
  },

  createExternalSubscription(purchase) {
    return {
      type: ExternalSubscriptionType.Apple,
      productId: textOf(purchase.productId),
      transactionDate: transactionDateOf(purchase),
      externalData: purchase,
      receipt: textOf(purchase.transactionReceipt),
    };
  },
};
