import { expect, it, onTestFinished, vi } from 'vitest';
import type { KvoConfiguration } from '../../backoffice/core/adapter/LifecycleOperations';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { steadyNowMs } from '../../core/steadyClock';
import { HOUR_MS } from '../../core/time';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { KvoClient } from './KvoClient';
import { KvoEventType, KvoOpsEvent } from './kvoProtocol';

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

it('does not call events sent while it is not known where to', async () => {
  bindFakeAdapters({ getKvoConfiguration: () => Promise.reject(new MWError(MWErrorType.HttpTimeout)) });
  const client = new KvoClient();
  await client.open();
  const sending = client.send({
    events: [{ eventType: KvoEventType.Ops, event: KvoOpsEvent.AppActive, datetime: '' }],
  });
  await expect(sending).rejects.toBeInstanceOf(MWError);
});
