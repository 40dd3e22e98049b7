import { Log } from '../../core/log';
import { getRandomString } from '../../core/random';
import { asyncStorage } from '../../platform/asyncStorage';
import { AsyncStorageKey } from '../../platform/storageKeys';

const TAG = 'CheckoutDeviceToken';
const KEY = AsyncStorageKey.PaymentCheckoutDeviceToken;
const TOKEN_LENGTH = 10;

/**
 * Travels in a checkout's return address, and proves that the checkout began on this device: the return then opens
 * the settings without their PIN. It replaces the token of any earlier checkout.
 */
export async function generateCheckoutDeviceToken(): Promise<string> {
  const token = getRandomString(TOKEN_LENGTH);
  await asyncStorage.setPersistentItem(KEY, token);
  return token;
}

/** Answers the token once, and "" from then on, which must match nothing. */
export async function consumeCheckoutDeviceToken(): Promise<string> {
  const token = await asyncStorage.getPersistentItem(KEY);
  if (!token) return '';
  await removeCheckoutDeviceToken();
  return token;
}

/** Whether it was this device that had left for the page which now returns. Answers yes once. */
export async function isOwnCheckout(returned: { readonly checkoutDeviceToken?: string }): Promise<boolean> {
  const token = returned.checkoutDeviceToken;
  return Boolean(token) && token === (await consumeCheckoutDeviceToken());
}

/** Never fails. */
export async function removeCheckoutDeviceToken(): Promise<void> {
  try {
    await asyncStorage.removePersistentItem(KEY);
  } catch (error) {
    Log.error(TAG, 'removeCheckoutDeviceToken: error removing checkout device token', error);
  }
}
