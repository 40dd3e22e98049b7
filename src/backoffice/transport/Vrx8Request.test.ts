import { expect, it } from 'vitest';
import { Vrx8Endpoints } from './protocol/endpoints';
import { requestTo } from './Vrx8Request';

it.each([
  { assetId: 'film-7', query: 'search/public/asset/film-7/items' },
  { assetId: '../a?b#c', query: 'search/public/asset/..%2Fa%3Fb%23c/items' },
  { assetId: ['a,b', 'c'], query: 'search/public/asset/a%2Cb,c/items' },
])('keeps $assetId within its path segment', ({ assetId, query }) => {
  expect(requestTo(Vrx8Endpoints.getSeriesItemsPage, { assetId }).query).toBe(query);
});

it.each(['', '.', '..'])('refuses "%s", which would ask for another resource', (assetId) => {
  expect(() => requestTo(Vrx8Endpoints.getAssetById, { assetId })).toThrow('is no path segment');
});
