// @vitest-environment jsdom
import { StrictMode, useEffect } from 'react';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { DAY_MS, MINUTE_MS } from '../../../core/time';
import { act, advance, renderHook } from '../../../testing/render';
import { useCountdown } from './useCountdown';
import { useDebounce } from './useDebounce';
import { useDelayedLoading } from './useDelayedLoading';
import { useThrottle } from './useThrottle';
import { useTimer } from './useTimer';

// `Date.now()` moves with the mocked timers, so the run times measured below are exact.
beforeEach(() => void vi.useFakeTimers());

// `setTimeout` holds at most 2,147,483,647 ms, about 24.8 days, so 30 days need more than one
// native timer. `replaced` never runs at 10 ms because the next `setTimer` takes its place.
it('fires a timer of 30 days once, at 30 days, unless it is cancelled between', async () => {
  const { setTimer, clearTimer } = renderHook(useTimer).result.current;
  const [replaced, callback] = [vi.fn(), vi.fn()];
  setTimer(replaced, 10);
  setTimer(callback, 30 * DAY_MS);
  await advance(30 * DAY_MS - 1);
  expect(callback).not.toHaveBeenCalled();
  await advance(1);
  expect(callback).toHaveBeenCalledOnce();

  setTimer(replaced, 30 * DAY_MS);
  // 26 days lie beyond the longest native timer, so `clearTimer` has to stop a follow-up timer,
  // not just the first one.
  await advance(26 * DAY_MS);
  clearTimer();
  await advance(60 * DAY_MS);
  expect([replaced.mock.calls, callback.mock.calls]).toEqual([[], [[]]]);
});

describe('useCountdown', () => {
  it('skips numbers after a late tick, and still ends on time', async () => {
    const onFinish = vi.fn();
    const { result } = renderHook(() => useCountdown({ onFinish }));
    act(() => result.current.startCounting(60));
    await advance(1000);
    expect(result.current.count).toBe(59);
    // The clock jumps without firing the pending tick. That tick comes 6300 ms after the start,
    // with 53,700 ms left, which rounds to 54. The end still falls at 60,000 ms.
    vi.setSystemTime(Date.now() + 4300);
    await advance(1000);
    expect(result.current.count).toBe(54);
    await advance(60_000 - 6300 - 1);
    expect(result.current).toMatchObject({ count: 1, counting: true });
    await advance(1);
    expect(result.current).toMatchObject({ count: 0, counting: false });
    expect(onFinish).toHaveBeenCalledOnce();
  });

  it('keeps its count when it is stopped, and finishes at once from 0', async () => {
    const onFinish = vi.fn();
    const { result } = renderHook(() => useCountdown({ onFinish }));
    act(() => result.current.startCounting(42));
    act(() => result.current.stopCounting());
    await advance(MINUTE_MS);
    expect([result.current.count, onFinish.mock.calls.length]).toEqual([42, 0]);
    // Counting from 0 needs no timer: `onFinish` runs within the call.
    act(() => result.current.startCounting(0));
    expect(onFinish).toHaveBeenCalledOnce();
  });
});

it('shows loading only for work that outlasts the delay', async () => {
  const { result } = renderHook(() => useDelayedLoading(300));
  result.current.startLoading();
  await advance(299);
  act(result.current.stopLoading);
  // The second start begins a new delay. Although 598 ms have passed in all, only 299 of them
  // count.
  result.current.startLoading();
  await advance(299);
  expect(result.current.loading).toBe(false);
  await advance(1);
  expect(result.current.loading).toBe(true);
});

type Limited = (callback: (atMs: number) => void) => (atMs: number) => unknown;

// Each expected entry reads as the value passed, then the time of its run. Calls come at 0, 60,
// 120, 500 and 510 ms. The debounce waits until 220 for the first burst, and the trailing throttle
// runs its held calls at 100 and 200. Unmounting at 510 drops what is still pending.
it.each<[string, Limited, string[]]>([
  ['a debounce', (callback) => useDebounce(callback, 100), ['120@220']],
  ['a throttle', (callback) => useThrottle(callback, 100), ['0@0', '120@120', '500@500']],
  [
    'a trailing throttle',
    (callback) => useThrottle(callback, 100, { trailing: true }),
    ['0@0', '60@100', '120@200', '500@500'],
  ],
])('%s thins out calls, keeps its identity, and ends at unmount', async (_, useLimited, expected) => {
  const runs: string[] = [];
  const startMs = Date.now();
  const { result, rerender, unmount } = renderHook(() =>
    useLimited((atMs) => runs.push(`${atMs}@${Date.now() - startMs}`)),
  );
  const limited = result.current;
  for (const atMs of [0, 60, 120, 500, 510]) {
    await advance(startMs + atMs - Date.now());
    limited(atMs);
    // Every render passes a new inline callback, yet the limited function must remain the same
    // one.
    rerender();
  }
  expect(result.current).toBe(limited);
  unmount();
  await advance(1000);
  expect(runs).toEqual(expected);
});

// Strict Mode runs the effects, their cleanups and the effects again at mount, so a cleanup must
// not end the throttle for good. The 100 ms let the window opened by the effect pass.
it('throttles on after React has run its cleanups and kept the component', async () => {
  const callback = vi.fn();
  const { result } = renderHook(
    () => {
      const throttled = useThrottle(callback, 100);
      useEffect(() => void throttled(), [throttled]);
      return throttled;
    },
    { wrapper: StrictMode },
  );
  await advance(100);
  callback.mockClear();
  result.current();
  expect(callback).toHaveBeenCalledOnce();
});

it('shares one pending call and its result between a debounce and its variant', async () => {
  const callback = vi.fn((value: number) => value * 2);
  const debounced = renderHook(() => useDebounce(callback, 100)).result.current;
  // The variant's call replaces the 100 ms wait by its own 10 ms. The callback runs once, with 2,
  // and both callers receive 4.
  const results = Promise.all([debounced(1), debounced.withConfig({ delay: 10 })(2)]);
  await advance(10);
  expect(await results).toEqual([4, 4]);
  void debounced.withConfig({ delay: 10 })(3);
  // `abort` on the original also drops the call that was made through a variant.
  debounced.abort();
  await advance(1000);
  expect(callback).toHaveBeenCalledOnce();
});
