import { decodeJWTPayload, getPayloadFromJWTToken } from '../../../core/jwt';
import { Log, LogLevel } from '../../../core/log';
import type { LoginInfo, SSOToken } from './openid/openIdTypes';

// The log tells tokens apart by their digests, and never shows one.

export function logAcquiredToken(tag: string, { token, tokenExpiration, loginInfo }: SSOToken): void {
  logDigests(tag, 'generateToken: Acquired SSO token:', (describe) => ({
    access: describe(token, tokenExpiration),
    refresh: loginInfo && describe(loginInfo.refreshToken, loginInfo.refreshTokenExpiration),
  }));
}

export function logRenewal(tag: string, { refreshToken, refreshTokenExpiration }: LoginInfo): void {
  logDigests(tag, 'refreshAccessToken: Using token:', (describe) => describe(refreshToken, refreshTokenExpiration));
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

type Describe = (token: string, expirationMs: number | undefined) => object;

function logDigests(tag: string, text: string, toEntry: (describe: Describe) => object): void {
  if (Log.level() > LogLevel.INFO) return;
  // A start that logs no tokens does without it.
  import('../../../core/md5').then(
    ({ md5Hex }) => {
      const describe: Describe = (token, expirationMs) => ({
        md5: md5Hex(token),
        expiration: expirationMs && new Date(expirationMs),
      });
      Log.info(tag, text, toEntry(describe));
    },
    (error: unknown) => Log.warn(tag, 'No digest for the log', error),
  );
}
