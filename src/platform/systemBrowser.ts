export interface OAuthEndpoints {
  readonly authorizationEndpoint: string;
  readonly tokenEndpoint: string;
  readonly endSessionEndpoint?: string;
}

export interface OAuthClientOptions {
  readonly clientId: string;
  readonly endpoints: OAuthEndpoints;
  /** Empty for the platform's own. */
  readonly redirectUri: string;
}

/** What the provider left out is absent: the caller judges what it can do without. */
export interface OAuthTokens {
  readonly accessToken?: string;
  readonly accessTokenExpirationDate?: string;
  readonly refreshToken?: string;
  readonly tokenType?: string;
}

/** Signs in on the provider's own page, by the code flow with a state and a proof key. */
export interface SystemBrowserOAuth {
  /** Fetches ahead what a sign-in needs: a browser opens a window only right after the press that asks for it. */
  prepare?(): Promise<unknown>;
  /** Rejects with `SSOCanceledByUser` when the viewer closes the page or declines. */
  authorize(options: OAuthClientOptions & { readonly scopes: readonly string[] }): Promise<OAuthTokens>;
  endSession(options: OAuthClientOptions & { readonly idTokenHint?: string }): Promise<void>;
}
