// @vitest-environment jsdom
import { beforeEach, expect, it } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { PaymentStatus } from '../../../model/commerce/PaymentStatus';
import { PaymentMethodId, PaymentMethodType, PaymentSystem } from '../../../model/commerce/paymentTypes';
import type { SubscriptionPayment } from '../../../model/commerce/subscriptionPayments';
import { SubscriptionStatus, UserSubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { payingWith, userSubscriptionOf } from '../../../testing/commerceRecords';
import { bindFakeAdapters } from '../../../testing/fakeAdapters';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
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

const gateOf = (held?: UserSubscriptionObject) => (
  <CheckSubscriptionContextProvider visible mainSubscription={held}>
    <CheckSubscriptionScreen />
  </CheckSubscriptionContextProvider>
);

beforeEach(async () => {
  bindFakePlatform();
  bindFakeModelContext({ payment: payingWith(PaymentMethodId.Adyen) });
  await speakEnglish();
  await loadAllTexts();
});

it('never offers the slip of a former subscription', async () => {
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
  const { rerender } = renderWithModals(gateOf(former));
  expect(await screen.findByText('Open the bank slip')).toBeTruthy();
  await act(async () => rerender(gateOf(next)));
  expect(screen.getByTestId('button_paper').textContent).toBe('');
});

it.each([
  { who: 'has no subscription', held: undefined, notice: /can’t be bought on this device/ },
  { who: 'still pays for one elsewhere', held: waiting('1'), notice: /hasn’t reached us yet/ },
])('says why it doesn’t go on where nothing is sold to who $who', async ({ held, notice }) => {
  bindFakeAdapters({ getSubscriptionPayments: async () => [] });
  bindServices({
    configuration: {},
    payment: payingWith(),
    subscriptions: { checkSubscriptionStatus: async () => held },
  });
  await act(async () => void renderWithModals(gateOf(held)));
  await act(async () => void fireEvent.click(screen.getByTestId('button_continue')));
  expect(screen.getByTestId('modal').textContent).toMatch(notice);
});
