// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { retype } from '../../../backoffice/core/retype';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import type { VoucherInfo } from '../../../model/commerce/vouchers/voucherTypes';
import { VoucherDiscountType, VoucherReferenceType } from '../../../model/commerce/vouchers/voucherTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { offerOf, payingWith, planOf } from '../../../testing/commerceRecords';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { focusManager } from '../../../ui/kit/focus/FocusManager';
import { VoucherPopup } from './VoucherPopup';

const voucher = {
  code: 'GIFT3',
  details: { discountType: VoucherDiscountType.Gift, amount: 0, lostAmount: 0, discountedBillings: 3 },
  reference: { referenceType: VoucherReferenceType.Product, referenceId: '7', name: 'Large', billingPeriod: 'P1M' },
} as VoucherInfo;
const gift = { ...voucher, newPlan: { product: planOf('7', [offerOf(17.99)]), currency: 'EUR', vouchers: [voucher] } };

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  bindFakeModelContext({ payment: payingWith(PaymentMethodId.Stripe) });
  await speakEnglish();
  await loadAllTexts();
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' }, customer: serviceWith({}), language: {} });
});

const findField = () => screen.getByTestId('input_voucher').querySelector('input') ?? expect.unreachable('No field');
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

it.each([
  ['was only looked at', undefined, /You get/, 'Cancel', false],
  [
    'was refused',
    retype(new MWError(MWErrorType.HttpBadRequest), MWErrorType.VoucherBanned),
    /blocked/,
    'Cancel',
    true,
  ],
  ['may have been redeemed', new MWError(MWErrorType.NetworkNoConnection), /lost on the way/, 'OK', true],
])('after a code that %s', async (_, error, told, close, hasTried) => {
  const onEnd = vi.fn();
  const activate = vi.fn().mockRejectedValue(error);
  renderWithModals(<VoucherPopup apply={async () => gift} activate={activate} onEnd={onEnd} />);
  fireEvent.change(findField(), { target: { value: 'GIFT3' } });
  await press('Check');
  // What it will cost afterwards.
  expect(screen.getByText('€17.99')).toBeTruthy();
  if (error) await press('Redeem');
  expect(screen.getByText(told)).toBeTruthy();
  await press(close);
  expect(onEnd).toHaveBeenCalledExactlyOnceWith(hasTried);
});

it('takes an accepted code back', async () => {
  const activate = vi.fn();
  renderWithModals(<VoucherPopup apply={async () => gift} activate={activate} onEnd={vi.fn()} />);
  fireEvent.change(findField(), { target: { value: 'GIFT3' } });
  await press('Check');
  await press('Remove');
  expect(findField().value).toBe('');
  expect(screen.queryByText(/You get/)).toBeNull();
  await press('Check');
  expect(activate).not.toHaveBeenCalled();
});

it.each([
  ['a click', (button: HTMLElement) => fireEvent.click(button)],
  ['a key', () => focusManager.press()],
])('uses no code by the second of two quick presses, by %s, of the button that checks it', async (_, pressAgain) => {
  const activate = vi.fn();
  renderWithModals(<VoucherPopup apply={async () => gift} activate={activate} onEnd={vi.fn()} />);
  fireEvent.change(findField(), { target: { value: 'GIFT3' } });
  const check = screen.getByRole('button', { name: 'Check' });
  act(() => check.focus());
  await press('Check');
  expect(findField().value).toBe('GIFT3');
  await act(async () => void pressAgain(check));
  expect(activate).not.toHaveBeenCalled();
});
