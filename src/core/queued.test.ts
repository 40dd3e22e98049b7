import { expect, it } from 'vitest';
import { CancelResponse } from './cancellation';
import { queuedLatest } from './queued';
import { delay } from './timers';

it('runs one call at a time, and of those that wait only the latest', async () => {
  const begun: string[] = [];
  const tune = queuedLatest(async (channel: string) => {
    begun.push(channel);
    await delay(1);
    return channel;
  });
  const outcomes = await Promise.allSettled(['a', 'b', 'c'].map(tune));
  const cancelled = { status: 'rejected', reason: new CancelResponse() };
  expect(outcomes).toEqual([{ status: 'fulfilled', value: 'a' }, cancelled, { status: 'fulfilled', value: 'c' }]);

  const [running, waiting] = [tune('d'), tune('e')];
  tune.cancel();
  expect(await Promise.allSettled([running, waiting])).toEqual([{ status: 'fulfilled', value: 'd' }, cancelled]);
  expect([await tune('f'), begun.join('')]).toEqual(['f', 'acdf']);
});
