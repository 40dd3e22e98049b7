import { beforeAll, beforeEach, expect, it, onTestFinished } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { HOUR_MS, SECOND_MS } from '../../core/time';
import { AdyenPaymentConfirmationRequiredError } from '../../model/commerce/gateways/adyenErrors';
import { AdyenPaymentResultCode } from '../../model/commerce/gateways/adyenTypes';
import { StripeError } from '../../model/commerce/gateways/StripeError';
import type { ReturnPolicy } from '../../model/commerce/OfferObject';
import { OfferObject } from '../../model/commerce/OfferObject';
import { getPaymentMethod } from '../../model/commerce/PaymentMethod';
import type { ProductObject } from '../../model/commerce/ProductObject';
import { PaymentMethodId } from '../../model/commerce/paymentTypes';
import type { VoucherInfo } from '../../model/commerce/vouchers/voucherTypes';
import { VoucherReferenceType } from '../../model/commerce/vouchers/voucherTypes';
import { ContentObject } from '../../model/media/ContentObject';
import { ProductType } from '../../model/media/mediaTypes';
import type { Product } from '../../model/media/Product';
import { ProductObject as CatalogueProduct } from '../../model/media/ProductObject';
import { TitleObject } from '../../model/media/TitleObject';
import { offerOf, orderOf, payingWith, planOf, userSubscriptionOf } from '../../testing/commerceRecords';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { airingOf } from '../../testing/mediaRecords';
import { mergeIntoBundle } from '../bundles';
import { t } from '../i18n';
import { publishLocale } from '../locale';
import { Namespaces } from '../Namespaces';
import { loadAllTexts, loadFallbackTranslation } from '../translationLoader';
import {
  getResumedChangePaymentMethodErrorMessage,
  getStripeErrorMessage,
  getTransactionErrorMessage,
} from './paymentErrors';
import { describePlanChange } from './planChange';
import { formatCurrency, getBuyButtonText, getRentButtonText } from './prices';
import { describePurchaseError } from './purchaseErrors';
import {
  describePlanTerms,
  formatRentalDuration,
  formatSubscriptionDuration,
  getRentalDurationLabel,
} from './purchaseTerms';

beforeAll(() => loadAllTexts().then(loadFallbackTranslation));

beforeEach(() => {
  const nowMs = new Date(2030, 5, 10, 23).getTime();
  bindFakeModelContext({ nowMs: () => nowMs, payment: payingWith(PaymentMethodId.Billing) });
});

it.each([
  [1234.5, 'EUR', '€1,234.50'],
  [450, 'JPY', '¥450'],
  [4.5, 'EURO', 'EURO 4.5'],
  [4.5, undefined, '4.5'],
])('writes %d %s as %s', (amount, currency, text) => {
  expect(formatCurrency(amount, currency)).toBe(text);
});

it('writes a price from left to right in a right-to-left language', () => {
  publishLocale('ar', 'rtl');
  onTestFinished(() => publishLocale('en', 'ltr'));
  expect(formatCurrency(4.5, 'EUR')).toBe('\u202a€4.50\u202c');
});

const productOf = (type: ProductType, prices: number[]) =>
  planOf(
    `${type} ${prices}`,
    prices.map((price) => offerOf(price)),
    { type, isAvailableToBuy: true, isAvailableToRent: true },
  );
const toBuy = (...prices: number[]) => productOf(ProductType.TransactionBuy, prices);
const toRent = (...prices: number[]) => productOf(ProductType.TransactionRent, prices);
const toGiveAway = planOf('', [offerOf(0, '')], { type: ProductType.TransactionRent, isAvailableToRent: true });
const film = (...products: ProductObject[]) =>
  Object.assign(new TitleObject(), { contents: [new ContentObject('', products)] });
const airing = (...products: Product[]) => Object.assign(airingOf(new TitleObject()), { products });
const ticket = Object.assign(new CatalogueProduct(''), {
  type: ProductType.TransactionBuy,
  isAvailableToBuy: true,
  offers: [offerOf(7)],
});

it.each([
  ['a film with one price each', film(toBuy(10), toRent(4)), 'Buy for €10.00', 'Rent for €4.00'],
  ['a film with a choice', film(toBuy(10), toBuy(12), toRent(4, 5)), 'Buy', 'Rent'],
  ['a film for nothing', film(toRent(0)), 'Buy', 'Rent for €0.00'],
  ['a film for nothing in no currency', film(toGiveAway), 'Buy', 'Rent'],
  ['an event', airing(toBuy(10), toBuy(12, 8), toRent(4)), 'Buy for €8.00', 'Rent'],
  ['a match that nobody has bought yet', airing(ticket), 'Buy for €7.00', 'Rent'],
])('words the buttons of %s', (_, media, buy, rent) => {
  expect([getBuyButtonText(t, media), getRentButtonText(t, media)]).toEqual([buy, rent]);
});

it.each([
  [48 * HOUR_MS, '2 days'],
  [47 * HOUR_MS, '1 day'],
  [2 * HOUR_MS, '2 hours'],
  [90 * SECOND_MS, '1 minute'],
  [30 * SECOND_MS, '0 minutes'],
])('a rental of %d ms that starts before midnight lasts %s', (periodMs, length) => {
  expect(formatRentalDuration(periodMs, t)).toBe(`Yours to watch for ${length}`);
});

it('labels a product with the rental period of its best offer', () => {
  const rental = (price: number) => new OfferObject({ price, rentalPeriod: 3 * HOUR_MS });
  expect(getRentalDurationLabel(t, planOf('', [offerOf(5), rental(4)]))).toBe('Yours to watch for 3 hours');
  expect(getRentalDurationLabel(t, planOf('', [offerOf(5), rental(6)]))).toBe('');
});

it.each([
  ['€9.00 / month, until you cancel', {}, 9, undefined],
  ['€9.00 / 30 days · Doesn’t renew', { billingPeriod: 'P30D', nonRecurring: true }, 9, undefined],
  [
    'At first €5.00, then €9.00 / month, until you cancel\nWith the code HALF',
    {},
    5,
    { recurring: true, discountedBillings: 3 },
  ],
  ['€5.00 / month, until you cancel\nWith the code HALF', {}, 5, { recurring: true }],
  ['€9.00 / month, until you cancel\nCost of return: €5.00 / 3 months', {}, 9, undefined, { price: 5, period: 'P3M' }],
])('says to what whoever pays for a plan agrees: %s', (terms, fields, price, discount, returnPolicy?: ReturnPolicy) => {
  const offer = returnPolicy ? new OfferObject({ price: 9, currency: 'EUR', returnPolicy }) : offerOf(9);
  const method = getPaymentMethod(PaymentMethodId.Stripe);
  const product = planOf('basic', [offer], fields);
  const reference = { referenceType: VoucherReferenceType.Product, referenceId: 'basic', currency: 'EUR' };
  const voucher = {
    code: 'HALF',
    details: discount,
    reference: { ...reference, paymentMethodId: method.id },
  } as VoucherInfo;
  const choice = { product, currency: 'EUR', vouchers: discount && [voucher] };
  expect(describePlanTerms(t, choice, { method, offer, price, voucherCode: discount && voucher.code })).toBe(terms);
});

it.each([
  ['Large</b> begins right away. You pay <b>€4.00</b> now, and <b>€9.00 / month</b> from the next bill on.', 7],
  // What is bought has its price on the plan.
  ['Large</b> begins right away.', 0],
])('says what it costs to change the plan: %s', (text, heldPrice) => {
  const plan = planOf('large', [offerOf(9)], { name: 'Large' });
  const change = { plan, offer: offerOf(9), terms: { kind: 'now', dueAmount: 4 } } as const;
  const held = userSubscriptionOf({ order: orderOf(PaymentMethodId.Adyen, heldPrice) });
  expect(describePlanChange(t, held, change, String)).toBe(`<p class="ql-align-center"><b>${text}</p>`);
});

it('names billing periods', () => {
  const periods = ['P1M', 'P3M', 'P2W', 'P1Y', 'monthly'];
  expect(periods.map((period) => formatSubscriptionDuration(period, t))).toEqual([
    'month',
    '3 months',
    '2 weeks',
    'year',
    '',
  ]);
});

it.each([
  ['api_error', 'expired_card', undefined, 'The payment service has a problem'],
  ['rate_limit_error', undefined, undefined, '(error rate_limit_error)'],
  ['validation_error', 'incomplete_zip', undefined, 'The postal code is incomplete'],
  ['validation_error', 'incomplete_number', undefined, 'The provider’s words'],
  ['card_error', 'card_declined', 'incorrect_cvc', 'The security code is incorrect'],
  ['card_error', 'card_declined', 'stolen_card', 'Try again later, or pay another way'],
  ['card_error', 'card_declined', undefined, 'Try again later, or pay another way'],
])('explains a card form that failed with %s, %s, %s', (type, code, declineCode, text) => {
  const error = new StripeError('The provider’s words', code, type, declineCode);
  const { title, message } = describePurchaseError(t, error);
  expect(message).toContain(text);
  // Who can't be asked has refused nothing.
  expect(title).toBe(type === 'api_error' ? 'Your purchase didn’t go through' : 'Your payment was refused');
});

it('uses the wording that the operator has for a further code', () => {
  mergeIntoBundle('en', Namespaces.Translation, {
    payments: { error: { decline_code: { lost_card: 'Call your bank.' } } },
  });
  expect(getStripeErrorMessage(t, new StripeError('', 'card_declined', 'card_error', 'lost_card'))).toBe(
    'Call your bank.',
  );
});

it('explains a refusal by the bank or the back office', () => {
  const response = { resultCode: AdyenPaymentResultCode.Refused, refusalReasonCode: '24' };
  const refusal = new AdyenPaymentConfirmationRequiredError('', response, false);
  expect(getResumedChangePaymentMethodErrorMessage(refusal, t)).toContain('security code');
  expect(getResumedChangePaymentMethodErrorMessage(new Error(), t)).toContain('Check your details');
  expect(getTransactionErrorMessage(t, new MWError(MWErrorType.TransactionVPNForbidden))).toContain('VPN');
  expect(getTransactionErrorMessage(t, new MWError(MWErrorType.TransactionFailed))).toContain('(error 1802)');
});
