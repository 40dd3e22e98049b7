import { expect, it } from 'vitest';
import { readVariable } from './buildVariables';

it.each([
  { name: 'VITE_OVERRIDE_ALL_SETTINGS', text: 'false', value: undefined },
  { name: 'VITE_SCRIPTED_STORE', text: ' 0 ', value: undefined },
  { name: 'VITE_SCRIPTED_STORE', text: 'corandel.202.p1m.1299', value: 'corandel.202.p1m.1299' },
  { name: 'VITE_BROWSER_PAYMENT_METHODS', text: ' ', value: undefined },
  { name: 'VITE_BROWSER_PAYMENT_METHODS', text: 'stripe, billing', value: 'stripe,billing' },
])('takes $name="$text" for $value', ({ name, text, value }) => expect(readVariable(name, text)).toBe(value));

it('refuses a choice that nobody knows, which would sell in full', () => {
  expect(() => readVariable('VITE_BROWSER_PURCHASE', 'disabled')).toThrow(
    '"disabled" is none of Full, Message, Disabled',
  );
});
