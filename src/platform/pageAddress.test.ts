import { expect, it, onTestFinished, vi } from 'vitest';
import { getHashPath, getHashQueryParams } from './pageAddress';

it.each([
  { hash: '#/login/register?email=a%40b&token=c=', path: 'login/register?email=a%40b&token=c=', email: 'a%40b' },
  { hash: '#/home', path: 'home', email: undefined },
  { hash: '', path: '', email: undefined },
])('reads the route and its encoded query from "$hash"', ({ hash, path, email }) => {
  vi.stubGlobal('location', { hash });
  onTestFinished(() => void vi.unstubAllGlobals());
  expect([getHashPath(), getHashQueryParams().email]).toEqual([path, email]);
});
