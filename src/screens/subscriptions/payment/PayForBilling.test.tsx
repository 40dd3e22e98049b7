// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWErrorType } from '../../../core/errorTypes';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { YunoPaymentMethodType } from '../../../model/commerce/gateways/yunoTypes';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { PaymentStatus } from '../../../model/commerce/PaymentStatus';
import { PaymentMethodId, PaymentMethodType, PaymentSystem } from '../../../model/commerce/paymentTypes';
import type { SubscriptionPayment } from '../../../model/commerce/subscriptionPayments';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import type { PaymentTask } from '../../../services/payment/PaymentTask';
import { userSubscriptionOf } from '../../../testing/commerceRecords';
import { bindFakeAdapters } from '../../../testing/fakeAdapters';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, screen, waitFor } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { PayForBilling } from './PayForBilling';

const device = vi.hoisted(() => ({ isTV: false }));
vi.mock('../../../platform/flags', async (original) => Object.assign(device, { ...(await original<object>()) }));

const form = vi.hoisted(() => ({ task: undefined as PaymentTask | undefined }));

vi.mock('../../payment/gateways/providerForms', () => ({
  getProviderForms: () => ({
    Payment({ task }: { readonly task: PaymentTask }) {
      form.task = task;
      return null;
    },
  }),
}));

const paidByPayPal = {
  id: '1',
  amount: 9,
  currency: 'EUR',
  userSubscription: { customerPaymentMethod: { type: PaymentMethodType.PayPal } },
} as SubscriptionPayment;

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
});

it('leaves the payment to PayPal’s own button, and takes nothing for a bill that another device has paid meanwhile', async () => {
  const confirmAdyenPayment = vi.fn();
  const paymentMethod = getPaymentMethod(PaymentMethodId.Adyen);
  bindServices({ language: {}, payment: { paymentMethod, paymentSystem: PaymentSystem.Adyen, confirmAdyenPayment } });
  bindFakeAdapters({ getSubscriptionPayment: async () => ({ ...paidByPayPal, status: PaymentStatus.Success }) });
  const answers = { onSuccess: vi.fn(), onError: vi.fn(), onClose: vi.fn() };
  await act(async () => void renderWithModals(<PayForBilling payment={paidByPayPal} {...answers} />));

  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(['Close']);
  await expect(form.task?.confirm?.({ details: {} })).rejects.toMatchObject({
    type: MWErrorType.PurchaseAlreadyAcquired,
  });
  expect(confirmAdyenPayment).not.toHaveBeenCalled();
});

it('asks for PayPal elsewhere on a television that has a pointer, but opens no window', async () => {
  device.isTV = true;
  const paymentMethod = getPaymentMethod(PaymentMethodId.Adyen);
  bindServices({ language: {}, payment: { paymentMethod, paymentSystem: PaymentSystem.Adyen } });
  const answers = { onSuccess: vi.fn(), onError: vi.fn(), onClose: vi.fn() };
  await act(async () => void renderWithModals(<PayForBilling payment={paidByPayPal} {...answers} />));
  expect(screen.getByText('You can pay on a phone, a tablet or a computer.')).toBeTruthy();
  device.isTV = false;
});

it('finds the slip that is written only after the answer', async () => {
  const paymentMethod = getPaymentMethod(PaymentMethodId.Yuno);
  bindServices({ language: {}, payment: { paymentMethod, paymentSystem: PaymentSystem.Yuno } });
  const userSubscription = userSubscriptionOf();
  const payment = { id: '1', amount: 9, currency: 'EUR', userSubscription } as object as SubscriptionPayment;
  const status = PaymentStatus.PendingAuthorization;
  const bankSlipInfo = { reference: '123', downloadUrl: '' };
  const getSubscriptionPayment = vi.fn(async () => ({ ...payment, status, bankSlipInfo }));
  getSubscriptionPayment.mockResolvedValueOnce({ ...payment, status: PaymentStatus.Pending } as never);
  bindFakeAdapters({
    getSubscriptionPayment,
    getUserSubscriptionsWithPaymentInfo: async () => [userSubscription],
    getSubscriptionPayments: async () => [],
    payForSubscriptionBilling: async () => ({ payment: { ...payment, status } }),
  });
  const onSuccess = vi.fn();
  const answers = { onSuccess, onError: vi.fn(), onClose: vi.fn() };
  await act(async () => void renderWithModals(<PayForBilling payment={payment} {...answers} />));
  await act(async () => void (await form.task?.pay({ yunoPaymentMethodType: YunoPaymentMethodType.Boleto })));
  form.task?.finish();
  await waitFor(() => expect(onSuccess).toHaveBeenCalledOnce());
  expect(onSuccess.mock.lastCall?.[0]).toMatchObject({ bankSlipInfo });
});
