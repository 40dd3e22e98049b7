import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { mw } from '../../../../core/mw';
import { removeTrailingSlash } from '../../../../core/url';
import { RequestHeadersKeys } from '../../wire/http';
import type { PasswordCredentials } from '../credentials';
import type { OpenIdConfiguration, OpenIdRequest, Scope } from './openIdTypes';
import { OpenIdGrantType } from './openIdTypes';

type Fields = Readonly<Record<string, string>>;

export class OpenIdApi {
  static getConfiguration(): OpenIdRequest {
    const { SSOURL } = mw.configuration.environment;
    if (!SSOURL) throw new MWError(MWErrorType.ImproperConfiguration, 'SSOURL not set');
    return { method: 'GET', url: `${removeTrailingSlash(SSOURL)}/.well-known/openid-configuration` };
  }

  static getSSOTokenFromCredentials(
    configuration: OpenIdConfiguration,
    scope: Scope,
    { username, password }: PasswordCredentials,
  ): OpenIdRequest {
    const fields = { username, password, grant_type: OpenIdGrantType.Password, scope };
    return post(configuration.token_endpoint, getBasicAuthorizationHeader(), fields);
  }

  static refreshAccessToken(configuration: OpenIdConfiguration, refreshToken: string, scope: Scope): OpenIdRequest {
    const fields = { scope, refresh_token: refreshToken, grant_type: OpenIdGrantType.RefreshToken };
    return post(configuration.token_endpoint, getBasicAuthorizationHeader(), fields);
  }

  static getCustomerData(configuration: OpenIdConfiguration, token: string): OpenIdRequest {
    return post(configuration.userinfo_endpoint, getBearerAuthorizationHeader(token));
  }

  static logout(configuration: OpenIdConfiguration, token: string, refreshToken: string): OpenIdRequest {
    const fields = { refresh_token: refreshToken };
    return post(configuration.end_session_endpoint, getBearerAuthorizationHeader(token), fields);
  }
}

function post(url: string, additionalHeaders: Fields, fields?: Fields): OpenIdRequest {
  return { method: 'POST', url, additionalHeaders, body: fields && objectToRequestParams(fields) };
}

function objectToRequestParams(fields: Fields): string {
  return Object.entries(fields)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&');
}

function getBearerAuthorizationHeader(token: string): Fields {
  return { [RequestHeadersKeys.Authorization]: `Bearer ${token}` };
}

function getBasicAuthorizationHeader(): Fields {
  const { SSOClientId = '', SSOClientPassword = '' } = mw.configuration.environment;
  if (!SSOClientId && !SSOClientPassword) return {};
  // The providers expect the legacy escape, which leaves "@", "+" and "/" as they are.
  return { [RequestHeadersKeys.Authorization]: `Basic ${btoa(`${escape(SSOClientId)}:${escape(SSOClientPassword)}`)}` };
}
