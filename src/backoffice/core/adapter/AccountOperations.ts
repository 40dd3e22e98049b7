import type { ConsentInfo, CustomerData } from '../../../model/account/customer';
import type { Device } from '../../../model/account/Device';
import type { AccountData, RegistrationConfiguration } from '../../../model/account/registration';

export interface AccountRegistration {
  readonly accountData: AccountData;
  readonly userConsents: Readonly<Record<string, boolean>>;
}

export interface AccountOperations {
  getCustomer(): Promise<CustomerData>;

  getRegistrationConfiguration(): Promise<RegistrationConfiguration>;
  /** Answers what the back office says, unread. */
  registerAccount(registration: AccountRegistration): Promise<unknown>;
  sendAccountActivationNotification(usernameOrEmail: string): Promise<void>;
  activateAccount(accountId: string, code: string): Promise<void>;
  /** Fails with `AccountRegistrationAlreadyCompleted` the second time. */
  finishAccountRegistration(): Promise<void>;

  getAccount(): Promise<AccountData>;
  /** Fails with a `ValidationError` that names the fields. */
  validateAccount(account: AccountData): Promise<void>;
  updateAccount(account: AccountData): Promise<void>;
  resetPassword(usernameOrEmail: string): Promise<void>;
  setPassword(password: string, token: string): Promise<void>;
  requestEmailChange(): Promise<void>;
  verifyChangeEmailCode(code: string): Promise<void>;
  verifyNewEmail(address: string, code: string): Promise<void>;
  confirmChangeEmail(token: string): Promise<void>;
  requestAccountDelete(): Promise<void>;
  deleteAccount(code: string): Promise<void>;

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
