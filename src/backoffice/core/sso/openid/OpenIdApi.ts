import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { mw } from '../../../../core/mw';
import { removeTrailingSlash } from '../../../../core/url';
import { objectToRequestParams } from '../../http/forms';
import { getBasicAuthorizationHeader, getBearerAuthorizationHeader } from '../authorizationHeaders';
import type { PasswordCredentials } from '../credentials';
import { CustomSSOActionType } from '../ssoEvents';
import type { OpenIdConfiguration, OpenIdRequest } from './openIdTypes';
import { OpenIdGrantType, Scope } from './openIdTypes';

type Fields = Readonly<Record<string, string>>;

/** Builds the requests to the OpenID provider, and sends none. */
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

  static getSSOTokenFromSerialNumber(
    configuration: OpenIdConfiguration,
    scope: string,
    serialNumber: string,
  ): OpenIdRequest {
    return grant(configuration, { serial_number: serialNumber, grant_type: OpenIdGrantType.SerialNumber, scope });
  }

  static getDeviceToken({ device_authorization_endpoint: url }: OpenIdConfiguration): OpenIdRequest {
    // An empty address is the page's own, which would be sent the client's password.
    if (!url) throw new MWError(MWErrorType.SSOConfigurationInvalid, 'The provider issues no device codes');
    return post(url, getBasicAuthorizationHeader(), objectToRequestParams({ scope: Scope.Base }));
  }

  static getSSOTokenFromDeviceCode(configuration: OpenIdConfiguration, scope: string, deviceCode: string) {
    const client_id = mw.configuration.environment.SSOClientId ?? '';
    const fields = { client_id, device_code: deviceCode, grant_type: OpenIdGrantType.DeviceCode, scope };
    return post(configuration.token_endpoint, {}, objectToRequestParams(fields));
  }

  static refreshAccessToken(configuration: OpenIdConfiguration, refreshToken: string, scope: string): OpenIdRequest {
    return grant(configuration, { scope, refresh_token: refreshToken, grant_type: OpenIdGrantType.RefreshToken });
  }

  static refreshAccessTokenForSerialNumber(
    configuration: OpenIdConfiguration,
    refreshToken: string,
    scope: string,
    serialNumber: string,
  ): OpenIdRequest {
    const grant_type = OpenIdGrantType.RefreshToken;
    return grant(configuration, { scope, refresh_token: refreshToken, serial_number: serialNumber, grant_type });
  }

  static handleUserAction(
    configuration: OpenIdConfiguration,
    token: string,
    grantType: string,
    stepId: string,
    selectedChoices: readonly string[],
    kind: CustomSSOActionType | undefined,
  ): OpenIdRequest {
    const step = objectToRequestParams({ grant_type: grantType, step_id: stepId });
    const body = `${step}&${mapSelectedChoicesToString(selectedChoices, kind)}`;
    return post(configuration.token_endpoint, getBearerAuthorizationHeader(token), body);
  }

  static getCustomerData(configuration: OpenIdConfiguration, token: string): OpenIdRequest {
    return post(configuration.userinfo_endpoint, getBearerAuthorizationHeader(token));
  }

  static logout(configuration: OpenIdConfiguration, token: string, refreshToken: string): OpenIdRequest {
    const body = objectToRequestParams({ refresh_token: refreshToken });
    return post(configuration.end_session_endpoint, getBearerAuthorizationHeader(token), body);
  }
}

function mapSelectedChoicesToString(choices: readonly string[], kind: CustomSSOActionType | undefined): string {
  const [first = ''] = choices;
  switch (kind) {
    case CustomSSOActionType.SingleChoice:
      return objectToRequestParams({ selected_choice: first });
    case CustomSSOActionType.InputValue:
      return objectToRequestParams({ value: first });
    case CustomSSOActionType.MultiChoice:
      return choices.map((choice) => objectToRequestParams({ selected_choices: choice })).join('&');
    default:
      return '';
  }
}

function grant(configuration: OpenIdConfiguration, fields: Fields): OpenIdRequest {
  return post(configuration.token_endpoint, getBasicAuthorizationHeader(), objectToRequestParams(fields));
}

function post(url: string, additionalHeaders: Fields, body?: string): OpenIdRequest {
  return { method: 'POST', url, additionalHeaders, body };
}
