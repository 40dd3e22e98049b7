import { EventEmitter } from '../../../core/EventEmitter';
import { isErrorOfType, MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import type { StoredItem } from '../../../platform/storage';
import { CustomerIdentity } from './CustomerIdentity';
import type { Credentials } from './credentials';
import type { QRCodeToken, SSOAdapter, UserDetails } from './SSOAdapter';
import type { SSOEvents } from './ssoEvents';

export const ssoRequestTimeout = MINUTE_MS;

/** The device has forgotten the viewer by then, who must not wait for a slow provider. */
export const LOGOUT_PATIENCE_MS = 3 * SECOND_MS;

/** What the sign-in schemes share: the identity, the one token request in flight, and a default for what is optional. */
export abstract class QuorinSSOAdapter extends EventEmitter<SSOEvents> implements SSOAdapter {
  private customerIdentity: CustomerIdentity | null = null;
  private tokenPromise: Promise<string> | null = null;
  private userDetails: UserDetails = {};

  abstract getToken(): Promise<string>;
  abstract getBoUrl(): Promise<string>;
  abstract invalidateToken(token: string): void;
  /** Answers the access token. */
  protected abstract loginImpl(credentials?: Credentials): Promise<string>;

  async login(credentials?: Credentials): Promise<void> {
    await this.requestToken(credentials);
  }

  async resumeLogin(): Promise<boolean> {
    return false;
  }

  async logout(): Promise<void> {
    this.clearLoginData();
  }

  isLoggedIn(): boolean {
    return this.customerIdentity !== null;
  }

  getIdentity(): CustomerIdentity {
    if (!this.customerIdentity) throw new MWError(MWErrorType.UnknownError, 'Nobody is signed in');
    return this.customerIdentity;
  }

  setIdentity(id: string | undefined): void {
    this.customerIdentity = id ? new CustomerIdentity(id) : null;
  }

  getUserDetails(): UserDetails {
    return this.userDetails;
  }

  async extractUserDetails(): Promise<UserDetails> {
    return this.getUserDetails();
  }

  isRegistrationCompleted(): boolean {
    return true;
  }

  getCountryCode(): string | null {
    return null;
  }

  getUserAccountGroups(): string | null {
    return null;
  }

  async switchProfile(): Promise<void> {}

  async getCrossLoginData(): Promise<StoredItem[]> {
    return [];
  }

  async getDrmSession(): Promise<Readonly<Record<string, string>>> {
    return {};
  }

  getDevicePublicId(): string {
    throw notSupported('getDevicePublicId');
  }

  async renewToken(): Promise<{ readonly renewed: boolean }> {
    throw notSupported('renewToken');
  }

  async getQRCodeToken(): Promise<QRCodeToken> {
    throw notSupported('getQRCodeToken');
  }

  isLoginPending(): boolean {
    return false;
  }

  async stopLoginProcess(): Promise<void> {
    throw notSupported('stopLoginProcess');
  }

  isPurchasePinSupported(): boolean {
    return false;
  }

  setPurchasePin(_pin: string): Promise<void> {
    throw notSupported('setPurchasePin');
  }

  verifyPurchasePin(_pin: string): Promise<void> {
    throw notSupported('verifyPurchasePin');
  }

  async refreshPins(): Promise<void> {}

  isMasterPinSupported(): boolean {
    return false;
  }

  getMasterPin(): string {
    throw notSupported('getMasterPin');
  }

  async setMasterPin(_pin: string): Promise<void> {
    throw notSupported('setMasterPin');
  }

  /** A provider may end the whole session when it sees one refresh token twice, so overlapping calls share a request. */
  protected requestToken(credentials?: Credentials): Promise<string> {
    this.tokenPromise ??= this.loginImpl(credentials).finally(() => {
      this.tokenPromise = null;
    });
    return this.tokenPromise;
  }

  protected mapRequestTokenError(error: unknown): never {
    Log.error('QuorinSSOAdapter', 'mapRequestTokenError', error);
    const isRefusal = isErrorOfType(
      error,
      MWErrorType.LoginError,
      MWErrorType.SSONoDeviceSlotsRemaining,
      MWErrorType.SSONoCredentials,
    );
    throw isRefusal ? new MWError(MWErrorType.SSOUnauthorized).setUnderlyingError(error) : error;
  }

  protected setUserDetails(details: UserDetails): void {
    this.userDetails = { ...this.userDetails, ...details };
  }

  protected clearLoginData(): void {
    this.customerIdentity = null;
    this.userDetails = {};
  }
}
