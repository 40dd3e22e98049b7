import { expect, it } from 'vitest';
import {
  calculateFinalAmountWithAmountDiscount,
  calculateFinalAmountWithPercentageDiscount,
  roundAmount,
} from './discountAmounts';

it('rounds to cents, halves away from zero', () => {
  expect([0.125, -1.235, 9.999, 2.5].map(roundAmount)).toEqual([0.13, -1.24, 10, 2.5]);
});

it.each([
  [5, 9.99, 4.99, 0],
  [12.5, 9.99, 0, -2.51],
  [10, 10, 0, 0],
])('%d off %d leaves %d and loses %d', (discount, price, amountAfterDiscount, lostAmount) => {
  expect(calculateFinalAmountWithAmountDiscount(price, discount)).toEqual({ amountAfterDiscount, lostAmount });
});

it.each([
  [20, 9.99, 7.99],
  [10, 1.4, 1.26],
  [33, 10, 6.7],
  [50, 0.99, 0.49],
  [150, 10, 0],
])('%d per cent off %d leaves %d', (percentage, price, amountAfterDiscount) => {
  expect(calculateFinalAmountWithPercentageDiscount(price, percentage)).toEqual({ amountAfterDiscount, lostAmount: 0 });
});
