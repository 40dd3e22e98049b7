import { expect, it, onTestFinished, vi } from 'vitest';
import type { KvoConfiguration } from '../../backoffice/core/adapter/LifecycleOperations';
import { steadyNowMs } from '../../core/steadyClock';
import { HOUR_MS } from '../../core/time';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { KvoClient } from './KvoClient';

it('asks anew once the configuration has expired, but for nobody who has signed out', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const getKvoConfiguration = vi.fn(
    async () =>
      ({
        enabled: getKvoConfiguration.mock.calls.length < 3,
        expiresAtMs: steadyNowMs() + HOUR_MS,
      }) as KvoConfiguration,
  );
  bindFakeAdapters({ getKvoConfiguration });
  const client = new KvoClient();
  await client.open();
  await vi.advanceTimersByTimeAsync(1.5 * HOUR_MS);
  expect([client.isEnabled, getKvoConfiguration.mock.calls.length]).toEqual([true, 2]);
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  expect(client.isEnabled).toBe(false);
  client.close();
  await vi.advanceTimersByTimeAsync(5 * HOUR_MS);
  expect(getKvoConfiguration).toHaveBeenCalledTimes(3);
});
