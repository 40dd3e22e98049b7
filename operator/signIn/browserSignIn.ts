/*
 * Serves a browser that signs in by the code flow or signs out. Both paths first check the client
 * id and the return address, and only then act and redirect. For a sign-in, a GET shows the form,
 * and its POST comes back with the same query, so the checks run again before the credentials are
 * read. A successful sign-in saves a code bound to the client's proof key and return address,
 * which the client later exchanges at the token route.
 */
import type Provider from 'oidc-provider';
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { OpenIdGrantType } from '../../src/backoffice/core/sso/openid/openIdTypes';
import type { AccountDirectory } from '../AccountDirectory';
import { CLIENT_ID } from '../deployment';
import type { Reply } from '../reply';
import { isLoopback } from '../server/foreignPages';
import { Refusal } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { requireText } from '../server/request';
import { beginSignIn } from './grants';
import { CREDENTIALS_FIELDS, signInPage } from './page';

/**
 * Makes the browser fetch the target with GET, even after the form's POST.
 */
const SEE_OTHER = 303;

/** It posts to its own address, whose query still holds the client's request. */
const FORM = `<form method="post">
  ${CREDENTIALS_FIELDS}
  <button name="decision" value="deny">Cancel</button>
</form>`;

/** The page of the code flow. The provider checks the proof key and the return address when the code is exchanged. */
export async function answerAuthorization(
  provider: Provider,
  accounts: AccountDirectory,
  { method, query, body }: OperatorRequest,
): Promise<Reply> {
  // Checked before all else, because the later redirects use it. Faults in the query are refused
  // directly and are not reported to that address.
  const redirectUri = requireReturnAddress(query, 'redirect_uri');
  const state = requireText(query.get('state'), 'state');
  const codeChallenge = requireText(query.get('code_challenge'), 'code_challenge');
  if (query.get('response_type') !== 'code' || query.get('code_challenge_method') !== 'S256') {
    throw new Refusal(HttpStatus.BadRequest, 'Only the code flow with an S256 proof key is offered', 'invalid_request');
  }
  if (method !== 'POST') return signInPage('Sign in', HttpStatus.Ok, 'Enter your user name and password.', FORM);

  const fields = new URLSearchParams(body);
  if (fields.get('decision') === 'deny') return redirect(redirectUri, { error: 'access_denied', state });
  const account = accounts.findByCredentials(fields.get('username'), fields.get('password'));
  // An account that is not activated gets the same answer as a wrong password.
  if (!account?.isActivated)
    return signInPage('Sign in', HttpStatus.Unauthorized, 'Wrong user name or password.', FORM);

  const facts = await beginSignIn(provider, account, OpenIdGrantType.AuthorizationCode);
  // The address and the challenge are stored with the code, since the exchange compares them with
  // what the client then presents.
  const code = new provider.AuthorizationCode({ ...facts, redirectUri, codeChallenge, codeChallengeMethod: 'S256' });
  return redirect(redirectUri, { code: await code.save(), state });
}

/** Ends the sign-in that the hint names, and sends the browser back. */
export async function answerBrowserSignOut(
  { query }: OperatorRequest,
  endSessionOf: (idToken: string) => Promise<void>,
): Promise<Reply> {
  // Comes before the sign-out, so a refused address leaves the sign-in as it was.
  const returnAddress = requireReturnAddress(query, 'post_logout_redirect_uri');
  await endSessionOf(query.get('id_token_hint') ?? '');
  return redirect(returnAddress, { state: query.get('state') ?? '' });
}

/** The application is served from any port and folder, so every address on loopback counts as registered. */
function requireReturnAddress(query: URLSearchParams, name: string): string {
  const address = query.get(name) ?? '';
  if (query.get('client_id') === CLIENT_ID && isLoopback(address)) return address;
  throw new Refusal(HttpStatus.BadRequest, `${name}: not an address of this client`, 'invalid_request');
}

/**
 * Keeps the address's own query: "?a=1" becomes "?a=1&code=...&state=...". A parameter of the same
 * name is replaced, and values are encoded.
 */
function redirect(address: string, parameters: Readonly<Record<string, string>>): Reply {
  const url = new URL(address);
  for (const [name, value] of Object.entries(parameters)) url.searchParams.set(name, value);
  return { status: SEE_OTHER, headers: { [RequestHeadersKeys.Location]: url.href } };
}
