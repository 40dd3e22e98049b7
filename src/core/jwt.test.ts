import { UnsecuredJWT } from 'jose';
import { expect, it } from 'vitest';
import { createUnsignedJWT, decodeJWTPayload, getPayloadFromJWTToken, isJWTToken } from './jwt';

// The marks encode to the characters in which the two alphabets differ.
const claims = { name: 'נועה', marks: '???>>>~~~' };

it('writes and reads tokens as another implementation does', () => {
  expect(UnsecuredJWT.decode(createUnsignedJWT(claims)).payload).toEqual(claims);
  expect(isJWTToken(createUnsignedJWT(claims))).toBe(true);
  expect(getPayloadFromJWTToken(new UnsecuredJWT(claims).encode())).toEqual(claims);
});

it('tells a token without a payload from one with a broken payload', () => {
  expect([isJWTToken('opaque'), decodeJWTPayload('opaque'), getPayloadFromJWTToken('opaque')]).toEqual([false, '', {}]);
  expect(decodeJWTPayload('a.*.c')).toBe('');
  expect(() => getPayloadFromJWTToken('a.*.c')).toThrow();
});
