// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { delay } from '../../../core/timers';
import { act, advance, renderHook } from '../../../testing/render';
import { useAsyncCallback } from './useAsyncCallback';
import { useAsyncRequest } from './useAsyncRequest';
import { useAsyncUpdater } from './useAsyncUpdater';
import { useDisposableCallback } from './useDisposableCallback';
import { useSafeAwait } from './useSafeAwait';
import { useUnmountEffect } from './useUnmountEffect';

// The mocked clock stands still until a test advances it, so the durations below decide the order
// of the outcomes exactly.
beforeEach(() => void vi.useFakeTimers());

/** Answers its own duration, or fails after it when that is negative. */
const work = (ms: number) => delay(Math.abs(ms)).then(() => (ms < 0 ? Promise.reject(ms) : ms));

/**
 * Notes how a promise settles, and handles its rejection so that none goes unhandled. An object
 * that stays `{}` means that the promise is still pending.
 */
function watch(promise: Promise<unknown>) {
  const seen: { result?: unknown; error?: unknown } = {};
  promise.then(
    (result) => Object.assign(seen, { result }),
    (error) => Object.assign(seen, { error }),
  );
  return seen;
}

it('delivers outcomes while mounted, and none afterwards', async () => {
  const { result, unmount } = renderHook(useSafeAwait);
  // The unmount comes at 20 ms, between the outcomes at 10 ms and those due at 30 ms. By 40 ms the
  // later two would have settled, yet neither a result nor an error may arrive.
  const outcomes = [10, -10, 30, -30].map((ms) => watch(result.current(work(ms))));
  await advance(20);
  unmount();
  await advance(20);
  expect(outcomes).toEqual([{ result: 10 }, { error: -10 }, {}, {}]);
});

it('counts as unmounted already in a cleanup that was declared earlier', () => {
  const callback = vi.fn();
  renderHook(() => {
    // Cleanups run in the order of declaration, so this one calls `disposable` before the cleanups
    // of the hook below it. The call must already be ignored at that point.
    useUnmountEffect(() => disposable());
    const disposable = useDisposableCallback(callback);
  }).unmount();
  expect(callback).not.toHaveBeenCalled();
});

it('stores no slow answer over a newer one', async () => {
  // The load at mount takes 50 ms and the update 10 ms. The newer answer is stored first, and the
  // older one, arriving at 50 ms, must not replace it.
  const durations = [50, 10];
  const { result } = renderHook(() => useAsyncUpdater(() => work(durations.shift() ?? 0)));
  act(() => void result.current.update());
  expect(result.current.loading).toBe(true);
  await advance(50);
  expect(result.current).toMatchObject({ state: 10, loading: false });
});

it('requests while enabled, keeps the old data meanwhile, and drops replaced requests', async () => {
  // A duration of 0 stands for a disabled request.
  const { result, rerender } = renderHook((ms) => useAsyncRequest(() => work(ms), [ms], { enabled: ms !== 0 }), {
    initialProps: 0,
  });
  expect(result.current).toEqual({ isLoading: false });
  rerender(50);
  rerender(10);
  await advance(50);
  expect(result.current).toEqual({ isLoading: false, data: 10 });
  rerender(-10);
  expect(result.current).toEqual({ isLoading: true, data: 10 });
  await advance(10);
  expect(result.current).toEqual({ isLoading: false, error: -10 });
  // The request for 10 is switched off before it answers, so loading ends without data, and the
  // earlier error is gone too.
  rerender(10);
  rerender(0);
  await advance(10);
  expect(result.current).toEqual({ isLoading: false });
});

it("shows an operation's failure as state, never as a rejection", async () => {
  const { result } = renderHook(() => useAsyncCallback(work));
  await act(async () => {
    const failed = result.current.callback(-10);
    await vi.advanceTimersByTimeAsync(10);
    expect(await failed).toBeUndefined();
  });
  expect(result.current).toMatchObject({ isLoading: false, error: -10, isSuccess: false });
  // A new call clears the former error at once, before its own outcome is known.
  act(() => void result.current.callback(10));
  expect(result.current).toMatchObject({ isLoading: true, error: null });
  await advance(10);
  expect(result.current).toMatchObject({ isLoading: false, isSuccess: true });
});
