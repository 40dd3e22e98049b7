export interface OAuthEndpoints {
  readonly authorizationEndpoint: string;
  readonly tokenEndpoint: string;
  readonly endSessionEndpoint?: string;
}

export interface OAuthClientOptions {
  readonly clientId: string;
  readonly endpoints: OAuthEndpoints;
  readonly redirectUri: string;
}

export interface OAuthTokens {
  readonly accessToken: string;
  readonly accessTokenExpirationDate: string;
  readonly refreshToken: string;
  readonly tokenType: string;
}

/** Signs in on the provider's own page, by the code flow with a state and a proof key. */
export interface SystemBrowserOAuth {
  authorize(options: OAuthClientOptions & { readonly scopes: readonly string[] }): Promise<OAuthTokens>;
  endSession(options: OAuthClientOptions & { readonly idTokenHint: string }): Promise<void>;
}
