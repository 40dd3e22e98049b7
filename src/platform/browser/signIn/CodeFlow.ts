import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { bytesToBase64, toBase64Url } from '../../../core/base64';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { getRandomString } from '../../../core/random';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import type { QueryParams } from '../../../core/url';
import { appendOptionsToUrl } from '../../../core/url';
import { readRecord } from '../../../core/wire';
import type { OAuthClientOptions, OAuthTokens, SystemBrowserOAuth } from '../../systemBrowser';
import { withWebStorage } from '../webStorage';

const STATE_LENGTH = 32;
const VERIFIER_LENGTH = 64;
const EXCHANGE_TIMEOUT_MS = MINUTE_MS;
/**
 * Outlasts the page, and the sign-out that clears all else. As long as the provider has a session, it would let the next
 * viewer in as the last one, without a word.
 */
const UNENDED_SESSION = 'signIn-unendedSession';

/** Where the viewer sees the provider's pages. */
export interface SignInWindow {
  resolveReturnAddress(configured: string): string;
  /** Answers the query with which the provider sent the window back. */
  visit(url: string, returnAddress: string): Promise<URLSearchParams>;
}

/** The authorization-code flow of a client without a password (RFC 6749, with the proof key of RFC 7636). */
export class CodeFlow implements SystemBrowserOAuth {
  constructor(private readonly signInWindow: SignInWindow) {}

  async authorize(options: OAuthClientOptions & { readonly scopes: readonly string[] }): Promise<OAuthTokens> {
    const { clientId: client_id, endpoints, scopes } = options;
    const redirect_uri = this.signInWindow.resolveReturnAddress(options.redirectUri);
    const code_verifier = getRandomString(VERIFIER_LENGTH);
    const mayBeAnother = withWebStorage('localStorage', (notes) => notes.getItem(UNENDED_SESSION)) ?? undefined;
    const answer = await this.visit(endpoints.authorizationEndpoint, redirect_uri, {
      response_type: 'code',
      client_id,
      redirect_uri,
      scope: scopes.join(' '),
      code_challenge: toBase64Url(bytesToBase64(sha256(utf8ToBytes(code_verifier)))),
      code_challenge_method: 'S256',
      prompt: mayBeAnother && 'login',
    });

    const code = answer.get('code');
    if (!code) {
      const error = answer.get('error');
      const type = error === 'access_denied' ? MWErrorType.SSOCanceledByUser : MWErrorType.SSOInvalidResponse;
      throw new MWError(type, `The provider sent no code: ${error}`);
    }
    withWebStorage('localStorage', (notes) => notes.setItem(UNENDED_SESSION, 'true'));
    const form = { grant_type: 'authorization_code', client_id, code, redirect_uri, code_verifier };
    const tokens = await waitAtMost(EXCHANGE_TIMEOUT_MS, exchangeCode(endpoints.tokenEndpoint, form));
    if (!tokens) throw new MWError(MWErrorType.HttpTimeout, 'No answer to the code');
    return tokens;
  }

  async endSession(options: OAuthClientOptions & { readonly idTokenHint?: string }): Promise<void> {
    const returnAddress = this.signInWindow.resolveReturnAddress(options.redirectUri);
    await this.visit(options.endpoints.endSessionEndpoint ?? '', returnAddress, {
      client_id: options.clientId,
      id_token_hint: options.idTokenHint,
      post_logout_redirect_uri: returnAddress,
    });
    withWebStorage('localStorage', (notes) => notes.removeItem(UNENDED_SESSION));
  }

  private async visit(endpoint: string, returnAddress: string, query: QueryParams): Promise<URLSearchParams> {
    // The address comes from outside, and one of the scheme "javascript" would run as the application.
    if (!/^https?:\/\//i.test(endpoint)) {
      throw new MWError(MWErrorType.SSOConfigurationInvalid, 'The provider names no such page');
    }
    const state = getRandomString(STATE_LENGTH);
    const answer = await this.signInWindow.visit(appendOptionsToUrl(endpoint, { ...query, state }), returnAddress);
    if (answer.get('state') !== state) {
      throw new MWError(MWErrorType.SSOInvalidResponse, 'The answer belongs to another request');
    }
    return answer;
  }
}

async function exchangeCode(tokenEndpoint: string, form: Record<string, string>): Promise<OAuthTokens> {
  // Whoever has the code and its proof gets the tokens, so they go to no host that a redirect names.
  const request: RequestInit = { method: 'POST', body: new URLSearchParams(form), redirect: 'error' };
  const response = await fetch(tokenEndpoint, request).catch((error) => {
    throw new MWError(MWErrorType.NetworkRequestFailed, String(error));
  });
  if (!response.ok) throw new MWError(MWErrorType.SSOUnknownError, `Status ${response.status}`);
  // The parser's own error is left behind: it quotes the text, which may hold a token.
  const wire = readRecord(await response.json().catch(() => undefined), 'token');
  const lifetimeS = wire.optionalNumber('expires_in');
  return {
    accessToken: wire.optionalText('access_token'),
    accessTokenExpirationDate: lifetimeS ? new Date(Date.now() + lifetimeS * SECOND_MS).toISOString() : undefined,
    refreshToken: wire.optionalText('refresh_token'),
    tokenType: wire.optionalText('token_type'),
  };
}
