/*
 * Answers the requests under the sign-in path, mostly by handing them to an OpenID provider that
 * runs in the same process. A request is routed by the rest of its path, and some are changed or
 * answered here before the provider would see them. Token answers then pass through one last step
 * that exchanges the provider's opaque access token for a sealed one, which callers must present
 * from then on. The provider keeps its records in stores owned by this class, one per kind, so
 * expiring or revoking a record here takes effect there at once.
 */
import { inject } from 'light-my-request';
import type Provider from 'oidc-provider';
import type { AccessToken } from 'oidc-provider';
import { ContentTypeValues, HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { OpenIdGrantType } from '../../src/backoffice/core/sso/openid/openIdTypes';
import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import type { Deployment } from '../deployment';
import { CLIENT_ID, COUNTRY_CODE, SIGN_IN_PATH } from '../deployment';
import type { Reply } from '../reply';
import { jsonReply, Refusal } from '../server/jsonReply';
import type { JsonRecord, OperatorRequest } from '../server/request';
import { AccessTokenSeal } from './AccessTokenSeal';
import { AuthorizationSteps, isStepAnswer } from './AuthorizationSteps';
import { answerAuthorization, answerBrowserSignOut } from './browserSignIn';
import { createProvider, SIGN_IN_ROUTES } from './createProvider';
import { answerDeviceApproval } from './deviceApproval';
import { issueTokens, registerPasswordGrant, registerSerialNumberGrant } from './grants';
import { SetTopBoxes } from './SetTopBoxes';
import { TokenStore } from './TokenStore';

/** Shorter than the standard's five seconds, so that nobody waits on loopback. */
const POLLING_INTERVAL_S = 1;

/** Their codes prove the client: it showed its password to be given the one, and holds the proof key of the other. */
const GRANTS_WITHOUT_PASSWORD: readonly unknown[] = [OpenIdGrantType.DeviceCode, OpenIdGrantType.AuthorizationCode];

interface ProviderAnswer {
  readonly status: number;
  readonly json: JsonRecord;
}

/** A standard OpenID provider, and around it the few things in which the platform departs from the standard. */
export class SignInService {
  readonly provider: Provider;
  readonly boxes = new SetTopBoxes();
  /**
   * The password grant begins the steps and `answerToken` continues them, so both must hold this
   * same instance.
   */
  private readonly steps = new AuthorizationSteps();
  private readonly stores = new Map<string, TokenStore>();
  private readonly tokenSeal: AccessTokenSeal;
  private readonly clientAuthorization: string;

  constructor(
    deployment: Deployment,
    private readonly accounts: AccountDirectory,
  ) {
    // The callback reads `stores`, which exists by now because field initialisers run before the
    // constructor's body. The seal below needs the provider's issuer, so the provider must come
    // first.
    this.provider = createProvider(deployment, accounts, (model) => this.getStore(model));
    registerPasswordGrant(this.provider, accounts, this.steps);
    registerSerialNumberGrant(this.provider, this.boxes);
    this.tokenSeal = new AccessTokenSeal(this.provider.issuer);
    this.clientAuthorization = `Basic ${btoa(`${CLIENT_ID}:${deployment.clientPassword}`)}`;
  }

  async answer(request: OperatorRequest): Promise<Reply> {
    // Assumes that the path begins with SIGN_IN_PATH. What remains is compared whole, so "/device"
    // and "/device/authorize" are distinct routes, and the latter falls through to the provider.
    switch (request.path.slice(SIGN_IN_PATH.length)) {
      case SIGN_IN_ROUTES.token:
        return replyOf(await this.answerToken(request));
      case SIGN_IN_ROUTES.userinfo:
        // The provider knows its token by its own reference, not by the sealed form that the
        // caller sent, so the header is replaced with that reference.
        return replyOf(await this.askProvider(request, `Bearer ${(await this.requireBearer(request)).jti}`));
      case SIGN_IN_ROUTES.authorization:
        return answerAuthorization(this.provider, this.accounts, request);
      case SIGN_IN_ROUTES.code_verification:
        return answerDeviceApproval(this.provider, this.accounts, request);
      case SIGN_IN_ROUTES.end_session:
        // A POST comes from a client that wants JSON. Other methods are treated as a browser that
        // must be sent back to an address.
        if (request.method === 'POST') return this.endSession(request);
        return answerBrowserSignOut(request, async (idToken) => this.revoke(await this.tokenSeal.open(idToken)));
      default:
        return replyOf(await this.askProvider(request));
    }
  }

  /** For the back office, which knows the client's password. */
  askAsClient(route: string, form: Readonly<Record<string, string>>): Promise<ProviderAnswer> {
    // There is no caller whose headers could be passed on, so the host comes from the issuer.
    // Otherwise the injected request would carry a default host that is not the operator's.
    const headers = {
      host: new URL(this.provider.issuer).host,
      'content-type': ContentTypeValues.ApplicationUrlEncoded,
    };
    const body = new URLSearchParams(form).toString();
    // `askProvider` cuts SIGN_IN_PATH off again, so it has to be put in front of the route here.
    return this.askProvider({ method: 'POST', path: SIGN_IN_PATH + route, headers, body }, this.clientAuthorization);
  }

  /** Whose access token it is, or that for another company, while it is valid. */
  async findAccount(jwt: string, audience?: string): Promise<AccountRecord | undefined> {
    const token = await this.findAccessToken(jwt, audience);
    return token && this.accounts.findById(token.accountId);
  }

  /**
   * A sealed token may still open after this, but its reference finds no record, so it is refused.
   * Refresh tokens stay, so a client can still renew.
   */
  expireAccessTokens(): void {
    this.getStore('AccessToken').clear();
  }

  expireRefreshTokens(): void {
    this.getStore('RefreshToken').clear();
  }

  /**
   * Marks the records as expired rather than removing them, so a polling device hears that its
   * code has expired.
   */
  expireDeviceCodes(): void {
    this.getStore('DeviceCode').expireAll();
  }

  private async answerToken(request: OperatorRequest): Promise<ProviderAnswer> {
    const form = new URLSearchParams(request.body);
    const grantType = form.get('grant_type');
    // An answer to a pending step never reaches the provider. Either another step follows, or
    // tokens are issued here as for a password sign-in; both go out with status 200.
    if (isStepAnswer(form)) {
      const { account, next } = this.steps.answer(bearerOf(request), form);
      const json = next ?? (await issueTokens(this.provider, account, OpenIdGrantType.Password));
      return { status: HttpStatus.Ok, json: await this.withPlatformFields(json) };
    }
    const serialNumber = form.get('serial_number');
    // `get` gives null for an absent field, so a renewal without a serial number skips this check.
    // An empty serial number is still checked.
    if (grantType === OpenIdGrantType.RefreshToken && serialNumber !== null && !this.boxes.mayRenew(serialNumber)) {
      throw new Refusal(HttpStatus.Forbidden, 'The box is not registered, or must sign in afresh', 'access_denied');
    }
    // A device code posted with this client's id gets the Basic header added. In other cases
    // `undefined` makes `askProvider` fall back to the caller's own authorization header, and the
    // provider judges that.
    const isVouchedFor = GRANTS_WITHOUT_PASSWORD.includes(grantType) && form.get('client_id') === CLIENT_ID;
    return this.askProvider(request, isVouchedFor ? this.clientAuthorization : undefined);
  }

  /**
   * Recognises the kind of answer by its fields. A device code gets the polling interval, an
   * access token that the provider can find gets sealed, and errors, user info and pending steps
   * pass unchanged.
   */
  private async withPlatformFields(json: JsonRecord): Promise<JsonRecord> {
    if (json.device_code) return { ...json, interval: POLLING_INTERVAL_S };
    const token = typeof json.access_token === 'string' && (await this.provider.AccessToken.find(json.access_token));
    if (!token) return json;

    // The time left, not the full lifetime: 2592000 seconds (30 days) for a new token, but less
    // when a renewal keeps the old one. It is undefined if no refresh token is found.
    const refreshToken = await this.provider.RefreshToken.find(String(json.refresh_token));
    return {
      ...json,
      access_token: await this.tokenSeal.seal(token),
      refresh_expires_in: refreshToken?.remainingTTL,
      country_code: COUNTRY_CODE,
    };
  }

  /** No page and no redirect, as the standard would have it: the client posts its refresh token and expects JSON. */
  private async endSession(request: OperatorRequest): Promise<Reply> {
    // Both tokens must belong to the same grant. A missing or unknown refresh token finds no
    // record, so its grant id is undefined and the request is refused before anything is revoked.
    const { grantId } = await this.requireBearer(request);
    const presented = new URLSearchParams(request.body).get('refresh_token') ?? '';
    if ((await this.provider.RefreshToken.find(presented))?.grantId !== grantId) {
      throw new Refusal(HttpStatus.BadRequest, 'The refresh token is not of this sign-in', 'invalid_grant');
    }
    await this.revoke(grantId);
    return jsonReply({});
  }

  /**
   * Removes the records of a sign-in from all stores, whatever their kind. An undefined id does
   * nothing, so a browser whose hint names no sign-in is still sent back.
   */
  private async revoke(grantId: string | undefined): Promise<void> {
    if (grantId === undefined) return;
    for (const store of this.stores.values()) await store.revokeByGrantId(grantId);
    // The grant is stored under this id itself, so it is removed by key and not by the search
    // above.
    await this.getStore('Grant').destroy(grantId);
  }

  private async requireBearer(request: OperatorRequest): Promise<AccessToken> {
    const token = await this.findAccessToken(bearerOf(request));
    if (!token) throw new Refusal(HttpStatus.Unauthorized, 'No valid access token', 'invalid_token');
    return token;
  }

  /**
   * Two checks in turn: the seal must open for the audience, and the provider must still hold the
   * record. The second is what makes revocation work before a sealed token runs out.
   */
  private async findAccessToken(jwt: string, audience?: string): Promise<AccessToken | undefined> {
    const reference = await this.tokenSeal.open(jwt, audience);
    return reference === undefined ? undefined : this.provider.AccessToken.find(reference);
  }

  /** Without a socket, so that the provider's answers are values which can meet trouble like all others. */
  private async askProvider(
    { method, path, headers, body }: Omit<OperatorRequest, 'query'>,
    authorization = headers.authorization,
  ): Promise<ProviderAnswer> {
    // Cross-origin rules are the gateway's: the provider is not to see an origin.
    const { origin: _, ...passed } = headers;
    // The query is not passed on, and methods other than POST go as GET. `accept` comes last so
    // that it overrides the caller's, since the answer is parsed as JSON below.
    const response = await inject(this.provider.callback(), {
      method: method === 'POST' ? 'POST' : 'GET',
      url: path.slice(SIGN_IN_PATH.length),
      headers: { ...passed, ...(authorization && { authorization }), accept: 'application/json' },
      payload: body,
    });
    return { status: response.statusCode, json: await this.withPlatformFields(response.json()) };
  }

  /**
   * Creates a store on first use and returns the same one afterwards. A second instance for one
   * model would split the records between the provider and this class.
   */
  private getStore(model: string): TokenStore {
    const store = this.stores.get(model) ?? new TokenStore();
    this.stores.set(model, store);
    return store;
  }
}

/**
 * "Bearer abc" gives "abc". A missing header, another scheme or "bearer" in lower case gives an
 * empty string.
 */
function bearerOf({ headers }: OperatorRequest): string {
  return /^Bearer (.+)$/.exec(headers.authorization ?? '')?.[1] ?? '';
}

function replyOf({ json, status }: ProviderAnswer): Reply {
  return jsonReply(json, status);
}
