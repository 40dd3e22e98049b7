import type { ConsentInfo, CustomerData } from '../../../model/account/customer';
import type { Device } from '../../../model/account/Device';

export interface AccountOperations {
  getCustomer(): Promise<CustomerData>;

  getDevices(): Promise<Device[]>;
  /** Fails with `TooManyDevices` or `TooManyDeviceSwaps` when the account has no room for it. */
  registerDevice(device: Device): Promise<void>;
  unregisterDevices(devices: readonly Device[], pin?: string): Promise<void>;
  updateDeviceNotificationId(device: Device, token: string): Promise<void>;

  getConsentInfoList(): Promise<ConsentInfo[]>;
  setConsent(name: string, version: string, accepted: boolean, customerId?: string): Promise<void>;

  setPurchasePin(pin: string): Promise<void>;
  /** Fails with `IncorrectPin`. */
  verifyPurchasePin(pin: string): Promise<void>;
}
