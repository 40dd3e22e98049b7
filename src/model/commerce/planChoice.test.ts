import { expect, it } from 'vitest';
import { offerOf, payingWith, planOf } from '../../testing/commerceRecords';
import { PaymentMethodId } from './paymentTypes';
import type { PlanWish } from './planChoice';
import { findWayToStart, getPlansOnOffer } from './planChoice';
import type { AppliedVoucher, VoucherInfo } from './vouchers/voucherTypes';
import { VoucherDiscountType, VoucherReferenceType, VoucherType } from './vouchers/voucherTypes';

const { Stripe, SpinPro, Billing } = PaymentMethodId;

const small = planOf('small', [offerOf(8), offerOf(9, 'USD')]);
const large = planOf('large', [offerOf(18)]);
const free = planOf('free', [offerOf(0)]);
const american = planOf('american', [offerOf(5, 'USD')]);

function voucherOf(discountType: VoucherDiscountType, referenceId: string): VoucherInfo {
  const reduction = { amount: 0, lostAmount: 0, discountValue: 20, recurring: true, freeTrialDays: 0 };
  const details = discountType === VoucherDiscountType.Amount ? { currency: 'EUR' } : {};
  return {
    code: discountType,
    details: { discountType, ...reduction, ...details } as VoucherInfo['details'],
    reference: {
      referenceType: VoucherReferenceType.Product,
      referenceId,
      name: referenceId,
      price: 8,
      currency: 'EUR',
      paymentMethodId: Stripe,
      nonRecurring: false,
    },
  };
}

const giftFor = (id: string): AppliedVoucher => ({
  type: VoucherType.Gift,
  voucher: voucherOf(VoucherDiscountType.Gift, id),
});

it.each<[string, PlanWish, AppliedVoucher | undefined, string, string[], string]>([
  ['the first plan of the first currency', {}, undefined, 'EUR', ['small', 'large', 'free'], 'small'],
  [
    'the chosen one, where it is sold in the other currency too',
    { productId: 'small', currency: 'USD' },
    undefined,
    'USD',
    ['small', 'free', 'american'],
    'small',
  ],
  [
    'another one, where it is not',
    { productId: 'large', currency: 'USD' },
    undefined,
    'USD',
    ['small', 'free', 'american'],
    'small',
  ],
  ['the gift alone', { productId: 'large' }, giftFor('american'), 'USD', ['american'], 'american'],
  [
    'all plans beside a gift for another subscription',
    { productId: 'large' },
    giftFor('sport'),
    'EUR',
    ['small', 'large', 'free'],
    'large',
  ],
])('offers %s', (_, wish, applied, currency, ids, selectedId) => {
  const onOffer = getPlansOnOffer([small, large, free, american], wish, applied);
  expect({ ...onOffer, plans: onOffer.plans.map(({ id }) => id), selected: onOffer.selected?.id }).toMatchObject({
    currency,
    plans: ids,
    selected: selectedId,
  });
});

it('names each currency once, and one for plans that cost nothing', () => {
  const currenciesOf = (...plans: (typeof small)[]) => getPlansOnOffer(plans).currencies;
  expect([currenciesOf(small, large, american), currenciesOf(free), currenciesOf()]).toEqual([
    ['EUR', 'USD'],
    ['EUR'],
    [],
  ]);
});

const gift = voucherOf(VoucherDiscountType.Gift, 'small');
const discount = voucherOf(VoucherDiscountType.Percentage, 'small');
const onBill = planOf('bill', [offerOf(8, 'EUR', Billing)]);

it.each([
  ['a gift', { product: small, vouchers: [gift] }, { kind: 'gift', code: gift.code }],
  ['a payment, where a gift is not all', { product: small, vouchers: [gift, discount] }, { kind: 'paid' }],
  ['nothing to pay, whatever can be paid with', { product: free }, { kind: 'free' }],
  [
    'the voucher with the payment',
    { product: small, vouchers: [discount] },
    { payments: [{ voucherCode: discount.code }, { voucherCode: undefined }] },
  ],
  [
    'each method that fits, the current one first',
    { product: small },
    { payments: [{ method: { id: Stripe } }, { method: { id: SpinPro } }] },
  ],
  ['no way for a plan in another currency', { product: american }, undefined],
  ['no way for a plan that only another method pays', { product: onBill }, undefined],
])('a subscription starts with %s', (_, choice, way) => {
  const found = findWayToStart({ currency: 'EUR', ...choice }, payingWith(Stripe, SpinPro).paymentMethods);
  if (way) expect(found).toMatchObject(way);
  else expect(found).toBeUndefined();
});
