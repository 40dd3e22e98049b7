/*
 * Runs getPurchaseStatus over a table of items and account settings and compares the names of the
 * flags that are set. The helpers build films and pay-per-view events with one product to buy and
 * one to rent. The clock stands at 500 and the account pays by Stripe, unless a row brings other
 * facts.
 */
import { expect, it } from 'vitest';
import { payingWith } from '../../testing/commerceRecords';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { airingOf, allowUntil } from '../../testing/mediaRecords';
import { OfferObject } from '../commerce/OfferObject';
import { PaymentMethodId } from '../commerce/paymentTypes';
import { ContentObject, ExternalContentObject } from './ContentObject';
import type { MediaObject } from './MediaObject';
import { ContentTransactionType, EntitlementState, ProductType } from './mediaTypes';
import { ProductObject } from './ProductObject';
import { getPurchaseStatus } from './purchase';
import { TitleObject } from './TitleObject';

const { Bought, Rented, None } = ContentTransactionType;

function onSale(paymentMethodId = PaymentMethodId.Stripe, fields: Partial<ProductObject> = {}): ProductObject[] {
  const offers = [new OfferObject({ price: 5, currency: 'EUR', paymentMethodId })];
  // The fields come last and so land on both products. With isAvailableToBuy false the purchase
  // drops out, while the rental, which depends on its own flag, stays.
  return [
    { type: ProductType.TransactionBuy, isAvailableToBuy: true },
    { type: ProductType.TransactionRent, isAvailableToRent: true },
  ].map((kind) => Object.assign(new ProductObject(kind.type), kind, { offers }, fields));
}

function film(heldAs = None, products = onSale()): TitleObject {
  const content = new ContentObject('', products, undefined, heldAs);
  // A film that is held must also be allowed, here until 900, or canBeWatchedHere would not see it
  // as watchable.
  return Object.assign(new TitleObject(), { contents: [heldAs === None ? content : allowUntil(900, content)] });
}

function filmElsewhere(heldAs?: ContentTransactionType): TitleObject {
  const title = film(heldAs);
  const link = { url: 'https://partner.example', provider: 'Partner' };
  // Allowed as well, but its external link keeps it from counting as watchable here, so the film
  // stays on sale.
  const elsewhere = allowUntil(900, new ExternalContentObject(link, 'elsewhere'));
  return Object.assign(title, { contents: [...title.contents, elsewhere] });
}

/**
 * The window from 0 to 900 holds the clock's 500; the row for an event that is over ends it at
 * 400.
 */
const ppv = (products: ProductObject[], availabilityEnd = new Date(900)) => {
  for (const product of products) {
    Object.assign(product, { isPPV: true, availabilityStart: new Date(0), availabilityEnd });
  }
  return Object.assign(airingOf(new TitleObject()), { isPPV: true, products });
};
const pending = Object.assign(film(), { entitlementState: EntitlementState.EntitlementInProgress });
const bill = { payment: payingWith(PaymentMethodId.Billing) };
const hyp = { payment: payingWith(PaymentMethodId.Hyp) };
const forbidden = { configuration: { isPurchaseAllowed: false } };

// Some rows pin the order of the checks: a payment in progress shows even where purchases are off,
// but never for a guest. In the Adyen row the offers name a method that the account lacks, so
// nothing is left to sell.
it.each<[string, MediaObject, Parameters<typeof bindFakeModelContext>[0], string[]]>([
  ['a film on sale', film(), {}, ['buyable', 'rentable']],
  ['a rented film', film(Rented), {}, []],
  ['a bought film', film(Bought), {}, []],
  ['a film that another application plays too', filmElsewhere(), {}, ['buyable', 'rentable']],
  ['the same where it can be watched here', filmElsewhere(Bought), {}, []],
  ['a film that the account cannot pay', film(None, onSale(PaymentMethodId.Adyen)), {}, []],
  ['a film no longer for sale', film(None, onSale(undefined, { isAvailableToBuy: false })), {}, ['rentable']],
  ['a film where purchases are off', film(), forbidden, []],
  ['a film that is being paid', pending, forbidden, ['purchaseInProgress']],
  ['the same for a guest', pending, { isAnonymous: true }, []],
  ['a film where the provider takes no money for titles', film(None, onSale(PaymentMethodId.Hyp)), hyp, []],
  ['a pay-per-view event on the bill', ppv(onSale(PaymentMethodId.Billing)), bill, ['buyable']],
  ['one that is over', ppv(onSale(PaymentMethodId.Billing), new Date(400)), bill, []],
  ['one that only a form could take the money for', ppv(onSale()), {}, []],
  ['a bought one', ppv(onSale(undefined, { entitlementState: EntitlementState.Entitled })), {}, []],
])('tells what can be done about %s', (_, media, facts, expected) => {
  // The row's facts are spread last, so that a payment of its own replaces the one by Stripe.
  bindFakeModelContext({ nowMs: () => 500, payment: payingWith(PaymentMethodId.Stripe), ...facts });
  const status = Object.entries(getPurchaseStatus(media));
  expect(status.filter(([, isSet]) => isSet).map(([name]) => name)).toEqual(expected);
});
