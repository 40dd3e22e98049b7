/*
 * Checks one known digest, whose digit "5" at index 16 becomes the variant digit 8 + 5 % 4 = 9.
 */
import { expect, it } from 'vitest';
import { uuidV5FromSha1 } from './uuid';

it('forms the published version-5 UUID of "www.example.com" from its digest', () => {
  expect(uuidV5FromSha1('2ed6657de927468b55e12665a8aea6a22dee3e35')).toBe('2ed6657d-e927-568b-95e1-2665a8aea6a2');
});
