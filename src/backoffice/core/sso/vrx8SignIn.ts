import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf } from '../../../core/lenient';
import { mw } from '../../../core/mw';
import type { HttpResponse } from '../../../platform/http';
import { HttpStatus } from '../http/httpVocabulary';
import type { JsonRequest } from '../http/JsonRequest';
import { JsonRequester } from '../http/JsonRequester';
import { createPromptMaxRetries } from '../http/RetryManager';
import { OpenIdSSOTokenMapper } from './openid/openIdMappers';
import type { SSOToken } from './openid/openIdTypes';
import { ErrorCode } from './openid/openIdTypes';
import { ssoRequestTimeout } from './QuorinSSOAdapter';

const VERDICTS: readonly (readonly [HttpStatus, ErrorCode, MWErrorType])[] = [
  [HttpStatus.BadRequest, ErrorCode.ClientIdBlank, MWErrorType.SSOBadRequest],
  [HttpStatus.BadRequest, ErrorCode.DeviceCodeBlank, MWErrorType.SSOBadRequest],
  [HttpStatus.BadRequest, ErrorCode.GenericBadRequestError, MWErrorType.SSOUnauthorized],
  [HttpStatus.BadRequest, ErrorCode.InvalidGrant, MWErrorType.SSORefreshTokenUnauthorized],
  [HttpStatus.UnprocessableEntity, ErrorCode.GenericBadRequestError, MWErrorType.SSONoUserCode],
  [HttpStatus.NotFound, ErrorCode.ResourceNotFound, MWErrorType.SSOUnauthorized],
  [HttpStatus.Unauthorized, ErrorCode.DeviceCodeExpired, MWErrorType.SSOLoginQRCodeExpired],
  [HttpStatus.Unauthorized, ErrorCode.AuthorizationPending, MWErrorType.SSOAuthorizationPending],
];

/** For the steps of a sign-in that the JSON back office serves. They carry no session token. */
export function sendToBackOffice(request: JsonRequest): Promise<unknown> {
  const { BOURL: url, Tenant: tenant } = mw.configuration.environment;
  const retryParams = { maxRetries: createPromptMaxRetries() };
  const requester = new JsonRequester({ url, tenant, timeout: ssoRequestTimeout, retryParams, onInvalidResponse });
  return requester.sendRequest(request);
}

function onInvalidResponse(response: HttpResponse, body: unknown): void {
  for (const [status, code, type] of VERDICTS) {
    if (status === response.status && code === fieldsOf(body).error) throw new MWError(type, code);
  }
}

export class Vrx8SSOTokenMapper {
  /** The back office passes on a token of the provider, but vouches for none of the provider's additions to it. */
  static fromResponse(json: unknown, nowMs: number): SSOToken {
    const { loginInfo, ...ssoToken } = OpenIdSSOTokenMapper.fromResponse(json, nowMs, 'Vrx8SSOTokenMapper');
    const refreshTokenOnly = loginInfo && { refreshToken: loginInfo.refreshToken };
    return { ...ssoToken, loginInfo: refreshTokenOnly, nextStep: undefined, countryCode: '' };
  }
}
