import type { AccountOperations } from '../../core/adapter/AccountOperations';
import { getConsentInfoList, getCustomer, setConsent } from '../account/customer';
import { loadManagement } from '../account/loadManagement';
import { checkPin } from '../account/profiles';
import { handleRegisterDeviceError } from '../errors/customerErrors';
import { devicesFromJson } from '../mappers/DeviceMapper';
import { Vrx8PinPurpose } from '../protocol/vocabulary';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Operations } from '../Vrx8CatalogAdapter';

export const accountOperations: Operations<AccountOperations> = {
  getCustomer() {
    return getCustomer(this);
  },

  async getRegistrationConfiguration() {
    return (await loadManagement()).getRegistrationConfiguration(this);
  },

  async registerAccount(registration) {
    return (await loadManagement()).registerAccount(this, registration);
  },

  async sendAccountActivationNotification(usernameOrEmail) {
    return (await loadManagement()).sendAccountActivationNotification(this, usernameOrEmail);
  },

  async activateAccount(accountId, code) {
    return (await loadManagement()).activateAccount(this, accountId, code);
  },

  async finishAccountRegistration() {
    return (await loadManagement()).finishAccountRegistration(this);
  },

  async getAccount() {
    return (await loadManagement()).getAccount(this);
  },

  async validateAccount(account) {
    return (await loadManagement()).validateAccount(this, account);
  },

  async updateAccount(account) {
    return (await loadManagement()).updateAccount(this, account);
  },

  async resetPassword(usernameOrEmail) {
    return (await loadManagement()).resetPassword(this, usernameOrEmail);
  },

  async setPassword(password, token) {
    return (await loadManagement()).setPassword(this, password, token);
  },

  async requestEmailChange() {
    return (await loadManagement()).requestEmailChange(this);
  },

  async verifyChangeEmailCode(code) {
    return (await loadManagement()).verifyChangeEmailCode(this, code);
  },

  async verifyNewEmail(address, code) {
    return (await loadManagement()).verifyNewEmail(this, address, code);
  },

  async confirmChangeEmail(token) {
    return (await loadManagement()).confirmChangeEmail(this, token);
  },

  async requestAccountDelete() {
    return (await loadManagement()).requestAccountDelete(this);
  },

  async deleteAccount(code) {
    return (await loadManagement()).deleteAccount(this, code);
  },

  async getDevices() {
    return devicesFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getDevices()));
  },

  async registerDevice({ id: uid, name, externalNotificationSystemDeviceId: token }) {
    const request = Vrx8Api.registerDevice({ uid, name, token });
    await this.vrx8Requester.sendRequest(request).catch(handleRegisterDeviceError);
  },

  async unregisterDevices(devices) {
    return (await loadManagement()).unregisterDevices(this, devices);
  },

  async updateDeviceNotificationId(device, token) {
    await this.vrx8Requester.sendRequest(Vrx8Api.updateDeviceNotificationId(device.backOfficeId, token));
  },

  getConsentInfoList() {
    return getConsentInfoList(this);
  },

  setConsent(name, version, accepted) {
    return setConsent(this, { name, version, accepted });
  },

  setPurchasePin(purchasePin) {
    return this.updateAccount({ purchasePin });
  },

  verifyPurchasePin(pin) {
    return checkPin(this, pin, Vrx8PinPurpose.Purchase);
  },
};
