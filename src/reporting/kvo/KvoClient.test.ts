import { expect, it, vi } from 'vitest';
import type { KvoConfiguration } from '../../backoffice/core/adapter/LifecycleOperations';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { textResponse } from '../../platform/fake/ScriptedHttp';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { KvoClient } from './KvoClient';
import { KvoEventType, KvoOpsEvent } from './kvoProtocol';

it('keeps events until it is known where to, and follows the back office from then on', async () => {
  const { http } = bindFakePlatform();
  http.on('/kvo', textResponse(''));
  bindFakeMiddleware({ configuration: { reportingPeriod: 10, httpRequestTimeout: SECOND_MS } });
  const configuration = { enabled: true, url: 'https://kvo.test/', maxPeriod: 7 } as KvoConfiguration;
  const getKvoConfiguration = vi
    .fn()
    .mockRejectedValueOnce(new MWError(MWErrorType.HttpTimeout))
    .mockResolvedValueOnce(configuration)
    .mockResolvedValueOnce({ ...configuration, enabled: false })
    .mockRejectedValue(new MWError(MWErrorType.HttpTimeout));
  bindFakeAdapters({ getKvoConfiguration });
  const client = new KvoClient();
  const send = () =>
    client.send({ events: [{ eventType: KvoEventType.Ops, event: KvoOpsEvent.AppActive, datetime: '' }] });

  await expect(send()).rejects.toBeInstanceOf(MWError);
  expect([client.isEnabled, client.periodMs]).toEqual([true, 10 * MINUTE_MS]);
  await send();
  expect([http.requests.length, client.periodMs]).toEqual([1, 7 * SECOND_MS]);
  await send();
  await send();
  expect([http.requests.length, client.isEnabled]).toEqual([1, false]);
});
