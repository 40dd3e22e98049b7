import { randomBytes } from 'node:crypto';
import type { JWTPayload } from 'jose';
import { errors, jwtVerify, SignJWT } from 'jose';
import type { AccessToken } from 'oidc-provider';

export const TOOLBOX = 'toolbox';

/**
 * Clients read their access token as a JWT. The provider's own JWTs can be neither withdrawn nor used for user info,
 * so it issues plain references, and each travels as the id of a JWT that is signed here.
 */
export class AccessTokenSeal {
  private readonly key = randomBytes(32);

  constructor(private readonly issuer: string) {}

  /**
   * A sign-in by the browser also gets the hint by which the browser ends it: a JWT whose id is the grant's. Another one
   * lets the viewer in at Toolbox.
   */
  async seal({ jti, accountId, clientId, grantId, gty, scope, iat, exp }: AccessToken): Promise<string> {
    const subject = { iss: this.issuer, sub: accountId };
    const isByBrowser = gty?.startsWith('authorization_code');
    const externalIdToken = isByBrowser ? await this.sign('JWT', { ...subject, jti: grantId }) : undefined;
    const toolboxToken = await this.sign('JWT', { aud: TOOLBOX, jti });
    const claims = { accountId, client_id: clientId, scope, externalIdToken, toolboxToken };
    return this.sign('at+jwt', { ...subject, ...claims, jti, iat, exp });
  }

  /** The provider's reference; nothing for a token that is forged or past its time. */
  async open(jwt: string, audience?: string): Promise<string | undefined> {
    try {
      return (await jwtVerify(jwt, this.key, { audience })).payload.jti;
    } catch (error) {
      if (error instanceof errors.JOSEError) return undefined;
      throw error;
    }
  }

  private sign(typ: string, claims: JWTPayload): Promise<string> {
    return new SignJWT(claims).setProtectedHeader({ alg: 'HS256', typ }).sign(this.key);
  }
}
