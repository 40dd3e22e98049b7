import { boProxy } from '../../backoffice/core/boProxy';
import { mw } from '../../core/mw';
import { PurchaseAuthorizationMethod } from '../../model/commerce/orderTypes';

/** Some accounts have no main profile, and none of their own PINs may buy. */
export function hasPinForPurchases(): boolean {
  return hasPurchasePin() || mw.customer.mainProfile !== null || boProxy.sso.isMasterPinSupported();
}

/** Otherwise the main profile's authorises. */
export function hasPurchasePin(): boolean {
  return mw.configuration.purchaseAuthorizationMethod === PurchaseAuthorizationMethod.PurchasePin;
}

export async function checkPurchasePin(pin: string): Promise<void> {
  const { mainProfile, work } = mw.customer;
  if (hasPurchasePin()) return work.run((customer) => customer.checkPurchasePin(pin));
  return mainProfile ? mainProfile.checkPin(pin) : work.run((customer) => customer.checkOwnerPin(pin));
}
