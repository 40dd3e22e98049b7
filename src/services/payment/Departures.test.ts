import { beforeEach, expect, it, vi } from 'vitest';
import { CustomerIdentity } from '../../backoffice/core/sso/CustomerIdentity';
import { DAY_MS } from '../../core/time';
import { asyncStorage } from '../../platform/asyncStorage';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { findOwnCheckout, generateCheckoutDeviceToken, takeOwnCheckout } from './checkoutDeviceToken';

const signInAs = (id: string) => bindFakeAdapters({}, { getIdentity: () => new CustomerIdentity(id) });
const comeBack = (checkoutDeviceToken: string) => takeOwnCheckout({ checkoutDeviceToken });

beforeEach(() => {
  bindFakePlatform();
  signInAs('ann');
});

it('each return is known once, in whatever order the tabs come back, and whoever else comes with one', async () => {
  const tokens = [];
  for (let tab = 0; tab < 21; tab++) tokens.push(await generateCheckoutDeviceToken());
  const [oldest = '', first = '', second = ''] = tokens;
  const answers = [];
  for (const token of [second, 'guessed', first, second, oldest]) answers.push(await comeBack(token));
  expect(answers).toEqual([true, false, true, false, false]);
});

it('a return that has yet to be told is known after a reload, but not as the first one', async () => {
  const checkoutDeviceToken = await generateCheckoutDeviceToken();
  const look = () => findOwnCheckout({ checkoutDeviceToken });
  expect([await look(), await look()]).toEqual([{ isFirst: true }, { isFirst: false }]);
  expect([await comeBack(checkoutDeviceToken), await look()]).toEqual([true, undefined]);
});

it('a return is known after a sign-out, to its own account and for a day', async () => {
  const [token, late] = [await generateCheckoutDeviceToken(), await generateCheckoutDeviceToken()];
  const kept = await asyncStorage.getCrossLoginData();
  await asyncStorage.clear(kept.map(({ key }) => key));
  signInAs('ben');
  expect(await comeBack(token)).toBe(false);
  signInAs('ann');
  expect(await comeBack(token)).toBe(true);
  vi.setSystemTime(Date.now() + DAY_MS);
  expect(await comeBack(late)).toBe(false);
  vi.useRealTimers();
});

it('a return to a newer version is known, too', async () => {
  await asyncStorage.setPersistentItem(AsyncStorageKey.PaymentCheckoutDeviceToken, 'aB3dE6gH9j');
  expect([await comeBack('aB3dE6gH9j'), await comeBack('aB3dE6gH9j')]).toEqual([true, false]);
});
