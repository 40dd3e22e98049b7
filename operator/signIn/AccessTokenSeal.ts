import { randomBytes } from 'node:crypto';
import { errors, jwtVerify, SignJWT } from 'jose';
import type { AccessToken } from 'oidc-provider';

/**
 * Clients read their access token as a JWT. The provider's own JWTs can be neither withdrawn nor used for user info,
 * so it issues plain references, and each travels as the id of a JWT that is signed here.
 */
export class AccessTokenSeal {
  private readonly key = randomBytes(32);

  constructor(private readonly issuer: string) {}

  seal({ jti, accountId, clientId, scope, iat, exp }: AccessToken): Promise<string> {
    return new SignJWT({ iss: this.issuer, sub: accountId, accountId, client_id: clientId, scope, jti, iat, exp })
      .setProtectedHeader({ alg: 'HS256', typ: 'at+jwt' })
      .sign(this.key);
  }

  /** The provider's reference; nothing for a token that is forged or past its time. */
  async open(jwt: string): Promise<string | undefined> {
    try {
      return (await jwtVerify(jwt, this.key)).payload.jti;
    } catch (error) {
      if (error instanceof errors.JOSEError) return undefined;
      throw error;
    }
  }
}
