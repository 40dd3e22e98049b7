import type { AccountData, RegistrationConfiguration } from '../../../model/account/registration';

export interface AccountRegistration {
  readonly accountData: AccountData;
  readonly userConsents: Readonly<Record<string, boolean>>;
}

/** What viewers do by themselves: make an account, change it, and end it. */
export interface SelfServiceOperations {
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
}
