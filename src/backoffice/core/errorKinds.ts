import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { BadStatusError } from './http/errorFromStatus';
import { HttpStatus } from './http/httpVocabulary';

const UNREACHABLE = [
  MWErrorType.HttpTimeout,
  MWErrorType.NetworkNoConnection,
  MWErrorType.NetworkRequestFailed,
  MWErrorType.SSOConfigurationNotAccessible,
  MWErrorType.SSOConfigurationNotResponding,
  MWErrorType.SSOTokenEndpointNotAccessible,
  MWErrorType.SSOTokenEndpointNotResponding,
  MWErrorType.SSOUserInfoNotAccessible,
  MWErrorType.SSOUserInfoNotResponding,
];

export const GATEWAY_STATUSES = [HttpStatus.BadGateway, HttpStatus.ServiceUnavailable, HttpStatus.GatewayTimeout];

const SSO_RETRYABLE = [
  MWErrorType.SSOConfigurationNotAccessible,
  MWErrorType.SSOConfigurationNotResponding,
  MWErrorType.SSOConfigurationUnexpectedError,
  MWErrorType.SSOConfigurationInvalid,
  MWErrorType.SSOConfigurationNoTokenEndpoint,
  MWErrorType.SSOConfigurationNoUserInfoEndpoint,
  MWErrorType.SSOTokenEndpointNotAccessible,
  MWErrorType.SSOTokenEndpointNotResponding,
  MWErrorType.SSOTokenEndpointUnexpectedError,
  MWErrorType.SSOTokenInfoInvalid,
  MWErrorType.SSOTokenInfoNoAccessToken,
  MWErrorType.SSOTokenInfoNoRefreshToken,
  MWErrorType.SSOTokenInfoNoTokenType,
  MWErrorType.SSOUserInfoNotAccessible,
  MWErrorType.SSOUserInfoNotResponding,
  MWErrorType.SSOUserInfoUnexpectedError,
  MWErrorType.SSOUserInfoInvalid,
  MWErrorType.SSOUserInfoNoCustomerId,
];

/** No answer came, from the back office or from the sign-in service. */
export function isUnreachableError(error: unknown): error is MWError {
  return isErrorOfType(error, ...UNREACHABLE);
}

/** Nobody waited for the answer to the end, so what was asked for may yet be done. */
export function isTimeout(error: unknown): boolean {
  if (error instanceof BadStatusError) return error.status === HttpStatus.GatewayTimeout;
  return isErrorOfType(error, MWErrorType.HttpTimeout);
}

/** The one service that was asked is away, even if a gateway answers for it. */
export function isServiceAway(error: unknown): boolean {
  return isUnreachableError(error) || (error instanceof BadStatusError && GATEWAY_STATUSES.includes(error.status));
}

/** The sign-in service is at fault, not the viewer, so that asking it again may help. */
export function isSSORetryableErrorType(type: MWErrorType): boolean {
  return SSO_RETRYABLE.includes(type);
}

/** The sign-in service says nothing about the viewer for now. */
export function isSignInDown(error: unknown): boolean {
  const isDown = isErrorOfType(error, MWErrorType.SSOUnavailableError) || isUnreachableError(error);
  return isDown || (error instanceof MWError && isSSORetryableErrorType(error.type));
}
