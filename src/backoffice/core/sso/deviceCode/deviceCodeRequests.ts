import type { Endpoint } from '../../http/endpoint';
import { endpoint } from '../../http/endpoint';
import type { JsonRequest } from '../../http/JsonRequest';
import { requestTo, withSecretBody } from '../../http/JsonRequest';

export const DEVICE_CODE_SERVICE = 'device-authorization-server';

/** By which one device is signed in from another. They carry no session token. The local operator routes by them. */
export const SignInEndpoints = {
  getDeviceToken: endpoint('POST', DEVICE_CODE_SERVICE, 'oauth/device'),
  getSSOTokenFromDeviceCode: endpoint('POST', DEVICE_CODE_SERVICE, 'oauth/token'),
  saveAccountSession: endpoint('POST', DEVICE_CODE_SERVICE, 'account-session'),
} as const;

export function getDeviceToken(clientId: string, scope: string): JsonRequest {
  return secretRequestTo(SignInEndpoints.getDeviceToken, { clientId, scope });
}

export function getSSOTokenFromDeviceCode(clientId: string, deviceCode: string, grantType: string): JsonRequest {
  const request = secretRequestTo(SignInEndpoints.getSSOTokenFromDeviceCode, { clientId, deviceCode, grantType });
  return { ...request, isRefusalExpected: true };
}

export function saveAccountSession(accountSession: string, userCode: string): JsonRequest {
  return secretRequestTo(SignInEndpoints.saveAccountSession, { accountSession, userCode });
}

function secretRequestTo(endpoint: Endpoint, body: object): JsonRequest {
  return withSecretBody(requestTo(endpoint, {}), body);
}
