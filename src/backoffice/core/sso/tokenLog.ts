import { md5Hex } from '../../../core/hashes';
import { decodeJWTPayload, getPayloadFromJWTToken } from '../../../core/jwt';
import { Log, LogLevel } from '../../../core/log';
import type { LoginInfo, SSOToken } from './openid/openIdTypes';

// The log tells tokens apart by their digests, and never shows one.

export function logAcquiredToken(tag: string, { token, tokenExpiration, loginInfo }: SSOToken): void {
  if (Log.level() > LogLevel.INFO) return;
  const refresh = loginInfo && describe(loginInfo.refreshToken, loginInfo.refreshTokenExpiration);
  Log.info(tag, 'generateToken: Acquired SSO token:', { access: describe(token, tokenExpiration), refresh });
}

export function logRenewal(tag: string, { refreshToken, refreshTokenExpiration }: LoginInfo): void {
  if (Log.level() > LogLevel.INFO) return;
  Log.info(tag, 'refreshAccessToken: Using token:', describe(refreshToken, refreshTokenExpiration));
}

/** Three claims only: the others name the viewer, and may hold the tokens of a provider further behind. */
export function logFailedRenewal(tag: string, { refreshToken }: LoginInfo): void {
  try {
    if (decodeJWTPayload(refreshToken)) {
      const { exp, iss, aud } = getPayloadFromJWTToken(refreshToken);
      Log.error(tag, 'refreshAccessToken: failed.', { exp, iss, aud });
      return;
    }
  } catch {
    // A token that merely contains a full stop has no claims either.
  }
  Log.error(tag, 'refreshAccessToken: failed, no payload');
}

function describe(token: string, expirationMs: number | undefined): object {
  return { md5: md5Hex(token), expiration: expirationMs && new Date(expirationMs) };
}
