import { getRandomString } from '../../core/random';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { Departures } from './Departures';

const TOKEN_LENGTH = 10;

const checkouts = new Departures(AsyncStorageKey.PaymentCheckoutDeviceToken);

/**
 * Travels in a checkout's return address, and proves that the checkout began on this device: the return then opens
 * the settings without their PIN.
 */
export async function generateCheckoutDeviceToken(): Promise<string> {
  const token = getRandomString(TOKEN_LENGTH);
  await checkouts.note(token);
  return token;
}

/** Right before the browser leaves for a page that returns to that address. Rejects where the return would lead to nothing. */
export async function requireWayBack(returnUrl: string): Promise<void> {
  const [, token] = /checkoutDeviceToken=(\w+)/.exec(returnUrl) ?? [];
  // Outside browsers there is no way back.
  if (token) await checkouts.requireNoted(token);
}

interface Returned {
  readonly checkoutDeviceToken?: string;
}

/**
 * Uses up nothing, unlike `takeOwnCheckout`: until the back office has the provider's word, a reload must not lose it.
 * But whoever reloads may be somebody else, and only the first return (`isFirst`) opens the settings.
 */
export async function findOwnCheckout(returned: Returned): Promise<{ readonly isFirst: boolean } | undefined> {
  const token = returned.checkoutDeviceToken;
  const found = token ? await checkouts.look(token) : undefined;
  return found && { isFirst: !found.isBack };
}

/** Whether it was this device that had left for the page which now returns. Answers yes once. */
export async function takeOwnCheckout(returned: Returned): Promise<boolean> {
  const token = returned.checkoutDeviceToken;
  return token ? (await checkouts.take(token)) !== undefined : false;
}
