import { AsyncStorageKey } from './storageKeys';

/**
 * The device keeps its identity over a sign-out, or each sign-in would use up one of the account's device slots. Nor may
 * a sign-out allow the tracking that a viewer has limited, open what a household has locked, or lose what somebody pays
 * for at a bank while the sign-in expires.
 */
export const KEYS_OF_DEVICE = [
  AsyncStorageKey.UniqueId,
  AsyncStorageKey.LimitAdTracking,
  AsyncStorageKey.LastHouseholdHasLimits,
  AsyncStorageKey.PinRefusals,
  AsyncStorageKey.PaymentAtBank,
  AsyncStorageKey.PaymentCheckoutDeviceToken,
];
