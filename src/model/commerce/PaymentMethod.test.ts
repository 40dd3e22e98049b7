import { expect, it } from 'vitest';
import { filterSupportedPaymentMethods, getPaymentMethod } from './PaymentMethod';
import { PaymentMethodId } from './paymentTypes';

const methodsOf = (ids: string) => ids.split(' ').filter(Boolean).map(getPaymentMethod);
const allMethods = Object.values(PaymentMethodId).map(getPaymentMethod);

it('has one method for each id, and the unsupported one for any other', () => {
  expect(allMethods.map((method) => method.id)).toEqual(Object.values(PaymentMethodId));
  expect(getPaymentMethod('roku')).toBe(getPaymentMethod('roku'));
  expect(getPaymentMethod('paypal')).toBe(getPaymentMethod(PaymentMethodId.Unsupported));
});

it.each([
  ['primary', 'stripe billing adyen hyp itunes googleplay amazon roku yuno'],
  ['managedByExternalStore', 'itunes googleplay amazon roku'],
  ['customerPaymentMethodsRemovable', 'stripe hyp yuno'],
  ['vouchersSupported', 'stripe adyen hyp yuno'],
  ['subscriptionRefundSupported', 'hyp yuno'],
] as const)('%s holds for %s', (ability, ids) => {
  expect(allMethods.filter((method) => method[ability])).toEqual(methodsOf(ids));
});

it.each([
  ['spinpro stripe adyen voucher', 'stripe spinpro voucher'],
  ['adyen spinpro stripe', 'adyen'],
  ['spinpro voucher', ''],
])('of %s enables "%s"', (offered, enabled) => {
  expect(filterSupportedPaymentMethods(methodsOf(offered))).toEqual(methodsOf(enabled));
});
