import type { HttpResponse } from '../../../../platform/http';
import type { RetryParams } from '../../http/RetryManager';
import type { UserDetails } from '../SSOAdapter';
import type { SSOUserActionChoice } from '../ssoEvents';

export enum Scope {
  Base = 'openid',
  Profile = 'openid profile',
}

export enum OpenIdGrantType {
  AuthorizationCode = 'authorization_code',
  DeviceCode = 'urn:ietf:params:oauth:grant-type:device_code',
  Password = 'password',
  RefreshToken = 'refresh_token',
  SerialNumber = 'com:kelvora:sso-login:grant-type:step:serial_number',
}

/** The grants by which the viewer's answer to a question of the provider is sent. */
export enum StepGrantType {
  SingleChoice = 'com:kelvora:sso-login:grant-type:step:select-single-choice',
  MultiChoice = 'com:kelvora:sso-login:grant-type:step:select-multi-choice',
  InputValue = 'com:kelvora:sso-login:grant-type:step:input-value',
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
  InvalidClient = 'invalid_client',
}

/** What the back office's services for device codes and account sessions answer in `error`. */
export enum ErrorCode {
  ClientIdBlank = 'ClientIdBlank',
  DeviceCodeBlank = 'DeviceCodeBlank',
  GenericBadRequestError = 'GenericBadRequestError',
  ResourceNotFound = 'ResourceNotFound',
  InvalidGrant = 'InvalidGrant',
  DeviceCodeExpired = 'DeviceCodeExpired',
  AuthorizationPending = 'AuthorizationPending',
}

/** An endpoint that the provider does not offer is the empty text. */
export interface OpenIdConfiguration {
  readonly authorization_endpoint: string;
  readonly device_authorization_endpoint: string;
  readonly end_session_endpoint: string;
  readonly token_endpoint: string;
  readonly userinfo_endpoint: string;
}

/** What a request sets replaces what its requester does. */
export interface OpenIdRequestOptions {
  /** In milliseconds. */
  readonly timeout?: number;
  readonly retryParams?: Partial<Omit<RetryParams, 'try'>>;
  /** Sees a failed status first and may throw its own error. */
  readonly onInvalidResponse?: (response: HttpResponse, body: unknown) => void;
}

export interface OpenIdRequest extends OpenIdRequestOptions {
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

export interface NextStep {
  readonly grantType: string;
  readonly stepId: string;
  /** A translation key. */
  readonly messageId: string;
  readonly choices: readonly SSOUserActionChoice[];
}

export interface SSOToken {
  readonly token: string;
  readonly tokenExpiration: number;
  readonly loginInfo?: LoginInfo;
  /** The provider has a question for the viewer: the token is good for nothing but the answer. */
  readonly nextStep?: NextStep;
  /** The provider's whole answer, in the form in which the back office hands it to another device. */
  readonly accountSession: string;
  readonly countryCode: string;
}

export interface OpenIdCustomerData {
  readonly customerId: string;
  readonly registrationCompleted: boolean;
  readonly userDetails: UserDetails;
  readonly accountGroups: readonly string[];
}
