import type { UserDetails } from '../SSOAdapter';

export enum Scope {
  Base = 'openid',
  Profile = 'openid profile',
}

export enum OpenIdGrantType {
  Password = 'password',
  RefreshToken = 'refresh_token',
}

export enum OpenIdRegistrationStatus {
  Complete = 'COMPLETE',
  Incomplete = 'INCOMPLETE',
}

export enum OAuthError {
  AccountNotActivated = 'AccountNotActivated',
  InvalidGrant = 'invalid_grant',
  AuthorizationPending = 'authorization_pending',
  SlowDown = 'slow_down',
  AccessDenied = 'access_denied',
  ExpiredToken = 'expired_token',
}

/** An endpoint that the provider does not offer is the empty text. */
export interface OpenIdConfiguration {
  readonly authorization_endpoint: string;
  readonly device_authorization_endpoint: string;
  readonly end_session_endpoint: string;
  readonly token_endpoint: string;
  readonly userinfo_endpoint: string;
}

export interface OpenIdRequest {
  readonly url: string;
  readonly method: 'GET' | 'POST';
  /** Form-encoded. */
  readonly body?: string;
  readonly additionalHeaders?: Readonly<Record<string, string>>;
}

/** What lets a later run sign in without asking. Times are in milliseconds since the epoch. */
export interface LoginInfo {
  readonly refreshToken: string;
  readonly refreshTokenExpiration?: number;
}

export interface SSOToken {
  readonly token: string;
  readonly tokenExpiration: number;
  readonly loginInfo?: LoginInfo;
  /** The provider has a question for the viewer: the token is good for nothing but the answer. */
  readonly hasNextStep: boolean;
  readonly countryCode: string;
}

export interface OpenIdCustomerData {
  readonly customerId: string;
  readonly registrationCompleted: boolean;
  readonly userDetails: UserDetails;
  readonly accountGroups: readonly string[];
}
