/*
 * Checks with fake timers that slow browser answers delay the list of DRM systems only up to a
 * limit, and still count afterwards.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { delay } from '../../core/timers';
import { getSupportedDRMs } from './supportedDRMs';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('asks once, waits for a while, and counts an answer that comes later', async () => {
  vi.useFakeTimers();
  const requestMediaKeySystemAccess = vi.fn(async (keySystem: string) => {
    if (keySystem === 'com.apple.fps') throw new Error('Unsupported');
    await delay(keySystem === 'com.widevine.alpha' ? 5000 : 100);
  });
  vi.stubGlobal('navigator', { requestMediaKeySystemAccess });

  const first = getSupportedDRMs();
  await vi.advanceTimersByTimeAsync(2000);
  // PlayReady has answered after 100 ms, FairPlay has refused, and Widevine is still pending when
  // the patience of 2000 ms ends.
  expect(await first).toEqual(['playready']);
  await vi.advanceTimersByTimeAsync(3000);
  expect(await getSupportedDRMs()).toEqual(['widevine', 'playready']);
  expect(requestMediaKeySystemAccess).toHaveBeenCalledTimes(3);
});
