// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { OfferDiscountObject, OfferObject } from '../../../model/commerce/OfferObject';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import type { VoucherInfo } from '../../../model/commerce/vouchers/voucherTypes';
import { VoucherDiscountType, VoucherReferenceType } from '../../../model/commerce/vouchers/voucherTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { offerOf, payingWith, planOf } from '../../../testing/commerceRecords';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { speakEnglish } from '../../../testing/modalStage';
import { render, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { getPlanTileSize, PLAN_TILE_SIZE, PlanTile } from './PlanTile';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' } });
  bindFakeModelContext({ payment: payingWith(PaymentMethodId.Stripe) });
});

it('tells what of a voucher will be lost and what a return costs, and makes room for it in every tile', () => {
  const returnPolicy = { price: 5, period: 'P3M' };
  const plan = planOf('7', [new OfferObject({ price: 8, currency: 'EUR', returnPolicy })]);
  const voucher: VoucherInfo = {
    code: 'TOOMUCH',
    details: {
      discountType: VoucherDiscountType.Amount,
      currency: 'EUR',
      amount: 0,
      lostAmount: -12,
      discountValue: 20,
      recurring: false,
      freeTrialDays: 0,
    },
    reference: {
      referenceType: VoucherReferenceType.Product,
      referenceId: '7',
      name: '',
      currency: 'EUR',
      price: 8,
      paymentMethodId: PaymentMethodId.Stripe,
      nonRecurring: false,
    },
  };
  const { rerender } = render(<PlanTile plan={plan} currency="EUR" vouchers={[voucher]} isSelected />);
  expect(screen.getByText('−€20.00')).toBeTruthy();
  expect(screen.getByText('€12.00 of your voucher will be lost')).toBeTruthy();
  expect(screen.getByText('Cost of return: €5.00 / 3 months')).toBeTruthy();
  expect(screen.getByText(/discounted until/)).toBeTruthy();
  rerender(<PlanTile plan={plan} currency="EUR" vouchers={[voucher]} isSelected isDiscountedOnce />);
  expect(screen.getByText('Then €8.00 / month')).toBeTruthy();
  expect(screen.queryByText(/discounted until/)).toBeNull();

  const plain = planOf('8', [offerOf(8)]);
  expect(getPlanTileSize([plain, plan], 'EUR').height).toBeGreaterThan(PLAN_TILE_SIZE.height);
  expect(getPlanTileSize([plain], 'EUR', [voucher])).toBe(PLAN_TILE_SIZE);
});

it('tells of a plan that costs nothing that it ends by itself', () => {
  render(<PlanTile plan={planOf('9', [offerOf(0)], { nonRecurring: true })} currency="EUR" isSelected />);
  expect(screen.getByText('Doesn’t renew')).toBeTruthy();
});

it.each([
  ['a store', { externalId: 'corandel.8' }, '€4.99Then €9.99 / month'],
  ['the back office', {}, '€9.99/ month'],
])('the first price of %s is told only where it is sure to be charged', (_, fields, told) => {
  const discount = new OfferDiscountObject(4.99, 'EUR', 0);
  const offer = new OfferObject({ price: 9.99, currency: 'EUR', discount });
  const { container } = render(
    <PlanTile plan={planOf('8', [offer], { billingPeriod: 'P1M', ...fields })} currency="EUR" isSelected />,
  );
  expect(container.textContent).toContain(told);
});
