/*
 * Signs devices in and out of the command service. Both ways of signing in share one path that
 * finds the account by its device, and differ only in how they prove the password. The session id
 * travels in a cookie, which readSessionId finds again for later commands.
 */
import { createHash } from 'node:crypto';
import { HttpStatus, RequestHeadersKeys } from '../../../src/backoffice/core/http/httpVocabulary';
import { QdxError } from '../../../src/backoffice/pellagon/protocol/vocabulary';
import { COMMANDS_PATH } from '../../deployment';
import type { Reply } from '../../reply';
import { jsonReply, Refusal } from '../../server/jsonReply';
import type { OperatorRequest } from '../../server/request';
import { findHeader } from '../../server/request';
import { TIME_TO_IDLE_S } from '../Access';
import type { SignInCommandName } from '../call';
import type { PortalCall } from '../signInPortal';
import { findDevice } from '../signInPortal';

const SESSION_COOKIE = 'command-session';

type SignInCall = Omit<PortalCall, 'commandsUrl'> & { readonly nowMs: number };

export const signInCommands: Readonly<Record<SignInCommandName, (call: SignInCall) => Reply>> = {
  login: (call) => signIn(call, (password) => call.request.query.get('psw') === password),

  stblogin: (call) =>
    signIn(call, (seed) => {
      // A missing parameter counts as an empty text, so the digest is still computed and the
      // comparison decides.
      const read = (name: string) => call.request.query.get(name) ?? '';
      const digest = (text: string, bytes: Buffer) => createHash('sha512').update(text).update(bytes).digest();
      // Two rounds of SHA-512: first the date's text followed by the password's bytes, read as
      // hex, then the device's text followed by the first digest. The order within each round
      // matters. The result is compared as lower-case hex.
      const inner = digest(read('dateTime'), Buffer.from(seed, 'hex'));
      return read('authHash') === digest(read('device'), inner).toString('hex');
    }),

  logout({ request, access }) {
    // Without a cookie the id is empty; the goodbye is the same.
    access.endSession(readSessionId(request));
    return jsonReply({ status: QdxError.Success, message: 'Goodbye' });
  },
};

export function readSessionId(request: OperatorRequest): string {
  const cookies = findHeader(request, RequestHeadersKeys.Cookie) ?? '';
  // From "a=1; command-session=abc; b=2" this takes "abc", up to the next semicolon.
  return new RegExp(`\\b${SESSION_COOKIE}=([^;]+)`).exec(cookies)?.[1] ?? '';
}

/** Whoever has a session of this device already keeps it. */
function signIn(call: SignInCall, isRight: (password: string) => boolean): Reply {
  const { request, access, nowMs } = call;
  const deviceId = request.query.get('device') ?? '';
  const account = findDevice(call, deviceId)?.household.account;
  // For an unknown device the username is undefined, which differs even from a missing "uid", as
  // that is null. The refusal then comes before a password is asked for.
  if (account?.username !== request.query.get('uid') || !isRight(access.getPassword(account))) {
    throw new Refusal(HttpStatus.Unauthorized, 'Not a device of this account');
  }
  const session = access.resumeSession(readSessionId(request), nowMs);
  const config = { timeToIdleSeconds: TIME_TO_IDLE_S };
  // Both must match: a cookie from another device or account leads to a new session, not to this
  // answer.
  if (session?.account === account && session.deviceId === deviceId) {
    return jsonReply({ status: QdxError.SessionExists, message: 'There is a session', config });
  }
  const reply = jsonReply({ status: QdxError.Success, message: 'Welcome', config });
  // The path limits the cookie to the address of the commands, so clients don't send it to the
  // portal or the recordings.
  const cookie = `${SESSION_COOKIE}=${access.openSession(account, deviceId, nowMs)}; Path=${COMMANDS_PATH}; HttpOnly`;
  return { ...reply, headers: { ...reply.headers, 'Set-Cookie': cookie } };
}
