/*
 * Sends the sign-in request and the PIN changes of an XML sign-in service over HTTP. A sign-in
 * takes its body from generateLoginRequestXml, has the reply read by readAnswer and checked by
 * requireSuccess, so its caller gets a complete answer or an exception. A PIN change shares
 * readAnswer but hands back the bare status code, which its caller must judge. The session id and
 * customer id for a PIN change have to be passed in, since the class holds nothing but the
 * address.
 */
import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import { httpFetch } from '../../http/httpFetch';
import { createLogId } from '../../http/httpLog';
import { ContentTypeValues, HttpMethods, RequestHeadersKeys } from '../../http/httpVocabulary';
import { ssoRequestTimeout } from '../QuorinSSOAdapter';
import type { BrelkaAnswer } from './answers';
import { errorFromStatusCode, invalidResponse, readAnswer } from './answers';
import type { DeviceAccount } from './loginInfo';
import type { LoginProof } from './loginRequest';
import { generateLoginRequestXml } from './loginRequest';
import { BrelkaStatusCode } from './vocabulary';

const TAG = 'BrelkaSSOAdapter';

/**
 * The keys are also the names of the PIN fields in BrelkaAnswer. LoginAnswer relies on that when
 * it requires both by way of PinKind, so a key can't be renamed here alone.
 */
const PIN_OPERATIONS = {
  masterPin: { name: 'UserManagement/SetAdminParentalCode', parameter: 'usr_pin_code' },
  purchasePin: { name: 'UserManagement/SetAdminPaymentCode', parameter: 'usr_pay_code' },
};

export type PinKind = keyof typeof PIN_OPERATIONS;

export type LoginAnswer = BrelkaAnswer & Required<Pick<BrelkaAnswer, 'sessionId' | 'customerId' | PinKind>>;

export interface PinChange {
  readonly kind: PinKind;
  readonly pin: string;
  readonly customerId: string;
}

/** The requests of the operator's XML sign-in service. It remembers nothing, and every request is secret. */
export class BrelkaServer {
  constructor(private readonly url: string | undefined) {}

  async login(username: string, proof: LoginProof, account: DeviceAccount | undefined): Promise<LoginAnswer> {
    const logId = createLogId();
    // The proof's type goes out twice, as `op` in the address and as the root element of the body.
    // Taking both from the same value keeps them in agreement.
    const response = await httpFetch(
      `${this.addressOf(proof.type)}&namespace_id=2&vas_id=1000`,
      {
        method: HttpMethods.POST,
        headers: { [RequestHeadersKeys.ContentType]: ContentTypeValues.TextXml },
        body: generateLoginRequestXml(username, proof, account),
        credentials: 'include',
      },
      { logId, secret: true, timeout: ssoRequestTimeout },
    );
    Log.debug(TAG, `${logId} login request finished with status code: ${response.status}`);
    // Two layers can fail: readAnswer throws for a bad HTTP status or an unreadable body,
    // requireSuccess for a refusal that arrives inside a reply with status 200.
    return requireSuccess(await readAnswer(response, 'Failed to retrieve SSO token'));
  }

  /** Answers the status code. */
  async setPin({ kind, pin, customerId }: PinChange, sessionId: string): Promise<string | undefined> {
    const { name, parameter } = PIN_OPERATIONS[kind];
    const logId = createLogId();
    // Both values are encoded so that they can't break up the query: a pin of `1&2` is sent as
    // `1%262`, not as the start of another parameter.
    const response = await httpFetch(
      `${this.addressOf(name)}&acc_pubid=${encodeURIComponent(customerId)}&${parameter}=${encodeURIComponent(pin)}`,
      {
        method: HttpMethods.POST,
        // A browser drops this header, and sends the cookie that the server set at the sign-in.
        headers: { [RequestHeadersKeys.Cookie]: `JSESSIONID=${sessionId}` },
        credentials: 'include',
      },
      { logId, secret: true },
    );
    // A PIN that the service refuses does not throw: its code is returned like that of a success.
    // The result is undefined when the reply has no status code.
    return (await readAnswer(response, `${logId} Invalid response from SSO`)).statusCode;
  }

  /**
   * Opens the query string with `?op=`, so callers append their own parameters with `&`, and the
   * configured address must not bring a query of its own.
   */
  private addressOf(operation: string): string {
    // The password would go to whoever serves the page.
    if (!this.url) throw new MWError(MWErrorType.ImproperConfiguration, 'SSOURL is not set');
    return `${this.url}?op=${operation}`;
  }
}

/**
 * The status code is checked before the fields, so a refusal is reported as what it is and not as
 * a missing session id. A reply without any status code fails at this first check too.
 */
function requireSuccess(answer: BrelkaAnswer): LoginAnswer {
  const { statusCode, sessionId, masterPin, purchasePin, customerId } = answer;
  if (statusCode !== BrelkaStatusCode.StatusOk) {
    Log.error(TAG, 'login: response code matched as error', statusCode);
    throw errorFromStatusCode(statusCode);
  }
  if (!sessionId) throw invalidResponse("Response doesn't contain session id");
  if (!masterPin) throw invalidResponse("Response doesn't contain customer PIN");
  if (!purchasePin) throw invalidResponse("Response doesn't contain pay PIN");
  if (!customerId) throw invalidResponse("Response doesn't contain customer id");
  // The four names are repeated because the checks above narrowed these variables, not `answer`.
  // The spread alone would leave them optional for the type checker.
  return { ...answer, sessionId, masterPin, purchasePin, customerId };
}
