/*
 * Talks to a test's operator over real HTTP with plain `fetch`. Arriving starts the operator,
 * fetches the client configuration from it and keeps the `Environment` found there. The sign-in
 * requests take their address and credentials from that environment, while `send` goes straight to
 * the operator's own URL. The two halves share `accessToken`: signing in fills it and `send`
 * passes it on, so a test that needs a session signs in first.
 */
import { onTestFinished } from 'vitest';
import { RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { DEMO_ACCOUNTS } from '../accounts';
import type { Operator, OperatorOptions } from '../startOperator';
import { startOperator } from '../startOperator';

/** Only what the tests look at. */
export interface AssetJson {
  uid: string;
  title: string;
  number: number;
  channelNumber: number;
  startTime: string;
  endTime: string;
  parentalRatings?: { rating: string }[];
  externalResources: { image: { cdnUrl: string }[] };
}

export interface Tokens {
  access_token: string;
  refresh_token: string;
}

type Form = Record<string, string>;
type EnvironmentMember = 'BOType' | 'BOURL' | 'SSOURL' | 'SSOClientId' | 'SSOClientPassword';
type SignInEndpoint = 'token' | 'userinfo' | 'device_authorization' | 'end_session';

/** A client of the operator's own tests. Like a real one, it learns all addresses and keys from the answers. */
export class Visitor {
  /**
   * Empty until `signIn`; after a bare `arrive` the session header goes out empty.
   */
  accessToken = '';

  private constructor(
    readonly operator: Operator,
    readonly environment: Readonly<Record<EnvironmentMember, string>>,
  ) {}

  /** Starts an operator that ends with the test. */
  static async arrive(options?: OperatorOptions): Promise<Visitor> {
    const operator = await startOperator(options);
    // Registered before the configuration is fetched, so that the operator closes even when that
    // fetch throws.
    onTestFinished(() => operator.close());
    const { PagoraURL } = operator.deployOverride.Environment;
    const { configuration } = await (await fetch(`${PagoraURL}/cms/corandel/clientconfiguration/versions/1`)).json();
    // The answer holds the configuration as a string of JSON, hence the second parse.
    return new Visitor(operator, JSON.parse(configuration).Environment);
  }

  static async signedIn(options?: OperatorOptions): Promise<Visitor> {
    const visitor = await Visitor.arrive(options);
    await visitor.signIn();
    return visitor;
  }

  async signIn({ username, password }: { username: string; password: string } = DEMO_ACCOUNTS.demo): Promise<Tokens> {
    const response = await this.post('token', { username, password, grant_type: 'password', scope: 'openid profile' });
    const tokens: Tokens = await response.json();
    this.accessToken = tokens.access_token;
    return tokens;
  }

  /**
   * Leaves `accessToken` as it was. Whoever wants to go on with the new token has to take it from
   * the response and store it.
   */
  renew({ refresh_token }: Tokens): Promise<Response> {
    return this.post('token', { scope: 'openid profile', refresh_token, grant_type: 'refresh_token' });
  }

  /** By default with the client's own name and password; an empty `authorization` sends none. */
  async post(endpoint: SignInEndpoint, form: Form, authorization?: string): Promise<Response> {
    const { SSOURL, SSOClientId, SSOClientPassword } = this.environment;
    // The endpoint's name leads to its address: "token" is looked up as `token_endpoint`.
    const discovery = await (await fetch(`${SSOURL}/.well-known/openid-configuration`)).json();
    // Has to be `??`: an empty string must survive here, so that the spread below adds no header
    // for it.
    const credentials = authorization ?? `Basic ${btoa(`${SSOClientId}:${SSOClientPassword}`)}`;
    return fetch(discovery[`${endpoint}_endpoint`], {
      method: 'POST',
      headers: { origin: 'http://localhost:8080', ...(credentials && { authorization: credentials }) },
      body: new URLSearchParams(form),
    });
  }

  /**
   * Hands back the response whatever its status, so that a test can look at refusals. Without
   * `json` there is no body, as GET demands.
   */
  send(service: string, path: string, method = 'GET', json?: object): Promise<Response> {
    return fetch(`${this.operator.url}/${service}/corandel/${path}`, {
      method,
      headers: { [RequestHeadersKeys.XSSession]: this.accessToken },
      body: JSON.stringify(json),
    });
  }

  async read<Json>(service: string, path: string): Promise<Json> {
    const response = await this.send(service, path);
    // Puts the answer's text into the error, so that a failing test tells what the operator
    // objected to.
    if (!response.ok) throw new Error(`${path}: ${await response.text()}`);
    return response.json();
  }

  async search(path: string): Promise<AssetJson[]> {
    return (await this.read<{ content: AssetJson[] }>('catalogue-search', `search/public/${path}`)).content;
  }
}
