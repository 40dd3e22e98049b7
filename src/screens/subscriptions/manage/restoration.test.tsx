// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { t } from '../../../i18n/i18n';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { PaymentStatus } from '../../../model/commerce/PaymentStatus';
import { PaymentMethodId, PaymentMethodType, PaymentSystem } from '../../../model/commerce/paymentTypes';
import { judgePlan } from '../../../model/commerce/purchaseStage';
import type { SubscriptionPayment } from '../../../model/commerce/subscriptionPayments';
import { SubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { PurchaseFlowType } from '../../../platform/appConfig';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { orderOf, payingWith, userSubscriptionOf } from '../../../testing/commerceRecords';
import { bindFakeAdapters } from '../../../testing/fakeAdapters';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { getSubscriptionActions } from './subscriptionActions';

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
});

const bill = {
  status: PaymentStatus.Pending,
  amount: 9,
  currency: 'EUR',
  periodStart: new Date(0),
  periodEnd: new Date(0),
} as SubscriptionPayment;
const GOES_ON = ['Your subscription goes on', 'It’s renewed as before.'];
const refuse = () => Promise.reject(new MWError(MWErrorType.HttpForbidden));

it.each([
  ['whose next bill is paid by itself', { bills: [], presses: ['Confirm'], told: GOES_ON }],
  ['whose next bill the viewer pays later', { bills: [bill], presses: ['Confirm', 'Later'], told: GOES_ON }],
  [
    'that can’t be resumed',
    {
      bills: [bill],
      unrevokeSubscription: refuse,
      presses: ['Confirm'],
      told: ['Something went wrong', 'Your subscription couldn’t be resumed. Please try again later.'],
    },
  ],
])('tells last what has become of a cancelled subscription %s', async (_, { bills, presses, told, ...adapters }) => {
  const payment = { ...payingWith(PaymentMethodId.Adyen), paymentMethod: getPaymentMethod(PaymentMethodId.Adyen) };
  bindFakeModelContext({ payment });
  bindServices({
    configuration: {
      purchaseFlowType: PurchaseFlowType.Full,
      subscriptionPurchasesEnabled: true,
      dateFormat: 'DD/MM/YYYY',
    },
    payment,
    customer: serviceWith({}),
    language: {},
    subscriptions: {},
  });
  const userSubscription = userSubscriptionOf({
    revoked: true,
    order: orderOf(PaymentMethodId.Adyen),
    statusEndTime: new Date().toISOString(),
    paymentInfo: {
      userSubscriptionId: 'held',
      status: SubscriptionStatus.Started,
      paymentSystem: PaymentSystem.Adyen,
      customerPaymentMethodType: PaymentMethodType.Choice,
    },
  });
  bindFakeAdapters({
    unrevokeSubscription: async () => {},
    getSubscriptionPayments: async () => bills,
    getUserSubscriptions: async () => [userSubscription],
    ...adapters,
  });
  renderWithModals(<DialogHost />);
  const held = { ...judgePlan(userSubscription), canEndNow: false };
  const { subscription } = userSubscription;
  const actions = getSubscriptionActions(t, { subscription, held } as Parameters<typeof getSubscriptionActions>[1]);
  const onEnd = vi.fn();
  await act(
    async () =>
      void actions
        .find(({ key }) => key === 'restore')
        ?.run()
        .then(onEnd),
  );
  for (const name of [...presses, 'OK']) {
    if (name === 'OK') for (const text of told) expect(await screen.findByText(text)).toBeTruthy();
    await act(async () => void fireEvent.click(screen.getByRole('button', { name })));
  }
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(onEnd).toHaveBeenCalledExactlyOnceWith(true);
});
