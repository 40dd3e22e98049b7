/*
 * Runs holdTurn on fake timers, with a mutex in place of the browser's locks. One half of the
 * tests reaches it through asyncStorage.takeTurn, the other also calls it directly.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Mutex } from '../../core/Mutex';
import { delay } from '../../core/timers';
import { asyncStorage } from '../asyncStorage';
import { bindFakePlatform } from '../fake/fakePlatform';
import { holdTurn } from './holdTurn';

beforeEach(() => {
  const mutex = new Mutex();
  const locks = {
    // As with the browser's locks, the turn lasts until the task's promise settles, and an abort
    // rejects whoever still waits. The name is ignored, so a turn held as 'pay' blocks takeTurn
    // too.
    async request(_name: string, { signal }: { signal: AbortSignal }, task: () => Promise<unknown>) {
      const aborted = new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)));
      await Promise.race([mutex.acquire(), aborted]);
      return task().finally(() => mutex.unlock());
    },
  };
  vi.stubGlobal('navigator', { locks });
  vi.useFakeTimers();
  Object.assign(bindFakePlatform().storage, { holdTurn });
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

it('runs one task after the other, and each of them once, also one that fails', async () => {
  const startMs = Date.now();
  const run = vi.fn(async () => {
    await delay(1000);
    throw new Error(`${Date.now() - startMs}`);
  });
  const outcomes = Promise.allSettled([asyncStorage.takeTurn(run), asyncStorage.takeTurn(run)]);
  await vi.advanceTimersByTimeAsync(20_000);
  // The first run fails at 1000 ms and the second starts only then. Side by side, both would say
  // 1000.
  expect(await outcomes).toMatchObject([{ reason: { message: '1000' } }, { reason: { message: '2000' } }]);
  expect(run).toHaveBeenCalledTimes(2);
});

it('does not wait for ever for a tab that has fallen asleep in its turn', async () => {
  // The function that ends this turn is never called.
  expect(await holdTurn('pay')).toBeTypeOf('function');
  const second = holdTurn('pay');
  const run = vi.fn(async () => {});
  void asyncStorage.takeTurn(run);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await second).toBeUndefined();
  expect(run).toHaveBeenCalledOnce();
});
