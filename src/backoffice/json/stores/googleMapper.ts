/*
 * Turns Android product and purchase records into the application's subscription data. A plan's
 * price comes from the pricing phase that recurs without end, and a paid phase of limited length
 * becomes its discount. Amounts of both kinds go through the same conversion from micros, which
 * refuses what isn't a whole number.
 */
import type { Fields } from '../../../core/lenient';
import { fieldsOf, recordsOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { OfferDiscountObject, OfferObject } from '../../../model/commerce/OfferObject';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { ExternalSubscriptionType } from '../../../model/commerce/subscriptionTypes';
import type { StoreMapper } from './StoreMapper';
import { assertPlatform, requireIdentifier, transactionDateOf, unreadable } from './storeRecords';

/** The store's own numbers. */
enum RecurrenceMode {
  InfiniteRecurring = 1,
  FiniteRecurring = 2,
}

const MICROS = 1_000_000;

export const googleMapper: StoreMapper = {
  createSubscriptionMetadata(product) {
    assertPlatform(product, 'android');
    // The first offer is the one that counts; later entries in the list are ignored.
    const [details] = recordsOf(product.subscriptionOfferDetails);
    // A product without offers is no error: it yields an empty list and no billing period.
    if (!details) return { offers: [] };
    const phases = recordsOf(fieldsOf(details.pricingPhases).pricingPhaseList);
    const main = phases.find(({ recurrenceMode }) => recurrenceMode === RecurrenceMode.InfiniteRecurring);
    if (!main) throw unreadable('No main pricing phase');
    // A free trial is no reduced price.
    const reduced = phases.find(
      ({ recurrenceMode, priceAmountMicros }) =>
        recurrenceMode === RecurrenceMode.FiniteRecurring && priceAmountMicros !== '0',
    );
    const paymentMethodId = PaymentMethodId.GooglePlay;
    const offer = new OfferObject({
      id: textOf(details.offerToken),
      price: priceOf(main),
      currency: textOf(main.priceCurrencyCode),
      paymentMethodId,
      discount:
        reduced && new OfferDiscountObject(priceOf(reduced), textOf(reduced.priceCurrencyCode), 0, paymentMethodId),
    });
    // An empty period becomes undefined, so that callers see it as absent.
    return { billingPeriod: textOf(main.billingPeriod) || undefined, offers: [offer] };
  },

  createExternalSubscription(purchase) {
    return {
      type: ExternalSubscriptionType.Google,
      productId: textOf(purchase.productId),
      transactionDate: transactionDateOf(purchase),
      externalData: purchase,
      purchaseToken: requireIdentifier(purchase, 'purchaseToken', 'purchase token'),
    };
  },
};

/**
 * Converts millionths of a currency unit: '4990000' becomes 4.99, while 'abc' ends in a parsing
 * error that quotes it.
 */
function priceOf({ priceAmountMicros }: Fields): number {
  const micros = wholeNumberOf(priceAmountMicros);
  if (Number.isNaN(micros)) throw unreadable(`${priceAmountMicros} is not a valid integer`);
  return micros / MICROS;
}
