import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf, textOf } from '../../../core/lenient';
import { isTizen, isWebOS } from '../../../platform/flags';
import type { HttpResponse } from '../../../platform/http';
import { BadStatusError } from '../../core/http/errorFromStatus';
import { HttpStatus, RequestHeadersKeys } from '../../core/http/httpVocabulary';
import { QuorinInternalError, QuorinLegacyInternalError, UNKNOWN_PROPERTY } from '../protocol/errorCodes';

/** What a refusal means for one operation. Absent: nothing special. */
export type RefusalMeaning = (code: string, message: string) => MWErrorType | undefined;

export type TypesByCode = Readonly<Record<string, MWErrorType | undefined>>;

/** Only with a failed status: the back office answers some of its own mishaps with the same words. */
const ACCESS_ERRORS: TypesByCode = {
  [QuorinInternalError.ESsoError]: MWErrorType.BOInvalidAuthentication,
  [QuorinInternalError.ECommonInvalidAlias]: MWErrorType.BOInvalidCustomerID,
  [QuorinLegacyInternalError.EInvalidAlias]: MWErrorType.BOInvalidCustomerID,
  [QuorinInternalError.EInvalidSTBId]: MWErrorType.DeviceUnregistered,
  [QuorinInternalError.ECustomerInvalidStbId]: MWErrorType.DeviceUnregistered,
};

/** Refusals of a stream, which come with the status of a refused token. */
const PLAYBACK_REFUSALS: readonly string[] = [
  QuorinInternalError.ESystemTooManyConcurrentSessions,
  QuorinInternalError.EAuthorizationTooManyConcurrentPpvSessions,
  QuorinInternalError.EAccessEntitlementIssue,
  QuorinInternalError.EAuthorizationNotEntitledToPayPerViewEvent,
  QuorinInternalError.EGeoLocationAccessFromLocationForbidden,
  QuorinInternalError.EAuthorizationProductNotViewableOnDeviceType,
];

/** Throws what the answer refuses, whatever its status. */
export function checkAnswer(response: HttpResponse, answer: Fields, meaningOf?: RefusalMeaning): void {
  const refusal = fieldsOf(answer.Error);
  const code = textOf(refusal.InternalError);
  const message = textOf(refusal.Message);
  const type = answer.Error ? typeOfRefusal(response.ok, code, message) : undefined;
  if (type) throw new MWError(type, message, code);
  if (!response.ok) {
    const { status } = response;
    if (isTokenRefused(response, code)) throw new MWError(MWErrorType.BOInvalidAuthentication, message, code);
    if (status === HttpStatus.NotFound) throw new MWError(MWErrorType.HttpNotFound, message, code);
    if (status >= HttpStatus.InternalServerError) throw new BadStatusError(status, MWErrorType.BOServerError);
    if (!answer.Error) throw new BadStatusError(status);
  }
  if (answer.Error) throw new MWError(meaningOf?.(code, message) ?? MWErrorType.BOBadResponse, message, code);
}

function typeOfRefusal(isOk: boolean, code: string, message: string): MWErrorType | undefined {
  if (code === QuorinInternalError.ERestServiceError && message.startsWith(UNKNOWN_PROPERTY)) {
    return MWErrorType.BONotSupportedProperty;
  }
  if (code === QuorinInternalError.ELocationGeneral) return MWErrorType.BOLocationGeneralError;
  return isOk ? undefined : ACCESS_ERRORS[code];
}

function isTokenRefused({ status, headers }: HttpResponse, code: string): boolean {
  // These televisions show no such header.
  if (isTizen || isWebOS) return status === HttpStatus.Unauthorized && !PLAYBACK_REFUSALS.includes(code);
  return headers.get(RequestHeadersKeys.WWWAuthenticate)?.split(/\s+/).includes('KelvToken') ?? false;
}
