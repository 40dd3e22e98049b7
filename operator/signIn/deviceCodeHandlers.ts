/*
 * Offers device sign-in to the back office under its own error codes. Requests for a code and
 * polls for tokens go through the sign-in service to the provider with the client's password
 * added, so both doors share one set of codes. The third handler approves a code on behalf of an
 * account that is already signed in. Failures are thrown as refusals, and the order of the checks
 * decides which one the caller sees.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type { SignInEndpoints } from '../../src/backoffice/core/sso/deviceCode/deviceCodeRequests';
import { ErrorCode, OAuthError, OpenIdGrantType } from '../../src/backoffice/core/sso/openid/openIdTypes';
import { textOf } from '../../src/core/lenient';
import { CLIENT_ID } from '../deployment';
import type { Handlers } from '../server/endpointRouting';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import { SIGN_IN_ROUTES } from './createProvider';
import { approveCode, findWaitingCode } from './deviceApproval';
import type { SignInService } from './SignInService';

/**
 * Keyed by the provider's `error` field. Errors not listed here become a plain 400 in
 * `getSSOTokenFromDeviceCode`.
 */
const REFUSAL_OF_POLL = new Map<unknown, readonly [HttpStatus, ErrorCode]>([
  [OAuthError.AuthorizationPending, [HttpStatus.Unauthorized, ErrorCode.AuthorizationPending]],
  [OAuthError.ExpiredToken, [HttpStatus.Unauthorized, ErrorCode.DeviceCodeExpired]],
  [OAuthError.InvalidGrant, [HttpStatus.NotFound, ErrorCode.ResourceNotFound]],
]);

/** The back office's way to the provider's device codes: the same codes and tokens, with errors of its own. */
export const deviceCodeHandlers: Handlers<typeof SignInEndpoints, { signIn: SignInService; body: JsonRecord }> = {
  async getDeviceToken({ signIn, body }) {
    requireClient(body);
    const { status, json } = await signIn.askAsClient(SIGN_IN_ROUTES.device_authorization, {
      scope: textOf(body.scope),
    });
    if (status !== HttpStatus.Ok) throw refusal(HttpStatus.BadRequest, ErrorCode.GenericBadRequestError);
    return json;
  },

  async getSSOTokenFromDeviceCode({ signIn, body }) {
    requireClient(body);
    // A missing code is reported before a wrong grant type, so a body that lacks both gets
    // DeviceCodeBlank.
    if (!body.deviceCode) throw refusal(HttpStatus.BadRequest, ErrorCode.DeviceCodeBlank);
    if (body.grantType !== OpenIdGrantType.DeviceCode) throw refusal(HttpStatus.BadRequest, ErrorCode.InvalidGrant);
    const form = { grant_type: body.grantType, device_code: textOf(body.deviceCode) };
    const { status, json } = await signIn.askAsClient(SIGN_IN_ROUTES.token, form);
    if (status === HttpStatus.Ok) return json;
    throw refusal(...(REFUSAL_OF_POLL.get(json.error) ?? [HttpStatus.BadRequest, ErrorCode.GenericBadRequestError]));
  },

  async saveAccountSession({ signIn, body }) {
    if (!body.userCode) throw refusal(HttpStatus.UnprocessableEntity, ErrorCode.GenericBadRequestError);
    // The session takes the place of a password: whoever holds a valid access token approves the
    // code for that token's account.
    const account = await signIn.findAccount(accessTokenOf(textOf(body.accountSession)));
    if (!account) throw refusal(HttpStatus.BadRequest, ErrorCode.GenericBadRequestError);
    const code = await findWaitingCode(signIn.provider, textOf(body.userCode));
    // Also covers a code that was already approved or denied. An expired one that nobody decided
    // gets the 401 below instead.
    if (!code) throw refusal(HttpStatus.NotFound, ErrorCode.ResourceNotFound);
    if (code.isExpired) throw refusal(HttpStatus.Unauthorized, ErrorCode.DeviceCodeExpired);
    await approveCode(signIn.provider, code, account);
  },
};

/**
 * A missing id gives 400, while one that is not this client's gives 404.
 */
function requireClient({ clientId }: JsonRecord): void {
  if (!clientId) throw refusal(HttpStatus.BadRequest, ErrorCode.ClientIdBlank);
  if (clientId !== CLIENT_ID) throw refusal(HttpStatus.NotFound, ErrorCode.ResourceNotFound);
}

/**
 * Expects base64 of a JSON object with an `access_token` field. Text that does not parse, or a
 * parsed null, throws and ends as an empty string.
 */
function accessTokenOf(accountSession: string): string {
  try {
    return textOf(JSON.parse(Buffer.from(accountSession, 'base64').toString()).access_token);
  } catch {
    return '';
  }
}

function refusal(status: HttpStatus, code: ErrorCode): Refusal {
  return new Refusal(status, code, code);
}
