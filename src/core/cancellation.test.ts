import { expect, it } from 'vitest';
import { CancelResponse, disposable, makeCancelable } from './cancellation';
import { createDelegatedPromise } from './delegatedPromise';
import { waitAtMost } from './timers';

it('rejects a cancelled promise whatever its work brings later', async () => {
  const work = createDelegatedPromise<string>();
  const outcome = makeCancelable(work.promise);
  outcome.cancel();
  work.delegate.resolve('late');

  await expect(outcome).rejects.toBeInstanceOf(CancelResponse);
});

it('delivers neither result nor failure once it is disposed, and starts nothing more', async () => {
  const started: string[] = [];
  const run = disposable(async (name: string) => {
    started.push(name);
    if (name === 'failing') throw new Error(name);
    return name;
  });
  expect(await run('early')).toBe('early');
  const pending = [run('pending'), run('failing')];
  run.dispose();

  expect(await waitAtMost(5, Promise.race([...pending, run('late')]))).toBeUndefined();
  expect(started).toEqual(['early', 'pending', 'failing']);
});
