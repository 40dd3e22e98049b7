import { expect, it } from 'vitest';
import {
  CancelResponse,
  cancelable,
  cancelablePipeline,
  createDelegatedPromise,
  disposable,
  makeCancelable,
} from './cancellation';
import { waitAtMost } from './timers';

it('rejects a cancelled promise whatever its work brings later', async () => {
  const work = createDelegatedPromise<string>();
  const outcome = makeCancelable(work.promise);
  outcome.cancel();
  work.delegate.resolve('late');

  await expect(outcome).rejects.toBeInstanceOf(CancelResponse);
});

it('cancels the calls in progress, and not the next one', async () => {
  const echo = cancelable(async (text: string) => text);
  const calls = [echo('first'), echo('second')];
  echo.cancel();

  expect(await Promise.allSettled([...calls, echo('third')])).toEqual([
    { status: 'rejected', reason: new CancelResponse() },
    { status: 'rejected', reason: new CancelResponse() },
    { status: 'fulfilled', value: 'third' },
  ]);
});

it('hands the outcome of each step to the next, and begins none after a cancel', async () => {
  const begun: string[] = [];
  const double = async (text: string) => {
    begun.push(text);
    return text + text;
  };
  const run = cancelablePipeline([double, double, async (text) => text.length]);
  expect(await run('a')).toBe(4);

  const cancelled = run('b');
  run.cancel();
  await expect(cancelled).rejects.toBeInstanceOf(CancelResponse);
  expect(await run('c')).toBe(4);
  expect(begun).toEqual(['a', 'aa', 'b', 'c', 'cc']);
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
