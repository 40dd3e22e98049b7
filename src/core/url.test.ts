import { expect, it } from 'vitest';
import {
  appendOptionsToUrl,
  appendOptionsToUrlWithoutEncoding,
  getHashQueryParameters,
  removeHashQueryParamsFromUrl,
} from './url';

it('appends the options that have a value, encoded unless they are placeholders', () => {
  expect(appendOptionsToUrl('/a', { q: 'x&y', none: undefined, n: [0, false] })).toBe('/a?q=x%26y&n=0&n=false');
  expect(appendOptionsToUrlWithoutEncoding('/a?b=1', { id: '{ID}' })).toBe('/a?b=1&id={ID}');
});

it.each([
  { url: '/a?own=1#/pay?code=x%26y&ok=1', rest: '/a?own=1#/pay', parameters: { code: 'x&y', ok: '1' } },
  { url: '/a?own=1#/pay', rest: '/a?own=1#/pay', parameters: {} },
  { url: '/a?own=1', rest: '/a?own=1', parameters: {} },
])('tells the query of the fragment from that of the page in $url', ({ url, rest, parameters }) => {
  expect([removeHashQueryParamsFromUrl(url), getHashQueryParameters(url)]).toEqual([rest, parameters]);
});
