import { expect, it } from 'vitest';
import { PaymentMethodType } from '../paymentTypes';
import { mapAdyenPaymentMethodType, mapPaymentMethodTypeToAdyen } from './adyenMappings';

it('sends Maestro as a card, and never takes a card for Maestro', () => {
  expect(mapPaymentMethodTypeToAdyen(PaymentMethodType.Maestro)).toBe('scheme');
  expect(mapAdyenPaymentMethodType('scheme')).toBe(PaymentMethodType.Card);
});

it('has no name for what only one side knows', () => {
  expect(mapPaymentMethodTypeToAdyen(PaymentMethodType.Oxxo)).toBeUndefined();
  expect(() => mapAdyenPaymentMethodType('applepay')).toThrow("Payment type 'applepay' is not supported");
});
