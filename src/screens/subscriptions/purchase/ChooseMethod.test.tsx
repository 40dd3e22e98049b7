// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { findWayToStart } from '../../../model/commerce/planChoice';
import type { VoucherInfo } from '../../../model/commerce/vouchers/voucherTypes';
import { VoucherDiscountType, VoucherReferenceType } from '../../../model/commerce/vouchers/voucherTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { offerOf, payingWith, planOf } from '../../../testing/commerceRecords';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { ChooseMethod } from './ChooseMethod';

const payment = payingWith(PaymentMethodId.Stripe, PaymentMethodId.SpinPro);

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' }, customer: serviceWith({}) });
  bindFakeModelContext({ payment });
});

it('shows the price and the code that hold for the chosen way to pay', async () => {
  const product = planOf('7', [offerOf(9, 'EUR', PaymentMethodId.Stripe), offerOf(8, 'EUR', PaymentMethodId.SpinPro)]);
  const voucher: VoucherInfo = {
    code: 'MINUS4',
    details: {
      discountType: VoucherDiscountType.Amount,
      currency: 'EUR',
      amount: 5,
      lostAmount: 0,
      discountValue: 4,
      recurring: false,
      freeTrialDays: 0,
    },
    reference: {
      referenceType: VoucherReferenceType.Product,
      referenceId: '7',
      name: '',
      currency: 'EUR',
      price: 9,
      billingPeriod: 'P1M',
      paymentMethodId: PaymentMethodId.Stripe,
      nonRecurring: false,
    },
  };
  const choice = { product, currency: 'EUR', vouchers: [voucher] };
  const way = findWayToStart(choice, payment.paymentMethods);
  const payments = way?.kind === 'paid' ? way.payments : expect.unreachable();
  const onChoose = vi.fn();
  const popup = <ChooseMethod choice={choice} payments={payments} onChoose={onChoose} onCancel={() => {}} />;
  await act(async () => void renderWithModals(popup));
  const hasCode = () => screen.queryByDisplayValue('MINUS4') !== null;
  expect([screen.queryByText('€5.00'), screen.queryByText('€8.00'), hasCode()]).toEqual([
    expect.anything(),
    null,
    true,
  ]);

  fireEvent.click(screen.getByRole('radio', { name: 'Cash at OXXO' }));
  expect([screen.queryByText('€5.00'), screen.queryByText('€8.00'), hasCode()]).toEqual([
    null,
    expect.anything(),
    false,
  ]);
  fireEvent.click(screen.getByRole('button', { name: 'Pay €8.00' }));
  expect(onChoose).toHaveBeenCalledExactlyOnceWith(payments[1]);
});
