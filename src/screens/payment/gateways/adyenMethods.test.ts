// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { findMethods } from './adyenMethods';

vi.mock('../../../platform/flags', async (original) => ({
  ...(await original<object>()),
  isDesktopBrowser: false,
  isTV: true,
  isMouseAvailable: true,
}));

it('a television with a pointer offers a bank slip, but not PayPal, whose window it doesn’t open', () => {
  const checkout = { paymentMethodsResponse: { storedPaymentMethods: [] } } as never;
  const paymentMethods = ['scheme', 'boletobancario', 'paypal'].map((type) => ({ type }));
  const methods = findMethods(checkout, { paymentMethods } as never, { isStored: true } as never);
  expect(methods.map(({ type }) => type)).toEqual(['scheme', 'boletobancario']);
});
