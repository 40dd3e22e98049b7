import { AppRoutes } from '../../core/AppRoutes';
import { mw } from '../../core/mw';
import type { QueryParams } from '../../core/url';
import {
  appendOptionsToUrlWithoutEncoding,
  removeHashQueryParamsFromUrl,
  removeLeadingTrailingSlashes,
  removeTrailingSlash,
} from '../../core/url';
import type { CustomerPaymentMethod } from '../../model/commerce/CustomerPaymentMethod';
import { createStripeCheckout } from '../../model/commerce/CustomerPaymentMethod';
import { CheckoutPaymentStatus } from '../../model/commerce/paymentTypes';
import { isAnyBrowser } from '../../platform/flags';
import { getHashQueryParams } from '../../platform/pageAddress';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { generateCheckoutDeviceToken, requireWayBack } from './checkoutDeviceToken';
import { Departures } from './Departures';

/** The provider puts the checkout's id in its place, and wouldn't find it encoded. */
const SESSION_ID_PLACEHOLDER = '{CHECKOUT_SESSION_ID}';

/**
 * For a provider's page to return to: the route `screen`, or without it the one that the address names now. "" outside a
 * browser. Encodes nothing.
 */
export function getPaymentReturnUrl(extraParams: QueryParams = {}, screen?: string): string {
  if (!isAnyBrowser) return '';
  const [page = '', route = ''] = removeHashQueryParamsFromUrl(location.href).split('#');
  if (screen) {
    // Whoever was held back for want of a subscription goes on home from there.
    const isWayHome = screen === AppRoutes.SettingsSubscriptions && !mw.isInitialized ? true : undefined;
    return withRouteParams(`${rootRouteOf(page)}${screen}`, { ...extraParams, isWayHome });
  }
  const address = `${rootRouteOf(page)}${removeLeadingTrailingSlashes(route)}`;
  return withRouteParams(address, { ...getHashQueryParams(), ...extraParams });
}

/** The same with a new device token. A Stripe checkout brings its own. */
export async function createPaymentReturnUrl(screen: string, extraParams: QueryParams = {}): Promise<string> {
  return getPaymentReturnUrl({ ...extraParams, checkoutDeviceToken: await generateCheckoutDeviceToken() }, screen);
}

/** For which the viewer has left for the bank's own page. */
export interface PaymentAtBank {
  readonly orderId: string;
  readonly productId?: string;
  /** Its payment had failed before. */
  readonly isPaidAgain?: boolean;
}

const paymentsAtBank = new Departures<PaymentAtBank>(AsyncStorageKey.PaymentAtBank);

/** Two tabs may be there for the same film. Rejects where the return would lead to nothing. */
export async function keepPaymentAtBank(payment: PaymentAtBank): Promise<void> {
  await paymentsAtBank.note(payment.orderId, payment);
  await paymentsAtBank.requireNoted(payment.orderId);
}

/** Leaves it to a reload, until the back office has what the bank has said. */
export async function findPaymentAtBank(orderId: string): Promise<PaymentAtBank | undefined> {
  return (await paymentsAtBank.look(orderId))?.details;
}

/** Answers it once: nobody is told twice, whatever the browser's history repeats. */
export async function takePaymentAtBank(orderId: string): Promise<PaymentAtBank | undefined> {
  return (await paymentsAtBank.take(orderId))?.details;
}

/** For a hosted checkout. Rejects where the return would lead to nothing. */
export async function createStripeCheckoutPaymentMethod(returnUrl: string): Promise<CustomerPaymentMethod> {
  const address = returnUrl.includes('#') ? returnUrl : rootRouteOf(returnUrl);
  const checkoutDeviceToken = await generateCheckoutDeviceToken();
  const returnWith = (checkoutStatus: CheckoutPaymentStatus) =>
    withRouteParams(address, { checkoutSessionId: SESSION_ID_PLACEHOLDER, checkoutStatus, checkoutDeviceToken });
  const successUrl = returnWith(CheckoutPaymentStatus.Success);
  await requireWayBack(successUrl);
  return createStripeCheckout(successUrl, returnWith(CheckoutPaymentStatus.Cancel));
}

function rootRouteOf(page: string): string {
  // Behind a query, a slash would become part of its last value.
  return page.includes('?') ? `${page}#/` : `${removeTrailingSlash(page)}/#/`;
}

/** Looks at the fragment alone: a "?" before it starts the page's query, not the route's. */
function withRouteParams(address: string, params: QueryParams): string {
  const fragmentStart = address.indexOf('#');
  return address.slice(0, fragmentStart) + appendOptionsToUrlWithoutEncoding(address.slice(fragmentStart), params);
}
