import { expect, it } from 'vitest';
import { PictureCache } from './PictureCache';

it('makes room by forgetting the picture that was used longest ago', () => {
  const cache = new PictureCache(20);
  cache.keep('a', new Uint8Array(10));
  cache.keep('b', new Uint8Array(10));
  cache.find('a');
  cache.keep('c', new Uint8Array(10));
  expect(['a', 'b', 'c'].filter((key) => cache.find(key))).toEqual(['a', 'c']);
});
