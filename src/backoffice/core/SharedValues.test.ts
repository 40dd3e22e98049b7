import { expect, it } from 'vitest';
import { SharedLists, SharedValues } from './SharedValues';

it('hands out the first of equal values, and does not keep all that has ever been said', () => {
  const values = new SharedValues<object>();
  const first = values.get('first', () => ({}));
  expect(values.get('first', () => ({}))).toBe(first);

  for (let count = 0; count < 10_000; count++) values.get(`${count}`, () => ({}));
  expect(values.get('first', () => ({}))).not.toBe(first);
});

it('makes one of the lists with the same items in the same places', () => {
  const [lists, a, b] = [new SharedLists<object>(), {}, {}];
  const first = lists.share([a, b]);
  expect([[a, b], [b, a], [a], []].map((list) => lists.share(list) === first)).toEqual([true, false, false, false]);
});
