import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { SECOND_MS } from '../../../../core/time';
import { isRecord, readRecord } from '../../../../core/wire';
import type { LoginInfo, OpenIdConfiguration, OpenIdCustomerData, SSOToken } from './openIdTypes';
import { OpenIdRegistrationStatus } from './openIdTypes';

export class OpenIdConfigurationMapper {
  static fromResponse(json: unknown): OpenIdConfiguration {
    const wire = readRecord(json, 'discovery');
    const endpoint = (name: keyof OpenIdConfiguration) => wire.optionalText(name) ?? '';
    if (!endpoint('token_endpoint')) throw new MWError(MWErrorType.SSOConfigurationNoTokenEndpoint);
    if (!endpoint('userinfo_endpoint')) throw new MWError(MWErrorType.SSOConfigurationNoUserInfoEndpoint);
    return {
      authorization_endpoint: endpoint('authorization_endpoint'),
      device_authorization_endpoint: endpoint('device_authorization_endpoint'),
      end_session_endpoint: endpoint('end_session_endpoint'),
      token_endpoint: endpoint('token_endpoint'),
      userinfo_endpoint: endpoint('userinfo_endpoint'),
    };
  }
}

export class OpenIdSSOTokenMapper {
  static fromResponse(json: unknown, nowMs: number): SSOToken {
    if (!isRecord(json)) throw new MWError(MWErrorType.SSOTokenInfoInvalid, 'no SSOTokenInfoResponse');
    const wire = readRecord(json, 'token');
    const expirationOf = (name: string) => {
      const seconds = wire.optionalNumber(name);
      return seconds ? nowMs + seconds * SECOND_MS : undefined;
    };
    const tokenExpiration = expirationOf('expires_in');
    if (tokenExpiration === undefined) {
      throw new MWError(MWErrorType.SSOTokenInfoInvalid, 'lack of expiration value in ssoTokenInfo');
    }
    const token = wire.optionalText('access_token');
    if (!token) throw new MWError(MWErrorType.SSOTokenInfoNoAccessToken);
    if (!wire.optionalText('token_type')) throw new MWError(MWErrorType.SSOTokenInfoNoTokenType);
    const refreshToken = wire.optionalText('refresh_token');
    return {
      token,
      tokenExpiration,
      loginInfo: refreshToken
        ? { refreshToken, refreshTokenExpiration: expirationOf('refresh_expires_in') }
        : undefined,
      hasNextStep: wire.has('next_step'),
      countryCode: wire.optionalText('country_code') ?? '',
    };
  }
}

export class OpenIdUserInfoMapper {
  static fromResponse(json: unknown, customerIdClaim: string): OpenIdCustomerData {
    const wire = readRecord(json, 'userinfo');
    if (wire.fields.sub_is_subscriber_id === false) throw new MWError(MWErrorType.SSOCustomerNotSubscribed);
    const customerId = wire.optionalId(customerIdClaim);
    if (!customerId) throw new MWError(MWErrorType.SSOUserInfoNoCustomerId, "Response doesn't contain customer id");
    return {
      customerId,
      registrationCompleted: wire.fields.registrationStatus !== OpenIdRegistrationStatus.Incomplete,
      userDetails: { name: wire.optionalText('username'), email: wire.optionalText('email') },
      accountGroups: wire.texts('accountGroups'),
    };
  }
}

export function loginInfoFromJson(json: unknown): LoginInfo {
  const wire = readRecord(json, 'loginInfo');
  return {
    refreshToken: wire.text('refreshToken'),
    refreshTokenExpiration: wire.optionalNumber('refreshTokenExpiration'),
  };
}
