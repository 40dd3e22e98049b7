import { expect, it } from 'vitest';
import { SharedValues } from './SharedValues';

it('hands out the first of equal values, and does not keep all that has ever been said', () => {
  const values = new SharedValues<object>();
  const first = values.get('first', () => ({}));
  expect(values.get('first', () => ({}))).toBe(first);

  for (let count = 0; count < 10_000; count++) values.get(`${count}`, () => ({}));
  expect(values.get('first', () => ({}))).not.toBe(first);
});
