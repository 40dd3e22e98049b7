// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { PaymentStatus } from '../../../model/commerce/PaymentStatus';
import { PaymentMethodId, PaymentMethodType, PaymentSystem } from '../../../model/commerce/paymentTypes';
import type { SubscriptionPayment } from '../../../model/commerce/subscriptionPayments';
import { SubscriptionStatus, UserSubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { payingWith, userSubscriptionOf } from '../../../testing/commerceRecords';
import { bindFakeAdapters } from '../../../testing/fakeAdapters';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { CheckSubscriptionContextProvider } from '../../../ui/foundation/CheckSubscriptionContext';
import { CheckSubscriptionScreen } from './CheckSubscriptionScreen';

const waiting = (id: string) =>
  userSubscriptionOf({
    id,
    status: UserSubscriptionStatus.Suspended,
    paymentInfo: {
      userSubscriptionId: id,
      status: SubscriptionStatus.CreationIncomplete,
      paymentSystem: PaymentSystem.Adyen,
      customerPaymentMethodType: PaymentMethodType.BoletoBancario,
    },
  });

it('never offers the slip of a former subscription', async () => {
  bindFakePlatform();
  bindFakeModelContext({ payment: payingWith(PaymentMethodId.Adyen) });
  await speakEnglish();
  await loadAllTexts();
  const [former, next] = [waiting('1'), waiting('2')];
  const bankSlipInfo = { reference: '123', downloadUrl: 'https://bank.example/slip' };
  const period = { periodStart: new Date(0), periodEnd: new Date(0) };
  const bill = { ...period, status: PaymentStatus.PendingAuthorization, bankSlipInfo } as SubscriptionPayment;
  bindFakeAdapters({
    getUserSubscriptionsWithPaymentInfo: async () => [former, next],
    getSubscriptionPayments: ({ userSubscriptionId }) =>
      userSubscriptionId === '1' ? Promise.resolve([bill]) : new Promise(() => {}),
  });
  bindServices({ configuration: {}, payment: payingWith(PaymentMethodId.Adyen), subscriptions: {} });
  const gateOf = (held: typeof former) => (
    <CheckSubscriptionContextProvider visible mainSubscription={held}>
      <CheckSubscriptionScreen />
    </CheckSubscriptionContextProvider>
  );
  const { rerender } = renderWithModals(gateOf(former));
  expect(await screen.findByText('Open the bank slip')).toBeTruthy();
  await act(async () => rerender(gateOf(next)));
  expect(screen.getByTestId('button_paper').textContent).toBe('');
});
