import { expect, it, vi } from 'vitest';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { isUpdateNeeded, needsUpdate } from './needsUpdate';

const build = vi.hoisted(() => ({ appVersion: '' }));
vi.mock('../platform/environment', () => build);

it.each([
  ['1.9.0', '1.10.0', true],
  ['1.10.0', '1.9.9', false],
  ['1.2', '1.2.0', false],
  ['2.0.0-5', '2.0.0-12', true],
  ['1.beta.3', '1.2.4', true],
])('%s is older than %s: %s', (current, minimum, isOlder) => {
  expect(needsUpdate(current, minimum)).toBe(isOlder);
});

it.each([
  ['1.0.0', true],
  ['0.0.1', false],
])('version %s must be replaced by 2.0: %s', (appVersion, isNeeded) => {
  build.appVersion = appVersion;
  bindFakeMiddleware({ configuration: { minSupportedVersion: '2.0' } });
  expect(isUpdateNeeded()).toBe(isNeeded);
});
