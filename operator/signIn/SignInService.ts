import { inject } from 'light-my-request';
import type Provider from 'oidc-provider';
import type { AccessToken } from 'oidc-provider';
import { HttpStatus } from '../../src/backoffice/core/wire/http';
import type { Account } from '../accounts';
import { findAccountById } from '../accounts';
import type { Deployment } from '../deployment';
import { CLIENT_ID, COUNTRY_CODE, SIGN_IN_PATH } from '../deployment';
import type { Reply } from '../reply';
import { jsonReply, Refusal } from '../server/jsonReply';
import type { JsonRecord, OperatorRequest } from '../server/request';
import { AccessTokenSeal } from './AccessTokenSeal';
import { createProvider, SIGN_IN_ROUTES } from './createProvider';
import { answerDeviceApproval } from './deviceApproval';
import { DEVICE_CODE_GRANT } from './grants';
import { TokenStore } from './TokenStore';

interface ProviderAnswer {
  readonly status: number;
  readonly json: JsonRecord;
}

/** A standard OpenID provider, and around it the few things in which the platform departs from the standard. */
export class SignInService {
  private readonly stores = new Map<string, TokenStore>();
  private readonly provider: Provider;
  private readonly tokenSeal: AccessTokenSeal;

  constructor(private readonly deployment: Deployment) {
    this.provider = createProvider(deployment, (model) => this.getStore(model));
    this.tokenSeal = new AccessTokenSeal(this.provider.issuer);
  }

  async answer(request: OperatorRequest): Promise<Reply> {
    switch (request.path.slice(SIGN_IN_PATH.length)) {
      case SIGN_IN_ROUTES.token:
        return this.answerToken(request);
      case SIGN_IN_ROUTES.userinfo:
        return replyOf(await this.askProvider(request, `Bearer ${(await this.requireBearer(request)).jti}`));
      case SIGN_IN_ROUTES.code_verification:
        return answerDeviceApproval(this.provider, request);
      case SIGN_IN_ROUTES.end_session:
        return this.endSession(request);
      default:
        return replyOf(await this.askProvider(request));
    }
  }

  /** Whose access token it is, while it is valid. */
  async findAccount(jwt: string): Promise<Account | undefined> {
    const token = await this.findAccessToken(jwt);
    return token && findAccountById(token.accountId);
  }

  expireAccessTokens(): void {
    this.getStore('AccessToken').clear();
  }

  expireRefreshTokens(): void {
    this.getStore('RefreshToken').clear();
  }

  private async answerToken(request: OperatorRequest): Promise<Reply> {
    const answer = await this.askProvider(request, this.vouchForDevice(request));
    const reference = answer.json.access_token;
    const token = typeof reference === 'string' && (await this.provider.AccessToken.find(reference));
    if (!token) return replyOf(answer);

    const refreshToken = await this.provider.RefreshToken.find(String(answer.json.refresh_token));
    return jsonReply({
      ...answer.json,
      access_token: await this.tokenSeal.seal(token),
      refresh_expires_in: refreshToken?.remainingTTL,
      country_code: COUNTRY_CODE,
    });
  }

  /** A device polls without the client's password. It has shown that already, to be given the code it polls with. */
  private vouchForDevice({ body }: OperatorRequest): string | undefined {
    const form = new URLSearchParams(body);
    if (form.get('grant_type') !== DEVICE_CODE_GRANT || form.get('client_id') !== CLIENT_ID) return undefined;
    return `Basic ${btoa(`${CLIENT_ID}:${this.deployment.clientPassword}`)}`;
  }

  /** No page and no redirect, as the standard would have it: the client posts its refresh token and expects JSON. */
  private async endSession(request: OperatorRequest): Promise<Reply> {
    const { grantId } = await this.requireBearer(request);
    const presented = new URLSearchParams(request.body).get('refresh_token') ?? '';
    if ((await this.provider.RefreshToken.find(presented))?.grantId !== grantId) {
      throw new Refusal(HttpStatus.BadRequest, 'The refresh token is not of this sign-in', 'invalid_grant');
    }
    for (const store of this.stores.values()) await store.revokeByGrantId(grantId);
    await this.getStore('Grant').destroy(grantId);
    return jsonReply({});
  }

  private async requireBearer({ headers }: OperatorRequest): Promise<AccessToken> {
    const token = await this.findAccessToken(/^Bearer (.+)$/.exec(headers.authorization ?? '')?.[1] ?? '');
    if (!token) throw new Refusal(HttpStatus.Unauthorized, 'No valid access token', 'invalid_token');
    return token;
  }

  private async findAccessToken(jwt: string): Promise<AccessToken | undefined> {
    const reference = await this.tokenSeal.open(jwt);
    return reference === undefined ? undefined : this.provider.AccessToken.find(reference);
  }

  /** Without a socket, so that the provider's answers are values which can meet trouble like all others. */
  private async askProvider(
    { method, path, headers, body }: OperatorRequest,
    authorization = headers.authorization,
  ): Promise<ProviderAnswer> {
    // Cross-origin rules are the gateway's: the provider is not to see an origin.
    const { origin: _, ...passed } = headers;
    const response = await inject(this.provider.callback(), {
      method: method === 'POST' ? 'POST' : 'GET',
      url: path.slice(SIGN_IN_PATH.length),
      headers: { ...passed, ...(authorization && { authorization }), accept: 'application/json' },
      payload: body,
    });
    return { status: response.statusCode, json: response.json() };
  }

  private getStore(model: string): TokenStore {
    const store = this.stores.get(model) ?? new TokenStore();
    this.stores.set(model, store);
    return store;
  }
}

function replyOf({ json, status }: ProviderAnswer): Reply {
  return jsonReply(json, status);
}
