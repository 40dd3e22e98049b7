import { beforeEach, expect, it } from 'vitest';
import { offerOf, payingWith } from '../../testing/commerceRecords';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { getBestOffer, getBestOfferInCurrency, getBestOffersForEachCurrency } from './bestOffer';
import { PaymentMethodId } from './paymentTypes';

const { Stripe, Adyen } = PaymentMethodId;
const [dear, first, second, dollars] = [offerOf(8), offerOf(5), offerOf(5, 'EUR', Stripe), offerOf(7, 'USD')];
const offers = [dear, dollars, offerOf(1, 'EUR', Adyen), first, second];

beforeEach(() => bindFakeModelContext({ payment: payingWith(Stripe) }));

it('takes the cheapest that can be paid: the last of equals overall, and the first for each currency', () => {
  expect(getBestOffer(offers)).toBe(second);
  expect(getBestOffersForEachCurrency(offers)).toEqual([first, dollars]);
});

it('in a currency, takes one in that currency or a free one', () => {
  const free = offerOf(0);
  expect(getBestOfferInCurrency(offers, 'USD')).toBe(dollars);
  expect(getBestOfferInCurrency(offers, 'ILS')).toBeUndefined();
  expect(getBestOfferInCurrency([...offers, free], 'ILS')).toBe(free);
});

it('finds none where the account has no way to pay', () => {
  bindFakeModelContext({ payment: payingWith() });
  expect(getBestOffer(offers)).toBeUndefined();
});
