// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { countFittingOrders } from './Orders';

vi.mock(import('../../platform/flags'), async (load) => ({ ...(await load()), isBigScreen: false }));

it('a phone on its side has several orders on a page, which scrolls', () => {
  expect(countFittingOrders(230)).toBe(4);
  expect(countFittingOrders(1200)).toBeGreaterThan(4);
});
