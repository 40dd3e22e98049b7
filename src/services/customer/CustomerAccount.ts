import type { AccountRegistration } from '../../backoffice/core/adapter/AccountOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { CredentialsType } from '../../backoffice/core/sso/credentials';
import { EventEmitter } from '../../core/EventEmitter';
import { Log, logAndRethrow } from '../../core/log';
import type { AccountData } from '../../model/account/registration';
import { CookieName } from '../../platform/storageKeys';
import type { CustomerEvents } from './customerEvents';
import { CustomerEvent } from './customerEvents';

const TAG = 'Customer';

export interface CustomerCookies {
  getCookie(name: CookieName): string | null | undefined;
  clearCookie(name: CookieName): void;
}

export interface SavedCredentials {
  readonly type: CredentialsType.Password;
  readonly username: string;
}

/** What a customer can do with the account itself. The static operations need no loaded customer. */
export abstract class CustomerAccount extends EventEmitter<CustomerEvents> {
  constructor(private readonly cookies: CustomerCookies) {
    super();
  }

  static activateAccount(accountId: string, code: string): Promise<void> {
    return boProxy.bo.activateAccount(accountId, code);
  }

  static resetPassword(usernameOrEmail: string): Promise<void> {
    return boProxy.bo.resetPassword(usernameOrEmail);
  }

  static setPassword(password: string, token: string): Promise<void> {
    return boProxy.bo.setPassword(password, token);
  }

  static requestEmailChange(): Promise<void> {
    return boProxy.bo.requestEmailChange();
  }

  static verifyChangeEmailCode(code: string): Promise<void> {
    return boProxy.bo.verifyChangeEmailCode(code);
  }

  static verifyNewEmail(address: string, code: string): Promise<void> {
    return boProxy.bo.verifyNewEmail(address, code);
  }

  static confirmChangeEmail(token: string): Promise<void> {
    return boProxy.bo.confirmChangeEmail(token);
  }

  getSavedCredentials(): SavedCredentials | undefined {
    const username = this.cookies.getCookie(CookieName.UserName);
    return username ? { type: CredentialsType.Password, username } : undefined;
  }

  clearSavedCredentials(): void {
    this.cookies.clearCookie(CookieName.UserName);
  }

  async register({ accountData, userConsents }: AccountRegistration): Promise<void> {
    try {
      await boProxy.bo.registerAccount({ accountData, userConsents });
    } catch (error) {
      Log.error(TAG, 'Registration error', error);
      this.notify(CustomerEvent.RegistrationError);
      throw error;
    }
    Log.info(TAG, 'Customer registered');
    this.notify(CustomerEvent.Registered);
  }

  getAccount(): Promise<AccountData> {
    return boProxy.bo.getAccount();
  }

  validate(account: AccountData): Promise<void> {
    return boProxy.bo.validateAccount(account);
  }

  update(account: AccountData): Promise<void> {
    return boProxy.bo.updateAccount(account);
  }

  sendAccountActivationNotification(usernameOrEmail: string): Promise<void> {
    return boProxy.bo.sendAccountActivationNotification(usernameOrEmail);
  }

  requestAccountDelete(): Promise<void> {
    return boProxy.bo.requestAccountDelete();
  }

  deleteAccount(code: string): Promise<void> {
    return boProxy.bo.deleteAccount(code);
  }

  sendFeedback(feedbackKey: string, text: string): Promise<void> {
    return boProxy.reporter.handleFeedback(feedbackKey, text);
  }

  async checkPurchasePin(pin: string): Promise<void> {
    await boProxy.bo.verifyPurchasePin(pin).catch(logAndRethrow(TAG, 'Error verifying purchase pin:'));
    Log.debug(TAG, 'Purchase pin verification successful');
  }

  async setPurchasePin(pin: string): Promise<void> {
    await boProxy.bo.setPurchasePin(pin).catch(logAndRethrow(TAG, 'Error setting purchase pin:'));
    Log.debug(TAG, 'Successfully set purchase pin');
  }

  /** `customerId` names an account that is not signed in yet, for the back offices that need it. */
  async setConsent(name: string, version: string, accepted: boolean, customerId?: string): Promise<void> {
    const consent = `consent: ${name}, version: ${version}, accepted: ${accepted}`;
    await boProxy.bo
      .setConsent(name, version, accepted, customerId)
      .catch(logAndRethrow(TAG, `Could not update ${consent}, error:`));
    Log.debug(TAG, `Successfully updated ${consent}`);
  }
}
