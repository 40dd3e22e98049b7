/*
 * Turns an HTTP reply of the sign-in service into a BrelkaAnswer or an MWError. The HTTP status is
 * judged first, and only the body of a 200 is parsed. The status code inside the XML is passed on
 * unjudged: the caller compares it and can turn it into an error with errorFromStatusCode.
 */
import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import type { HttpResponse } from '../../../../platform/http';
import { parseXmlString } from '../../../../platform/xmlDocuments';
import { isUnavailableErrorCode } from '../../http/httpFetch';
import { HttpStatus } from '../../http/httpVocabulary';
import { BrelkaStatusCode } from './vocabulary';

const TAG = 'BrelkaSSOAdapter';

/** An element that is empty counts as missing. Never log it: it holds the session, the cookie and both PINs. */
export interface BrelkaAnswer {
  readonly statusCode?: string;
  readonly customerId?: string;
  readonly sessionId?: string;
  readonly persistCookie?: string;
  readonly masterPin?: string;
  readonly purchasePin?: string;
  readonly appId?: string;
  readonly deviceId?: string;
}

/**
 * Several codes may share one error type: 0501 and 0601 both end as SSONoDeviceSlotsRemaining. A
 * code without an entry, such as 0016, becomes SSOUnknownError in errorFromStatusCode.
 */
const ERROR_TYPES = new Map<string, MWErrorType>([
  [BrelkaStatusCode.UserNotExist, MWErrorType.LoginError],
  [BrelkaStatusCode.InvalidCredentials, MWErrorType.LoginError],
  [BrelkaStatusCode.BadRequest, MWErrorType.SSOServerError],
  [BrelkaStatusCode.InvalidXMLFormat, MWErrorType.SSOServerError],
  [BrelkaStatusCode.ServerBusy, MWErrorType.SSOUnavailableError],
  [BrelkaStatusCode.NoDeviceSlots, MWErrorType.SSONoDeviceSlotsRemaining],
  [BrelkaStatusCode.NoDeviceSwaps, MWErrorType.SSONoDeviceSlotsRemaining],
]);

export function errorFromStatusCode(statusCode = ''): MWError {
  return new MWError(ERROR_TYPES.get(statusCode) ?? MWErrorType.SSOUnknownError, statusCode);
}

export function invalidResponse(message: string): MWError {
  return new MWError(MWErrorType.SSOInvalidResponse, message);
}

/** `refusal` words the error for an HTTP status that is neither a success nor an outage. */
export async function readAnswer(response: HttpResponse, refusal: string): Promise<BrelkaAnswer> {
  const { status } = response;
  // Has to come before the check for 200, which would otherwise report an outage as an invalid
  // response.
  if (isUnavailableErrorCode(status)) {
    throw new MWError(MWErrorType.SSOUnavailableError, `SSO connection problem: ${status}`);
  }
  if (status !== HttpStatus.Ok) throw invalidResponse(`${refusal}: ${status}`);
  try {
    // The await stands inside the try, so a body that breaks off while being read is handled like
    // one that can't be parsed.
    return extractDataFromResponse(await response.text());
  } catch (error) {
    Log.error(TAG, 'Failed to parse SSO response', error);
    // The cause is only logged. Callers see an unavailable service, also when the ParsingError for
    // an HTML page was thrown.
    throw new MWError(MWErrorType.SSOUnavailableError, `Failed to parse SSO response: ${status}`);
  }
}

function extractDataFromResponse(xml: string): BrelkaAnswer {
  const document = parseXmlString(xml);
  // A gateway's page may be well-formed, and is no verdict on the viewer.
  if (/^html$/i.test(document.documentElement.tagName)) throw new MWError(MWErrorType.ParsingError, 'A page');
  // Takes the first element of that name at any depth. `parentName` is needed for `public_id`,
  // which is read once below `account` and once below `device`. If the parent is absent the result
  // is undefined, with no second search in the whole document.
  const text = (name: string, parentName?: string) => {
    const parent = parentName ? document.getElementsByTagName(parentName)[0] : document;
    return parent?.getElementsByTagName(name)[0]?.textContent || undefined;
  };
  const statusCode = text('error_code');
  // Without a status code the other fields are not read at all. The empty answer makes setPin
  // return undefined and makes a login fail in requireSuccess.
  if (!statusCode) {
    Log.error(TAG, 'missing <error_code> tag in response from SSO server');
    return {};
  }
  return {
    statusCode,
    customerId: text('public_id', 'account'),
    sessionId: text('session_id'),
    persistCookie: text('persist_cookie'),
    masterPin: text('pin_code'),
    purchasePin: text('pay_code'),
    appId: text('app_id'),
    deviceId: text('public_id', 'device'),
  };
}
