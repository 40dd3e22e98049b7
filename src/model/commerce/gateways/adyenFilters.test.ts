import { expect, it } from 'vitest';
import {
  filterPaymentMethodsByCardBrand,
  filterPaymentMethodsByTypes,
  filterStoredPaymentMethodsByCardBrand,
  filterStoredPaymentMethodsById,
} from './adyenFilters';

const methods = [
  { type: 'scheme', name: 'Cards', brands: ['visa', 'maestro'] },
  { type: 'paypal', brands: ['maestro'] },
];
const stored = [
  { id: 'a', type: 'paypal', brand: 'maestro' },
  { id: 'a', type: 'scheme', brand: 'maestro' },
];

it('narrows the form to the cards of one brand, and leaves the given list as it was', () => {
  expect(filterPaymentMethodsByCardBrand(methods, 'maestro')).toEqual([
    { type: 'scheme', name: 'Cards', brands: ['maestro'] },
  ]);
  expect(methods[0]?.brands).toHaveLength(2);
  expect(filterStoredPaymentMethodsByCardBrand(stored, 'maestro')).toEqual([stored[1]]);
});

it('narrows it to types, or to one stored method', () => {
  expect(filterPaymentMethodsByTypes(methods, ['pix', 'paypal'])).toEqual([methods[1]]);
  expect(filterStoredPaymentMethodsById(stored, 'a')).toEqual([stored[0]]);
});

it.each([
  ['No cards found for allowed brand amex', () => filterPaymentMethodsByCardBrand(methods, 'amex')],
  [
    "Allowed payment method types 'pix,applepay' not found",
    () => filterPaymentMethodsByTypes(methods, ['pix', 'applepay']),
  ],
  ["Allowed stored payment method with id 'b' not found", () => filterStoredPaymentMethodsById(stored, 'b')],
])('fails rather than show an empty form: %s', (message, narrow) => {
  expect(narrow).toThrow(message);
});
