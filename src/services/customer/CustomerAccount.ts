import { boProxy } from '../../backoffice/core/boProxy';
import { CredentialsType } from '../../backoffice/core/sso/CredentialsType';
import { EventEmitter } from '../../core/EventEmitter';
import type { AccountData } from '../../model/account/registration';
import { CookieName } from '../../platform/storageKeys';
import type { CustomerEvents } from './customerEvents';

export interface CustomerCookies {
  getCookie(name: CookieName): string | null | undefined;
  clearCookie(name: CookieName): void;
}

export interface SavedCredentials {
  readonly type: CredentialsType.Password;
  readonly username: string;
}

/** What the sign-in area asks of the account. The static operations need no loaded customer. */
export abstract class CustomerAccount extends EventEmitter<CustomerEvents> {
  constructor(private readonly cookies: CustomerCookies) {
    super();
  }

  static resetPassword(usernameOrEmail: string): Promise<void> {
    return boProxy.bo.resetPassword(usernameOrEmail);
  }

  static setPassword(password: string, token: string): Promise<void> {
    return boProxy.bo.setPassword(password, token);
  }

  static activateAccount(accountId: string, code: string): Promise<void> {
    return boProxy.bo.activateAccount(accountId, code);
  }

  static confirmChangeEmail(token: string): Promise<void> {
    return boProxy.bo.confirmChangeEmail(token);
  }

  getSavedCredentials(): SavedCredentials | undefined {
    const username = this.cookies.getCookie(CookieName.UserName);
    return username ? { type: CredentialsType.Password, username } : undefined;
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
}
