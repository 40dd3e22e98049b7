// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { CancelResponse } from '../../../core/cancellation';
import { delay } from '../../../core/timers';
import { act, advance, renderHook } from '../../../testing/render';
import { useAsyncCallback } from './useAsyncCallback';
import { useAsyncRequest } from './useAsyncRequest';
import { useAsyncState } from './useAsyncState';
import { useAsyncUpdater } from './useAsyncUpdater';
import { useAwaitLeadingPromise } from './useAwaitLeadingPromise';
import { useDisposableCallback } from './useDisposableCallback';
import { usePromiseDelegate } from './usePromiseDelegate';
import { useQueued } from './useQueued';
import { useSafeAwait } from './useSafeAwait';
import { useUnmountEffect } from './useUnmountEffect';
import { useWaitForStateChange } from './useWaitForStateChange';

beforeEach(() => void vi.useFakeTimers());

/** Answers its own duration, or fails after it when that is negative. */
const work = (ms: number) => delay(Math.abs(ms)).then(() => (ms < 0 ? Promise.reject(ms) : ms));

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
  const outcomes = [10, -10, 30, -30].map((ms) => watch(result.current(work(ms))));
  await advance(20);
  unmount();
  await advance(20);
  expect(outcomes).toEqual([{ result: 10 }, { error: -10 }, {}, {}]);
});

it('counts as unmounted already in a cleanup that was declared earlier', () => {
  const callback = vi.fn();
  renderHook(() => {
    useUnmountEffect(() => disposable());
    const disposable = useDisposableCallback(callback);
  }).unmount();
  expect(callback).not.toHaveBeenCalled();
});

it('cancels the lookup that a later one has overtaken', async () => {
  const { awaitLeadingPromise } = renderHook(useAwaitLeadingPromise).result.current;
  const outcomes = [10, 20].map((ms) => watch(awaitLeadingPromise(work(ms))));
  await advance(20);
  expect(outcomes).toEqual([{ error: expect.any(CancelResponse) }, { result: 20 }]);
});

it('shares a delegated promise until it is settled', async () => {
  const { getPromise, rejectPromise, isPromiseCreated } = renderHook(usePromiseDelegate).result.current;
  const first = getPromise();
  expect(getPromise()).toBe(first);
  rejectPromise('no');
  await expect(first).rejects.toBe('no');
  expect(isPromiseCreated()).toBe(false);
  expect(getPromise()).not.toBe(first);
});

it('runs queued calls in turn, past a failure, and none that waits at unmount', async () => {
  const operation = vi.fn(work);
  const { result, unmount } = renderHook(() => useQueued(operation));
  const outcomes = [-10, 20, 30, 40].map((ms) => watch(result.current(ms)));
  await advance(35);
  expect(result.current.getSize()).toBe(2);
  unmount();
  await advance(100);
  expect(outcomes).toEqual([{ error: -10 }, { result: 20 }, {}, {}]);
  expect(operation).toHaveBeenCalledTimes(3);
});

it('stores no slow answer over a newer one', async () => {
  const durations = [50, 10];
  const { result } = renderHook(() => ({
    updater: useAsyncUpdater(() => work(durations.shift() ?? 0)),
    holder: useAsyncState<number>(),
  }));
  act(() => {
    void result.current.updater.update();
    for (const ms of [50, 10]) void result.current.holder.setState(work(ms));
  });
  expect(result.current).toMatchObject({ updater: { loading: true }, holder: { loading: true } });
  await advance(50);
  expect(result.current).toMatchObject({
    updater: { state: 10, loading: false },
    holder: { state: 10, loading: false },
  });
});

it('requests while enabled, keeps the old data meanwhile, and drops replaced requests', async () => {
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
  act(() => void result.current.callback(10));
  expect(result.current).toMatchObject({ isLoading: true, error: null });
  await advance(10);
  expect(result.current).toMatchObject({ isLoading: false, isSuccess: true });
});

it('waits for a change to the target, within its time', async () => {
  const { result, rerender } = renderHook((value) => useWaitForStateChange(value, 5000), { initialProps: 'b' });
  const waitFor = result.current;
  const outcomes = [waitFor('a'), waitFor('a'), waitFor('b'), waitFor('c', 0)].map(watch);
  rerender('a');
  await advance(5000);
  expect(outcomes.map(Object.keys)).toEqual([['result'], ['result'], ['error'], []]);
});
