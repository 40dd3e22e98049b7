import { expect, it } from 'vitest';
import { objectToParams, objectToRequestParams } from './forms';

it('encodes the values of a form only when asked, and its keys never', () => {
  const fields = { 'a[]': 'x y&z', none: undefined, count: 0 };
  expect(objectToRequestParams(fields)).toBe('a[]=x%20y%26z&none=&count=0');
  expect(objectToParams(fields)).toBe('a[]=x y&z&none=&count=0');
});
