import { onTestFinished, vi } from 'vitest';
import type { BuildPlatform } from '../platform/buildPlatform';
import type { PlatformServices } from '../platform/platformServices';

export type FakeServices = Partial<Omit<PlatformServices, 'storage'>>;

/**
 * Makes the test run on another kind of device. The flags are settled as their module loads, so all modules are loaded
 * anew: `import()` what is tested after this call, and use the helpers that it answers.
 */
export async function onDevice(platform: BuildPlatform, overrides: FakeServices = {}) {
  vi.stubEnv('VITE_BUILD_PLATFORM', platform);
  onTestFinished(() => void vi.unstubAllEnvs());
  vi.resetModules();
  await import('./setup');
  const { bindFakePlatform } = await import('../platform/fake/fakePlatform');
  const { bindFakeMiddleware } = await import('./fakeMiddleware');
  const { captureLog } = await import('./captureLog');
  const { storage } = bindFakePlatform(overrides);
  return { storage, bindFakeMiddleware, captureLog };
}
