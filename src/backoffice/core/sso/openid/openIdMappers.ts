import { encodeBase64 } from '../../../../core/base64';
import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import { SECOND_MS } from '../../../../core/time';
import type { WireRecord } from '../../../../core/wire';
import { isRecord, readRecord } from '../../../../core/wire';
import type { NextStep, OpenIdConfiguration, OpenIdCustomerData, SSOToken } from './openIdTypes';
import { OpenIdRegistrationStatus } from './openIdTypes';

export class OpenIdConfigurationMapper {
  static fromResponse(json: unknown): OpenIdConfiguration {
    const refusal = refusalBy('OpenIdConfigurationMapper', 'fromResponse');
    const wire = readRecord(json, 'discovery');
    const endpoint = (name: keyof OpenIdConfiguration) => wire.optionalText(name) ?? '';
    if (!endpoint('token_endpoint')) {
      throw refusal(MWErrorType.SSOConfigurationNoTokenEndpoint, 'token endpoint is missing');
    }
    if (!endpoint('userinfo_endpoint')) {
      throw refusal(MWErrorType.SSOConfigurationNoUserInfoEndpoint, 'userinfo endpoint is missing');
    }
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
  static fromResponse(json: unknown, nowMs: number, logTag = 'OpenIdSSOTokenMapper'): SSOToken {
    const refusal = refusalBy(logTag, 'validateResponse');
    if (!isRecord(json)) throw refusal(MWErrorType.SSOTokenInfoInvalid, 'no SSOTokenInfoResponse');
    const wire = readRecord(json, 'token');
    const expirationOf = (name: string) => {
      const seconds = wire.optionalNumber(name);
      return seconds ? nowMs + seconds * SECOND_MS : undefined;
    };
    const tokenExpiration = expirationOf('expires_in');
    if (tokenExpiration === undefined) {
      throw refusal(MWErrorType.SSOTokenInfoInvalid, 'lack of expiration value in ssoTokenInfo');
    }
    const token = wire.optionalText('access_token');
    if (!token) throw refusal(MWErrorType.SSOTokenInfoNoAccessToken, 'lack of access token in ssoTokenInfo');
    if (!wire.optionalText('token_type')) {
      throw refusal(MWErrorType.SSOTokenInfoNoTokenType, 'lack of token type in ssoTokenInfo');
    }
    const refreshToken = wire.optionalText('refresh_token');
    const step = wire.optionalRecord('next_step');
    return {
      token,
      tokenExpiration,
      loginInfo: refreshToken
        ? { refreshToken, refreshTokenExpiration: expirationOf('refresh_expires_in') }
        : undefined,
      accountSession: getAccountSession(json),
      nextStep: step && nextStepFrom(step),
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

/** Makes the error for an answer that lacks something, and logs what. */
export function refusalBy(logTag: string, check: string): (type: MWErrorType, problem: string) => MWError {
  return (type, problem) => {
    Log.error(logTag, `${check}: ${problem}`);
    return new MWError(type, problem);
  };
}

function nextStepFrom(wire: WireRecord): NextStep {
  return {
    grantType: wire.text('grant_type'),
    stepId: wire.id('step_id'),
    messageId: wire.optionalText('message_id') ?? '',
    choices: wire.each('choices', (json) => {
      const choice = readRecord(json, 'token.next_step.choice');
      return { ...choice.fields, alias: choice.id('alias') };
    }),
  };
}

function getAccountSession(tokenAnswer: object): string {
  return encodeBase64(JSON.stringify(tokenAnswer));
}
