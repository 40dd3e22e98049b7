import { decodeBase64, encodeBase64, toBase64Url } from './base64';
import type { Fields } from './lenient';
import { fieldsOf } from './lenient';

// Nothing here checks a signature: that is the business of the server that accepts the token.

export function isJWTToken(token: string): boolean {
  return /^[\w-]+\.[\w-]+\.[\w-]*$/.test(token);
}

/** The JSON text of the claims; empty when the token carries none that can be decoded. */
export function decodeJWTPayload(token: string): string {
  try {
    return decodeBase64(token.split('.')[1] ?? '');
  } catch {
    return '';
  }
}

/** Empty for a token without a payload. Throws when the payload is not Base64 of JSON. */
export function getPayloadFromJWTToken(token: string): Fields {
  const payload = token.split('.')[1];
  return payload ? fieldsOf(JSON.parse(decodeBase64(payload))) : {};
}

export function createUnsignedJWT(claims: object): string {
  const encode = (part: object) => toBase64Url(encodeBase64(JSON.stringify(part)));
  return `${encode({ alg: 'none', typ: 'JWT' })}.${encode(claims)}.`;
}
