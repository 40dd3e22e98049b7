// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { PaymentStatus } from '../../../model/commerce/orderTypes';
import type { SubscriptionPayment } from '../../../model/commerce/subscriptionPayments';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { userSubscriptionOf } from '../../../testing/commerceRecords';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { payBill } from './payBill';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' }, customer: serviceWith({}), language: {} });
});

it.each([
  [PaymentStatus.PendingAuthorization, 'Pay the bank slip for Main'],
  [PaymentStatus.InProgress, 'Your payment is being processed.'],
  [PaymentStatus.Success, 'Your payment has gone through.'],
])('tells who watches already what has become of the bill that a slip pays: %s', async (status, told) => {
  const held = userSubscriptionOf();
  const bill = { status, amount: 9, currency: 'EUR', periodStart: new Date(0), periodEnd: new Date(0) };
  const slip = { bankSlipInfo: { reference: '123', downloadUrl: '' }, userSubscription: held };
  renderWithModals(<DialogHost />);
  await act(async () => void payBill({ ...bill, ...slip } as unknown as SubscriptionPayment, held));
  expect(screen.getByText(told)).toBeTruthy();
  // That would end what is paid for already.
  expect(screen.queryByText('Cancel order')).toBeNull();
});
