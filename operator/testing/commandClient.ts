/*
 * Registers a device with Pellagon's portal, logs it in and sends it single commands, so that
 * tests see the bare answers. The portal is asked with the client's own credentials; registering
 * there yields the address, name and password with which a session logs in. Each session has its
 * own cookie, and the recording services take a token that the first session asks for. Everything
 * thus depends on the order registration, login, token.
 */
import { RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { JsonRequest } from '../../src/backoffice/core/http/JsonRequest';
import type { Command } from '../../src/backoffice/pellagon/protocol/commands';
import { command } from '../../src/backoffice/pellagon/protocol/commands';
import { QdxAuthServiceName } from '../../src/backoffice/pellagon/protocol/vocabulary';
import { appendOptionsToUrl } from '../../src/core/url';
import type { DEMO_ACCOUNTS } from '../accounts';
import { TENANT } from '../deployment';
import type { OperatorOptions } from '../startOperator';
import { Visitor } from './Visitor';

interface Options extends OperatorOptions {
  /**
   * Serves as the password too when a device is registered.
   */
  readonly username?: keyof typeof DEMO_ACCOUNTS;
  /** Its device's own id. */
  readonly device?: string;
}

/** A device at Pellagon's services, without any of the client's code but its words. */
export async function signedInByCommand({ username = 'demo', device = 'TV', ...options }: Options = {}) {
  const { operator, environment } = await Visitor.arrive({ backOffice: 'Pellagon', ...options });
  const { SSOURL, SSOClientId, SSOClientPassword } = environment;
  const authorization = `Basic ${btoa(`${SSOClientId}:${SSOClientPassword}`)}`;

  /** What asks for `path` with these parameters. A form is posted. */
  async function askPortal(path: string, query: Record<string, string>, form?: Record<string, string>) {
    // The presence of a form decides the method: an empty one is still posted, and without one the
    // request is a GET with no body.
    const body = form && new FormData();
    for (const [name, value] of Object.entries(form ?? {})) body?.append(name, value);
    const response = await fetch(appendOptionsToUrl(`${SSOURL}/${path}/1`, query), {
      method: body ? 'POST' : 'GET',
      headers: { [RequestHeadersKeys.Authorization]: authorization },
      body,
    });
    // The status stands beside the answer's own fields, so that refusals can be checked as well.
    return { httpStatus: response.status, ...(await response.json()) };
  }

  const register = (deviceID: string) => askPortal('registerCOAM', { deviceID }, { username, password: username });

  /** Answers like a cookie store would have it: with the session of this device alone. */
  async function openSession(deviceID: string) {
    // These are the device's credentials from the registration, not those of the account. Commands
    // go to the `url` that came with them.
    const { url, username: uid, password: psw, deviceID: id } = await register(deviceID);
    let cookie = '';
    async function ask({ queryParams, body }: Command) {
      const method = body === undefined ? 'GET' : 'POST';
      const headers = { [RequestHeadersKeys.Cookie]: cookie };
      const response = await fetch(appendOptionsToUrl(url, queryParams), { method, headers, body });
      // Keeps what stands before the first semicolon: "sid=abc; Path=/" becomes "sid=abc". An
      // answer that sets no cookie leaves the previous one in force.
      cookie = response.headers.get('set-cookie')?.split(';')[0] ?? cookie;
      return response.json();
    }
    // Returned as well, so that a test can log in again with the same registration and the cookie
    // held so far.
    const signIn = () => ask(command('login', { uid, psw, device: id, devosver: '' }));
    await signIn();
    return { ask, signIn, deviceId: `${id}`, credentials: { uid, psw } };
  }

  const session = await openSession(device);

  /** The recording portal, or its search. */
  async function askRecordings({ api, method, query, queryParams = {} }: JsonRequest, json?: object) {
    // Asks for a new token before every request, always through the first device's session, also
    // when a test has opened others.
    const { auth } = await session.ask(command('auth_token', QdxAuthServiceName.NDvrService));
    const response = await fetch(appendOptionsToUrl(`${operator.url}/${api}/${TENANT}/${query}`, queryParams), {
      method,
      headers: {
        [RequestHeadersKeys.XPellagonAuthToken]: auth.token,
        [RequestHeadersKeys.Authorization]: authorization,
      },
      body: JSON.stringify(json),
    });
    return { httpStatus: response.status, ...(await response.json()) };
  }

  // `ask` and `signIn` are those of the first device; `openSession` gives further devices with
  // cookies of their own.
  return { operator, askPortal, askRecordings, register, openSession, ...session };
}
