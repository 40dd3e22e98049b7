/*
 * Pins how an address gains options, how a query inside the fragment is told from the page's own,
 * and how the folder of an address is found.
 */
import { expect, it } from 'vitest';
import {
  appendOptionsToUrl,
  appendOptionsToUrlWithoutEncoding,
  getBaseUrl,
  getHashQuery,
  removeHashQueryParamsFromUrl,
} from './url';

it('appends the options that have a value, encoded unless they are placeholders', () => {
  expect(appendOptionsToUrl('/a', { q: 'x&y', none: undefined, n: [0, false] })).toBe('/a?q=x%26y&n=0&n=false');
  expect(appendOptionsToUrlWithoutEncoding('/a?b=1', { id: '{ID}' })).toBe('/a?b=1&id={ID}');
});

// In the last two rows the only "?" stands before the "#", so nothing may be cut.
it.each([
  { url: '/a?own=1#/pay?code=x%26y&ok=1', rest: '/a?own=1#/pay', query: 'code=x%26y&ok=1' },
  { url: '/a?own=1#/pay', rest: '/a?own=1#/pay', query: '' },
  { url: '/a?own=1', rest: '/a?own=1', query: '' },
])('tells the query of the fragment from that of the page in $url', ({ url, rest, query }) => {
  expect([removeHashQueryParamsFromUrl(url), getHashQuery(url)]).toEqual([rest, query]);
});

it.each([
  ['https://tv.test', 'https://tv.test'],
  ['https://tv.test:8080/app/?a=1#/pay?b=/c', 'https://tv.test:8080/app'],
  ['https://tv.test/app/index.html', 'https://tv.test/app'],
])('the base of %s is %s', (url, base) => expect(getBaseUrl(url)).toBe(base));
