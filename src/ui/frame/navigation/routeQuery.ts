import { CheckoutPaymentStatus } from '../../../model/commerce/paymentTypes';
import type { CheckoutReturnParams, SettingsSubscriptionsParams } from './AppRouteParams';

/** The only kind of payment that a link asks for. */
const RECURRING_PAYMENT = 'recurringPayment';

export type QueryRecord = Readonly<Record<string, unknown>>;

/** Undoes `prepareQueryString`. Every value that isn't an object or a list stays text. */
export function parseQueryString(query: string, omitted: readonly string[] = []): QueryRecord {
  const entries = [...new URLSearchParams(query)].filter(([name]) => name !== '__proto__' && !omitted.includes(name));
  return Object.fromEntries(entries.map(([name, value]) => [name, parseQueryStringValue(value)]));
}

function parseQueryStringValue(value: string): unknown {
  try {
    const json: unknown = JSON.parse(value);
    return typeof json === 'object' ? json : value;
  } catch {
    return value;
  }
}

/** Leaves out what has no value, and functions. */
export function prepareQueryString(params: QueryRecord, omitted: readonly string[] = []): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(params)) {
    if (value == null || value === '' || typeof value === 'function' || omitted.includes(name)) continue;
    query.set(name, typeof value === 'object' ? JSON.stringify(value) : String(value));
  }
  return query.toString();
}

/** What the page of a payment gateway says of a checkout, as long as it proves by the token who started it. */
export function parseQueryCheckoutPaymentParams(params: QueryRecord): CheckoutReturnParams {
  const { checkoutDeviceToken, checkoutOrderId, checkoutPaymentId, checkoutSessionId, checkoutStatus } = params;
  const { orderId, redirectResult } = params;
  if (typeof checkoutDeviceToken !== 'string') return {};
  const answer = typeof orderId === 'string' && typeof redirectResult === 'string' ? { orderId, redirectResult } : {};
  if (typeof checkoutOrderId === 'string') return { ...answer, checkoutOrderId, checkoutDeviceToken };
  if (typeof checkoutPaymentId === 'string') return { ...answer, checkoutPaymentId, checkoutDeviceToken };
  if (answer.orderId) return { ...answer, checkoutDeviceToken };
  const status = Object.values(CheckoutPaymentStatus).find((known) => known === checkoutStatus);
  if (typeof checkoutSessionId !== 'string' || !status) return { checkoutDeviceToken };
  return { checkoutSessionId, checkoutStatus: status, checkoutDeviceToken };
}

/** The subscriptions are also opened by a link that asks to pay a billing. */
export function parseSubscriptionsQuery(params: QueryRecord): SettingsSubscriptionsParams {
  const { isWayHome, resumeType, subscriptionId, paymentId } = params;
  return {
    ...parseQueryCheckoutPaymentParams(params),
    ...(isWayHome === 'true' && { isWayHome: true }),
    ...(resumeType === RECURRING_PAYMENT &&
      typeof subscriptionId === 'string' &&
      typeof paymentId === 'string' && { resumeType, subscriptionId, paymentId }),
  };
}

const CHECKOUT_KEYS: readonly string[] = [
  'checkoutDeviceToken',
  'checkoutOrderId',
  'checkoutPaymentId',
  'checkoutSessionId',
  'checkoutStatus',
  'orderId',
  'redirectResult',
] satisfies (keyof CheckoutReturnParams)[];

/** The registration also gets what the operator's own pages add to its address. */
export function parseRegistrationRouteQueryParams(params: QueryRecord): QueryRecord & CheckoutReturnParams {
  const others = Object.entries(params).filter(([name]) => !CHECKOUT_KEYS.includes(name));
  return { ...Object.fromEntries(others), ...parseQueryCheckoutPaymentParams(params) };
}
