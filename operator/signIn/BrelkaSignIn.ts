/*
 * Answers sign-ins and PIN changes in XML and remembers who is signed in. A request whose op
 * parameter names a PIN change goes to changePin, which needs the session cookie; any other body
 * is read as a sign-in. Each successful sign-in opens a session and hands out a cookie for one
 * later sign-in without a password. Sessions and kept sign-ins are cleared separately, so a device
 * can come back silently after its session is gone. Refusals also travel with HTTP status 200, and
 * the error code in the XML tells them apart.
 */
import type { Document } from '@xmldom/xmldom';
import { DOMParser, onErrorStopParsing } from '@xmldom/xmldom';
import { ContentTypeValues, HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { BrelkaRequestType, BrelkaStatusCode } from '../../src/backoffice/core/sso/brelka/vocabulary';
import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import type { Reply } from '../reply';
import type { OperatorRequest } from '../server/request';
import { findHeader } from '../server/request';

const SESSION_COOKIE = 'JSESSIONID';

/** By operation: the parameter that has the new PIN, and whose it becomes. */
const PIN_CHANGES = {
  'UserManagement/SetAdminParentalCode': { parameter: 'usr_pin_code', pin: 'pin' },
  'UserManagement/SetAdminPaymentCode': { parameter: 'usr_pay_code', pin: 'purchasePin' },
} as const;

/** The older sign-in service: it answers in XML, keeps the account's PINs, and knows each device by ids of its own. */
export class BrelkaSignIn {
  /** By the id of the session. */
  private readonly sessions = new Map<string, AccountRecord>();
  /** By the cookie that signs in again without a password, once. */
  private readonly keptSignIns = new Map<string, AccountRecord>();
  /**
   * Grows with each successful sign-in and keeps session ids and cookies from repeating: the first
   * gives session-1 and kept-1, each followed by the account's id.
   */
  private count = 0;

  constructor(private readonly accounts: AccountDirectory) {}

  answer(request: OperatorRequest): Reply {
    const operation = request.query.get('op');
    // Comparing the listed names, instead of indexing by op, keeps inherited names such as
    // "constructor" from matching.
    const change = Object.entries(PIN_CHANGES).find(([name]) => name === operation)?.[1];
    if (change) return this.changePin(request, change);
    try {
      // The handler makes the parser throw at an error instead of going on with a partial
      // document; the catch below turns that into an XML answer.
      const document = new DOMParser({ onError: onErrorStopParsing }).parseFromString(request.body, 'text/xml');
      return this.signIn(document);
    } catch {
      return refuse(BrelkaStatusCode.InvalidXMLFormat);
    }
  }

  findAccount(sessionId: string): AccountRecord | undefined {
    return this.sessions.get(sessionId);
  }

  expireSessions(): void {
    this.sessions.clear();
  }

  /** Everybody needs the password again. */
  forgetSignIns(): void {
    this.keptSignIns.clear();
  }

  private signIn(document: Document): Reply {
    // Takes the first element of that name anywhere in the document; a missing one reads as empty
    // text.
    const read = (name: string) => document.getElementsByTagName(name)[0]?.textContent ?? '';
    // The name of the root element alone decides whether the cookie or the user name and password
    // is looked at.
    const isSilent = document.documentElement?.localName === BrelkaRequestType.LoginPersistUserDeviceRequest;
    const account = isSilent
      ? this.keptSignIns.get(read('persist_cookie'))
      : this.accounts.findByCredentials(read('u'), read('p'));
    if (!account) return refuse(BrelkaStatusCode.InvalidCredentials);
    // The cookie that was sent is used up, also when the sign-in was by password. A refused
    // sign-in never gets this far.
    this.keptSignIns.delete(read('persist_cookie'));

    const number = ++this.count;
    const [sessionId, cookie] = [`session-${number}-${account.id}`, `kept-${number}-${account.id}`];
    this.sessions.set(sessionId, account);
    this.keptSignIns.set(cookie, account);
    // A device that sends its app_id and public_id gets the same ones back, which is how it stays
    // the same device. One without them is given new ones, such as app-1 and device-1 at the first
    // sign-in.
    const reply = xmlReply({
      error_code: BrelkaStatusCode.StatusOk,
      account: `<public_id>${account.id}</public_id>`,
      session_id: sessionId,
      persist_cookie: cookie,
      pin_code: account.pin,
      pay_code: account.purchasePin,
      app_id: read('app_id') || `app-${number}`,
      device: `<public_id>${read('public_id') || `device-${number}`}</public_id>`,
    });
    // The session id is in the body and in the cookie; changePin reads it from the cookie.
    return {
      ...reply,
      headers: { ...reply.headers, 'Set-Cookie': `${SESSION_COOKIE}=${sessionId}; Path=/; HttpOnly` },
    };
  }

  private changePin(
    request: OperatorRequest,
    { parameter, pin }: (typeof PIN_CHANGES)[keyof typeof PIN_CHANGES],
  ): Reply {
    const cookies = findHeader(request, RequestHeadersKeys.Cookie) ?? '';
    // From "a=1; JSESSIONID=session-2-x; b=3" this takes "session-2-x". Without such a cookie the
    // id is empty, no session is found, and the answer is that the session has expired.
    const sessionId = new RegExp(`\\b${SESSION_COOKIE}=([^;]+)`).exec(cookies)?.[1] ?? '';
    const account = this.findAccount(sessionId);
    if (!account) return refuse(BrelkaStatusCode.SessionExpired);
    const value = request.query.get(parameter);
    // The account named in the request must be the one of the session, and an empty PIN is
    // refused.
    if (!value || request.query.get('acc_pubid') !== account.id) return refuse(BrelkaStatusCode.BadRequest);
    // Sessions and kept sign-ins point to this same record, so the next silent sign-in already
    // answers with the new PIN.
    account[pin] = value;
    return xmlReply({ error_code: BrelkaStatusCode.StatusOk });
  }
}

function refuse(code: BrelkaStatusCode): Reply {
  return xmlReply({ error_code: code });
}

/** Whatever it says is of our own making, PINs included: nothing needs escaping. */
function xmlReply(elements: Readonly<Record<string, string>>): Reply {
  const body = Object.entries(elements).map(([name, content]) => `<${name}>${content}</${name}>`);
  return {
    status: HttpStatus.Ok,
    headers: { 'Content-Type': ContentTypeValues.TextXml },
    body: `<response>${body.join('')}</response>`,
  };
}
