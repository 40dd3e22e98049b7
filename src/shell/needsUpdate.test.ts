import { expect, it } from 'vitest';
import { needsUpdate } from './needsUpdate';

it.each([
  ['1.9.0', '1.10.0', true],
  ['1.10.0', '1.9.9', false],
  ['1.2', '1.2.0', false],
  ['2.0.0-5', '2.0.0-12', true],
  ['1.beta.3', '1.2.4', true],
])('%s is older than %s: %s', (current, minimum, isOlder) => {
  expect(needsUpdate(current, minimum)).toBe(isOlder);
});
