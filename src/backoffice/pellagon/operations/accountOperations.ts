import type { AccountOperations } from '../../core/adapter/AccountOperations';
import { getCustomer } from '../account/customer';
import type { Operations } from '../PellagonAdapter';
import { requirePellagonSignIn } from '../signIn/requirePellagonSignIn';

type LeftOut =
  // It keeps no consents.
  | 'getConsentInfoList'
  | 'setConsent'
  // Its one PIN opens the profiles.
  | 'setPurchasePin'
  | 'verifyPurchasePin'
  | 'updateDeviceNotificationId';

export const accountOperations: Operations<AccountOperations, LeftOut> = {
  getCustomer() {
    return getCustomer(this);
  },

  // The portal knows the devices, also while the account has no room for this one.

  getDevices: async () => requirePellagonSignIn().getPortalDevices(),

  registerDevice: async () => requirePellagonSignIn().registerPortalDevice(),

  async unregisterDevices(devices) {
    const signIn = requirePellagonSignIn();
    for (const device of devices) await signIn.unregisterPortalDevice(device);
  },
};
