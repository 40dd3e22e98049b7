import { beforeEach, expect, it } from 'vitest';
import { offerOf, payingWith } from '../../testing/commerceRecords';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { getBestOffer } from './bestOffer';
import { PaymentMethodId } from './paymentTypes';

const { Stripe, Adyen } = PaymentMethodId;
const [dear, first, second, dollars] = [offerOf(8), offerOf(5), offerOf(5, 'EUR', Stripe), offerOf(7, 'USD')];
const offers = [dear, dollars, offerOf(1, 'EUR', Adyen), first, second];

beforeEach(() => bindFakeModelContext({ payment: payingWith(Stripe) }));

it('takes the cheapest that can be paid, and the last of equals', () => {
  expect(getBestOffer(offers)).toBe(second);
});

it('finds none where the account has no way to pay', () => {
  bindFakeModelContext({ payment: payingWith() });
  expect(getBestOffer(offers)).toBeUndefined();
});
