import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { mw } from '../../../../core/mw';
import { removeTrailingSlash } from '../../../../core/url';
import { objectToRequestParams } from '../../http/forms';
import { getBasicAuthorizationHeader, getBearerAuthorizationHeader } from '../authorizationHeaders';
import type { PasswordCredentials } from '../credentials';
import type { OpenIdConfiguration, OpenIdRequest } from './openIdTypes';
import { OpenIdGrantType } from './openIdTypes';

type Fields = Readonly<Record<string, string>>;

/** Builds the requests that every way of signing in sends to the OpenID provider, and sends none. */
export class OpenIdApi {
  static getConfiguration(): OpenIdRequest {
    const { SSOURL } = mw.configuration.environment;
    if (!SSOURL) throw new MWError(MWErrorType.ImproperConfiguration, 'SSOURL not set');
    return { method: 'GET', url: `${removeTrailingSlash(SSOURL)}/.well-known/openid-configuration` };
  }

  static getSSOTokenFromCredentials(
    configuration: OpenIdConfiguration,
    scope: string,
    { username, password }: PasswordCredentials,
  ): OpenIdRequest {
    return grant(configuration, { username, password, grant_type: OpenIdGrantType.Password, scope });
  }

  static refreshAccessToken(configuration: OpenIdConfiguration, refreshToken: string, scope: string): OpenIdRequest {
    return grant(configuration, { scope, refresh_token: refreshToken, grant_type: OpenIdGrantType.RefreshToken });
  }

  static getCustomerData(configuration: OpenIdConfiguration, token: string): OpenIdRequest {
    return post(configuration.userinfo_endpoint, getBearerAuthorizationHeader(token));
  }

  static logout(configuration: OpenIdConfiguration, token: string, refreshToken: string): OpenIdRequest {
    const body = objectToRequestParams({ refresh_token: refreshToken });
    return post(configuration.end_session_endpoint, getBearerAuthorizationHeader(token), body);
  }
}

export function grant(configuration: OpenIdConfiguration, fields: Fields): OpenIdRequest {
  return post(configuration.token_endpoint, getBasicAuthorizationHeader(), objectToRequestParams(fields));
}

export function post(url: string, additionalHeaders: Fields, body?: string): OpenIdRequest {
  return { method: 'POST', url, additionalHeaders, body };
}
