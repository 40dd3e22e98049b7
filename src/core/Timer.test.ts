import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Timer } from './Timer';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

it('repeats only the callback that was started last, until that stops it', () => {
  const timer = new Timer(true);
  const runs: (number | string)[] = [];
  timer.start(() => runs.push('replaced'), 10);
  timer.start(() => runs.push(Date.now()) === 3 && timer.stop(), 100);
  vi.advanceTimersByTime(1000);

  expect(runs).toEqual([100, 200, 300]);
  expect(timer.isRunning()).toBe(false);
});

it('runs while its one callback does, and keeps a run that the callback starts', () => {
  const timer = new Timer();
  const seen: boolean[] = [];
  timer.start(() => timer.start(() => seen.push(timer.isRunning()), 100), 100);
  vi.advanceTimersByTime(100);
  seen.push(timer.isRunning());
  vi.advanceTimersByTime(1000);

  expect([...seen, timer.isRunning()]).toEqual([true, true, false]);
});

it('goes on after a callback that throws, with a delay that is computed for each run', () => {
  class Slowing extends Timer {
    private factor = 0;
    protected override computeTimeout(ms: number): number {
      return ms * ++this.factor;
    }
  }
  const runs: number[] = [];
  new Slowing(true).start(() => {
    if (runs.push(Date.now()) === 1) throw new Error('broken');
  }, 100);

  expect(() => vi.advanceTimersByTime(100)).toThrow('broken');
  vi.advanceTimersByTime(500);
  expect(runs).toEqual([100, 300, 600]);
});
