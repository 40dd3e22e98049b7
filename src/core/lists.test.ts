import { expect, it } from 'vitest';
import { compactMap, maxBy, sortedIndexBy, unique } from './lists';

const offers = [
  { id: 'a', price: 1 },
  { id: 'b', price: 5 },
  { id: 'c', price: 5 },
];

it('drops only absent results', () => {
  expect(compactMap([0, null, false, undefined, ''], (value) => value)).toEqual([0, false, '']);
});

it('keeps the first of equal items', () => {
  expect(unique(offers, 'price')).toEqual(offers.slice(0, 2));
  expect(unique(offers, ({ id }) => id === 'b')).toEqual(offers.slice(0, 2));
});

it('lets the comparison decide a tie', () => {
  expect(maxBy(offers, (offer, best) => offer.price > best.price)?.id).toBe('b');
  expect(maxBy(offers, (offer, best) => offer.price >= best.price)?.id).toBe('c');
  expect(maxBy([], () => true)).toBeUndefined();
});

it('places an item before its equals', () => {
  const placeOf = (price: number) => sortedIndexBy(offers, { id: 'new', price }, (offer) => offer.price);
  expect([0, 5, 6].map(placeOf)).toEqual([0, 1, 3]);
});
