/*
 * Checks how tasks take turns, with a mutex in place of the browser's locks and with fake timers.
 * The replacement covers just what the code under test relies on: waiting in line, giving up on an
 * abort signal, and releasing the lock when the task settles.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Mutex } from '../../core/Mutex';
import { delay } from '../../core/timers';
import { takeTurn } from './takeTurn';

beforeEach(() => {
  const mutex = new Mutex();
  const locks = {
    async request(_name: string, { signal }: { signal: AbortSignal }, task: () => Promise<unknown>) {
      const aborted = new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)));
      // The signal ends only the waiting: once the lock is acquired the race is settled, and a
      // later abort changes nothing.
      await Promise.race([mutex.acquire(), aborted]);
      return task().finally(() => mutex.unlock());
    },
  };
  vi.stubGlobal('navigator', { locks });
  vi.useFakeTimers();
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
  const outcomes = Promise.allSettled([takeTurn(run), takeTurn(run)]);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await outcomes).toMatchObject([{ reason: { message: '1000' } }, { reason: { message: '2000' } }]);
  expect(run).toHaveBeenCalledTimes(2);
});

it('does not wait for ever for a tab that has fallen asleep in its turn', async () => {
  void takeTurn(() => new Promise(() => {}));
  const run = vi.fn(async () => {});
  void takeTurn(run);
  // The first task never settles and so never unlocks. After 10 seconds the second stops waiting
  // and runs without the lock.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(run).toHaveBeenCalledOnce();
});
