import { expect, it, vi } from 'vitest';
import { compactMap, maxBy, sortedIndexBy, sortStably, unique } from './lists';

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

it('keeps equal items in their order also where the engine does not', () => {
  const { sort } = Array.prototype;
  const unstable = vi.spyOn(Array.prototype, 'sort').mockImplementation(function (this: unknown[], compare) {
    return sort.call(this.reverse(), compare);
  });
  const sorted = sortStably(offers, (a, b) => b.price - a.price);
  unstable.mockRestore();
  expect(sorted.map(({ id }) => id)).toEqual(['b', 'c', 'a']);
});
