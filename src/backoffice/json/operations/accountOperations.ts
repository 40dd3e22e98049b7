import { forwardTo } from '../../../core/forwardTo';
import type { AccountOperations } from '../../core/adapter/AccountOperations';
import { getConsentInfoList, getCustomer } from '../account/customer';
import { loadManagement } from '../account/loadManagement';
import { handleRegisterDeviceError } from '../errors/customerErrors';
import { devicesFromJson } from '../mappers/DeviceMapper';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Operations } from '../Vrx8CatalogAdapter';

export const accountOperations: Operations<AccountOperations> = {
  ...forwardTo(
    loadManagement,
    'unregisterDevices',
    'updateDeviceNotificationId',
    'setConsent',
    'setPurchasePin',
    'verifyPurchasePin',
  ),

  getCustomer() {
    return getCustomer(this);
  },

  async getDevices() {
    return devicesFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getDevices()));
  },

  async registerDevice({ id: uid, name, externalNotificationSystemDeviceId: token }) {
    const request = Vrx8Api.registerDevice({ uid, name, token });
    await this.vrx8Requester.sendRequest(request).catch(handleRegisterDeviceError);
  },

  getConsentInfoList() {
    return getConsentInfoList(this);
  },
};
