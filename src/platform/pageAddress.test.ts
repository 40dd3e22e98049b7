import { expect, it, onTestFinished, vi } from 'vitest';
import { getHashQueryParams } from './pageAddress';

it.each([
  { hash: '#/login/register?email=a%40b&token=c=', email: 'a%40b' },
  { hash: '#/home', email: undefined },
  { hash: '', email: undefined },
])('reads the encoded query from "$hash"', ({ hash, email }) => {
  vi.stubGlobal('location', { hash });
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(getHashQueryParams().email).toBe(email);
});
