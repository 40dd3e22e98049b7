/*
 * Builds the requests by which one device is signed in with the help of another. All have a secret
 * body, and none is barred from being repeated.
 */
import type { Endpoint } from '../protocol/endpoints';
import { SignInEndpoints } from '../protocol/endpoints';
import type { Vrx8Request } from '../Vrx8Request';
import { requestTo, withSecretBody } from '../Vrx8Request';

export function getDeviceToken(clientId: string, scope: string): Vrx8Request {
  return secretRequestTo(SignInEndpoints.getDeviceToken, { clientId, scope });
}

export function getSSOTokenFromDeviceCode(clientId: string, deviceCode: string, grantType: string): Vrx8Request {
  const request = secretRequestTo(SignInEndpoints.getSSOTokenFromDeviceCode, { clientId, deviceCode, grantType });
  // While the sign-in is still waiting for approval, a refusal is the normal answer and no error.
  return { ...request, isRefusalExpected: true };
}

export function saveAccountSession(accountSession: string, userCode: string): Vrx8Request {
  return secretRequestTo(SignInEndpoints.saveAccountSession, { accountSession, userCode });
}

function secretRequestTo(endpoint: Endpoint, body: object): Vrx8Request {
  return withSecretBody(requestTo(endpoint, {}), body);
}
