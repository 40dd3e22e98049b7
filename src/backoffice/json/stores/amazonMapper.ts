import { fieldsOf, recordsOf, textOf } from '../../../core/lenient';
import { OfferDiscountObject, OfferObject } from '../../../model/commerce/OfferObject';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { ExternalSubscriptionType } from '../../../model/commerce/subscriptionTypes';
import { parseLocalizedPrice } from './localizedPrice';
import type { StoreMapper } from './StoreMapper';
import { assertPlatform, requireIdentifier, transactionDateOf, unreadable } from './storeRecords';

const BILLING_PERIODS: Readonly<Record<string, string | undefined>> = {
  Weekly: 'P1W',
  BiWeekly: 'P2W',
  Monthly: 'P1M',
  BiMonthly: 'P2M',
  Quarterly: 'P3M',
  SemiAnnual: 'P6M',
  SemiAnnually: 'P6M',
  Annual: 'P1Y',
  Annually: 'P1Y',
};

export const amazonMapper: StoreMapper = {
  createSubscriptionMetadata(product) {
    assertPlatform(product, 'amazon');
    const { subscriptionPeriod, promotions } = originalOf(product.originalJson);
    const billingPeriod = BILLING_PERIODS[textOf(subscriptionPeriod)];
    if (!billingPeriod) {
      throw unreadable(`Error parsing subscription billing period: Billing period '${subscriptionPeriod}' is invalid`);
    }
    const currency = textOf(product.currency);
    const [promotion] = recordsOf(recordsOf(promotions)[0]?.promotionPlans);
    const discount =
      promotion &&
      new OfferDiscountObject(
        parseLocalizedPrice(textOf(promotion.promotionPrice)),
        currency,
        0,
        PaymentMethodId.Amazon,
      );
    const price = parseLocalizedPrice(textOf(product.localizedPrice));
    return {
      billingPeriod,
      offers: [new OfferObject({ price, currency, paymentMethodId: PaymentMethodId.Amazon, discount })],
    };
  },

  createExternalSubscription(purchase) {
    const receiptId = requireIdentifier(purchase, 'purchaseToken', 'purchase token');
    const userId = requireIdentifier(purchase, 'userIdAmazon', 'user ID');
    return {
      type: ExternalSubscriptionType.Amazon,
      productId: requireIdentifier(purchase, 'termSku', 'term SKU'),
      transactionDate: transactionDateOf(purchase),
      externalData: purchase,
      receiptId,
      userId,
    };
  },
};

/** The store's own description, which its wrapper hands on as a text. */
function originalOf(text: unknown): Readonly<Record<string, unknown>> {
  if (!text) throw unreadable('Missing original JSON in response');
  try {
    return fieldsOf(JSON.parse(textOf(text)));
  } catch {
    throw unreadable('The original JSON in the response is not valid');
  }
}
