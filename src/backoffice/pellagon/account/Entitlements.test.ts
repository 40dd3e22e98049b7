import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import { QdxFeature } from '../protocol/vocabulary';
import { Entitlements } from './Entitlements';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('keeps what is renewed by the month, and loses what has ended, as soon as it is asked for again', async () => {
  let expiry = Date.now() + MINUTE_MS;
  const entitlements = new Entitlements({
    ask: async () => ({ products: [{ subType: QdxFeature.Catchup, subscribed: { expiry } }] }),
  });
  const hasCatchup = () => entitlements.hasFeature(QdxFeature.Catchup);
  await entitlements.refresh();
  expect(hasCatchup()).toBe(true);
  vi.advanceTimersByTime(HOUR_MS);
  expect(hasCatchup()).toBe(true);
  expiry = Date.now() + MINUTE_MS;
  await entitlements.getProducts();
  expect(hasCatchup()).toBe(true);
  vi.advanceTimersByTime(HOUR_MS);
  await entitlements.getProducts();
  expect(hasCatchup()).toBe(false);
});
