import { expect, it } from 'vitest';
import { parseQueryCheckoutPaymentParams, parseQueryString, prepareQueryString } from './routeQuery';

it('brings records and lists back from a query, and leaves every other value text', () => {
  const params = { filter: { ids: [1, 2] }, list: ['a&b'], count: '5', flag: 'true', name: 'Ü +' };
  expect(parseQueryString(prepareQueryString({ ...params, none: null, empty: '', act: () => {} }))).toEqual(params);
  expect(parseQueryString('a=null&b=&c={&d=1', ['d'])).toEqual({ a: null, b: '', c: '{' });
});

const [checkoutDeviceToken, checkoutOrderId, checkoutSessionId] = ['token', 'order', 'session'];

it.each([
  { of: { checkoutOrderId, checkoutSessionId, checkoutStatus: 'success' }, read: {} },
  {
    of: { checkoutDeviceToken, checkoutOrderId, checkoutPaymentId: '5' },
    read: { checkoutDeviceToken, checkoutOrderId },
  },
  { of: { checkoutDeviceToken, checkoutPaymentId: '5' }, read: { checkoutDeviceToken, checkoutPaymentId: '5' } },
  { of: { checkoutDeviceToken, checkoutSessionId, checkoutStatus: 'failed' }, read: { checkoutDeviceToken } },
  {
    of: { checkoutDeviceToken, checkoutSessionId, checkoutStatus: 'cancel' },
    read: { checkoutDeviceToken, checkoutSessionId, checkoutStatus: 'cancel' },
  },
])('takes from the return of a checkout with $of only $read', ({ of, read }) => {
  expect(parseQueryCheckoutPaymentParams(of)).toEqual(read);
});
