/*
 * Describes the ways to sign in as a union told apart by `type`, with guards that also accept
 * undefined and then answer false.
 */
import { CredentialsType } from './CredentialsType';
export interface PasswordCredentials {
  readonly type: CredentialsType.Password;
  readonly username: string;
  readonly password: string;
  /** The code shown by the device that the session is handed to. */
  readonly userCode?: string;
}

export type Credentials =
  | PasswordCredentials
  | { readonly type: CredentialsType.QRCode }
  | { readonly type: CredentialsType.Redirect }
  | { readonly type: CredentialsType.AuthenticationCode; readonly authenticationCode: string };

/**
 * `as const` keeps the single enum member as the type. Without it the property would widen to the
 * whole enum and no longer fit the union.
 */
export const qrCodeCredentials = { type: CredentialsType.QRCode } as const;
export const redirectCredentials = { type: CredentialsType.Redirect } as const;

export function isPasswordCredentials(credentials?: Credentials): credentials is PasswordCredentials {
  return credentials?.type === CredentialsType.Password;
}

/**
 * These also pass isPasswordCredentials, so code that treats them differently must ask here first.
 * An empty code counts as none.
 */
export function isUserCodeCredentials(
  credentials?: Credentials,
): credentials is PasswordCredentials & { readonly userCode: string } {
  return isPasswordCredentials(credentials) && Boolean(credentials.userCode);
}

export function isQrCodeCredentials(credentials?: Credentials): boolean {
  return credentials?.type === CredentialsType.QRCode;
}
