// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { loadAllTexts } from '../../../../i18n/translationLoader';
import { PaymentMethodType } from '../../../../model/commerce/paymentTypes';
import type { SubscriptionPayment, UserSubscriptionPaymentInfo } from '../../../../model/commerce/subscriptionPayments';
import { bindFakePlatform } from '../../../../platform/fake/fakePlatform';
import { offerOf, planOf, userSubscriptionOf } from '../../../../testing/commerceRecords';
import { renderWithModals, speakEnglish } from '../../../../testing/modalStage';
import { act, screen } from '../../../../testing/render';
import { bindServices, serviceWith } from '../../../../testing/serviceStage';
import { PlanChangeResult } from './PlanChangeResult';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' }, customer: serviceWith({}), language: {} });
});

const period = { start: new Date('2030-01-01T12:00:00Z'), end: new Date('2030-02-01T12:00:00Z') };
const offer = offerOf(17.99);
const change = { plan: planOf('large', [offer]), offer, terms: { kind: 'now', dueAmount: 5, period } } as const;

const bySlip = { customerPaymentMethodType: PaymentMethodType.BoletoBancario } as UserSubscriptionPaymentInfo;
const handlers = { onTryAgain: () => {}, onClose: () => {} };

it.each([
  [bySlip, 'Your plan changes once it’s paid'],
  [undefined, 'All done'],
])('says of a cheaper plan whether it must still be paid', async (paymentInfo, title) => {
  const later = { ...change, terms: { kind: 'nextPeriod' } } as const;
  const result = { held: userSubscriptionOf({ paymentInfo }), change: later, changed: { kind: 'downgraded' } } as const;
  await act(async () => void renderWithModals(<PlanChangeResult {...result} {...handlers} />));
  expect(screen.getByText(title)).toBeTruthy();
  expect(screen.getByText('Your new plan begins with the next period.')).toBeTruthy();
});

it.each([
  ['that is paid', {}, 'Active', 1, 0],
  ['whose bank slip is open', { bill: {} as SubscriptionPayment, hasSlip: true }, 'To be paid', 0, 1],
  ['without its bank slip', { bill: {} as SubscriptionPayment }, 'To be paid', 0, 0],
])(
  'an upgrade %s has its own status, a period only once it runs, and no other slip',
  async (_, open, status, ...counts) => {
    const changed = { kind: 'upgraded', ...open } as const;
    const result = { held: userSubscriptionOf({ paymentInfo: bySlip }), change, changed };
    await act(async () => void renderWithModals(<PlanChangeResult {...result} {...handlers} />));
    expect(screen.getByText(status)).toBeTruthy();
    expect([/01\/01\/2030/, /find the bank slip/].map((text) => screen.queryAllByText(text).length)).toEqual(counts);
  },
);

it('sends nobody to look there for a slip that only the provider’s form has shown', async () => {
  const changed = { kind: 'upgraded', bill: {} as SubscriptionPayment, hasShownSlip: true } as const;
  const result = { held: userSubscriptionOf(), change, changed };
  await act(async () => void renderWithModals(<PlanChangeResult {...result} {...handlers} />));
  expect(screen.getByText('Your payment hasn’t reached us yet. It may take a few days.')).toBeTruthy();
});
