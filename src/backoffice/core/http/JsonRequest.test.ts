import { expect, it } from 'vitest';
import { endpoint } from './endpoint';
import { requestTo } from './JsonRequest';

const getItems = endpoint('GET', 'search', 'asset/:assetId/items');

it.each([
  { assetId: 'film-7', query: 'asset/film-7/items' },
  { assetId: '../a?b#c', query: 'asset/..%2Fa%3Fb%23c/items' },
  { assetId: ['a,b', 'c'], query: 'asset/a%2Cb,c/items' },
])('keeps $assetId within its path segment', ({ assetId, query }) => {
  expect(requestTo(getItems, { assetId }).query).toBe(query);
});

it.each(['', '.', '..'])('refuses "%s", which would ask for another resource', (assetId) => {
  expect(() => requestTo(getItems, { assetId })).toThrow('is no path segment');
});
