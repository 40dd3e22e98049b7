import type { EventSource } from '../../../core/EventEmitter';
import type { StoredItem } from '../../../platform/storage';
import type { CustomerIdentity } from './CustomerIdentity';
import type { Credentials } from './credentials';
import type { QRCodeToken } from './deviceCode/QRCodeToken';
import type { SSOEvents } from './ssoEvents';

export type { QRCodeToken };

export interface UserDetails {
  readonly customerId?: string;
  readonly name?: string;
  readonly email?: string;
}

/**
 * One way of signing in. It supplies the identity and the token that every back-office request carries. What a scheme
 * does not offer fails with `NotSupported`.
 */
export interface SSOAdapter extends EventSource<SSOEvents> {
  /** Without credentials it signs in with what it has stored. Calls that overlap share the first one's outcome. */
  login(credentials?: Credentials): Promise<void>;
  /**
   * Takes up the session of the last start before the provider has answered, and tells whether it could. Whoever needs a
   * token waits for it; the `login` that must follow tells whether the session still stands.
   */
  resumeLogin(): Promise<boolean>;
  logout(): Promise<void>;
  isLoggedIn(): boolean;
  isRegistrationCompleted(): boolean;
  switchProfile(profile: { readonly id: string }, pin?: string): Promise<void>;
  /** The secure items that must outlast a sign-out. */
  getCrossLoginData(): Promise<StoredItem[]>;
  /** Removes every listener. */
  clear(): void;

  /** A token that is valid now; it is renewed first where necessary. */
  getToken(): Promise<string>;
  /** The back office refused this token: do not answer it again. */
  invalidateToken(token: string): void;
  renewToken(): Promise<{ readonly renewed: boolean }>;

  /** Throws while nobody is signed in. */
  getIdentity(): CustomerIdentity;
  /** An empty id signs the adapter out. */
  setIdentity(id: string | undefined): void;
  getUserDetails(): UserDetails;
  extractUserDetails(): Promise<UserDetails>;
  getCountryCode(): string | null;
  /** Joined by commas. */
  getUserAccountGroups(): string | null;
  getBoUrl(): Promise<string>;
  getDrmSession(): Promise<Readonly<Record<string, string>>>;
  getDevicePublicId(): string;

  getQRCodeToken(): Promise<QRCodeToken>;
  /** A sign-in is waiting for the viewer on another device. */
  isLoginPending(): boolean;
  stopLoginProcess(): Promise<void>;

  /** Those that the service keeps: another device may have changed them. Rejects where it refuses the viewer. */
  refreshPins(): Promise<void>;
  isPurchasePinSupported(): boolean;
  setPurchasePin(pin: string): Promise<void>;
  verifyPurchasePin(pin: string): Promise<void>;
  isMasterPinSupported(): boolean;
  getMasterPin(): string;
  setMasterPin(pin: string): Promise<void>;
}
