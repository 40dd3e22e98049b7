/*
 * Holds the digest and the signature against those of a published library, at lengths around the
 * edges of a block.
 */
import { hmac } from '@noble/hashes/hmac.js';
import { sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { expect, it } from 'vitest';
import { createHmacSha1, sha1Hex } from './sha1';

// A block has 64 bytes, of which the last one of a message keeps 9.
it.each([0, 1, 54, 55, 56, 63, 64, 65, 119, 120, 1000])(
  'digests and signs a text of %i bytes as others do',
  (length) => {
    // The Hebrew letter takes two bytes in UTF-8: for 55, it is followed by 53 ASCII characters.
    const text = 'ש'.repeat(length % 2) + 'a%'.repeat(length).slice(0, length - 2 * (length % 2));
    expect(sha1Hex(text)).toBe(bytesToHex(sha1(utf8ToBytes(text))));
    // As a key, a text above 64 bytes is digested first.
    for (const key of ['', 'key', text]) {
      const expected = hmac(sha1, utf8ToBytes(key), utf8ToBytes(text));
      expect(createHmacSha1(key)(text)).toEqual(expected);
    }
  },
);
