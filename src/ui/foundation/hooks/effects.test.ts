// @vitest-environment jsdom
import { describe, expect, it, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import type { MWModulesEmitterEvents } from '../../../core/mwEvents';
import { MWModulesEmitterEvent } from '../../../core/mwEvents';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { renderHook } from '../../../testing/render';
import { useChangeEffect } from './useChangeEffect';
import { useComparedMemo } from './useComparedMemo';
import { useEffectOnceWhen } from './useEffectOnceWhen';
import { useEventListener } from './useEventListener';
import { useLazyEffect } from './useLazyEffect';

// The first rerender passes an equal list in a new array, which must not run either effect again.
// The two hooks differ only at mount: `useChangeEffect` skips the run for the first list, and so
// has no cleanup for it when the list grows to 1,2,3.
it.each([
  { hook: useLazyEffect, expected: ['run 1,2', 'end 1,2', 'run 1,2,3', 'end 1,2,3', 'run 1,2', 'end 1,2'] },
  { hook: useChangeEffect, expected: ['run 1,2,3', 'end 1,2,3', 'run 1,2', 'end 1,2'] },
])('$hook.name follows a list that changes its length', ({ hook: useTestedEffect, expected }) => {
  const calls: string[] = [];
  const effectOf = (list: number[]) => () => {
    calls.push(`run ${list}`);
    return () => void calls.push(`end ${list}`);
  };
  // `effectOf` makes a new function at each render, so only the contents of the list can decide
  // whether the effect runs.
  const { rerender, unmount } = renderHook((list) => useTestedEffect(effectOf(list), list), { initialProps: [1, 2] });
  for (const list of [
    [1, 2],
    [1, 2, 3],
    [1, 2],
  ])
    rerender(list);
  unmount();
  expect(calls).toEqual(expected);
});

// The condition holds at steps 1 and 3. Step 1 uses up the single run, so step 3 adds nothing.
it('runs an effect once, the first time that its condition holds', () => {
  const runs: number[] = [];
  const { rerender } = renderHook((step) => useEffectOnceWhen(() => void runs.push(step), step % 2 === 1), {
    initialProps: 0,
  });
  for (const step of [1, 2, 3]) rerender(step);
  expect(runs).toEqual([1]);
});

it('keeps the identity of a recomputed value while it is equal', () => {
  const { result, rerender } = renderHook(
    (time: number) =>
      useComparedMemo(
        () => [Math.floor(time / 30)],
        [time],
        ([former], [next]) => former === next,
      ),
    { initialProps: 1 },
  );
  const first = result.current;
  rerender(29);
  expect(result.current).toBe(first);
  rerender(30);
  expect(result.current).toEqual([1]);
});

describe('useEventListener', () => {
  it('calls the latest handler, only while it is active and mounted', () => {
    const emitter = new EventEmitter<{ ping: [count: number] }>();
    const heard: string[] = [];
    // Each name brings a new handler, and the number heard is the index of the notification. Index
    // 2 is lost because the listener is inactive, index 3 because there is no emitter, and index 5
    // because the component is unmounted.
    const { rerender, unmount } = renderHook(
      (name) =>
        useEventListener('ping', (count) => heard.push(name + count), name === 'none' ? null : emitter, name !== 'off'),
      { initialProps: 'a' },
    );
    ['a', 'b', 'off', 'none', 'c'].forEach((name, index) => {
      rerender(name);
      emitter.notify('ping', index);
    });
    unmount();
    emitter.notify('ping', 5);
    expect(heard).toEqual(['a0', 'b1', 'c4']);
  });

  // A DOM target works like an emitter here: the second event comes after unmounting and must not
  // reach the handler.
  it('listens to the window', () => {
    const handler = vi.fn();
    const { unmount } = renderHook(() => useEventListener('hashchange', handler, window));
    window.dispatchEvent(new Event('hashchange'));
    unmount();
    window.dispatchEvent(new Event('hashchange'));
    expect(handler).toHaveBeenCalledOnce();
  });

  it.each(Object.values(MWModulesEmitterEvent))('hears "%s", and each event once after it', (renewal) => {
    const modulesEmitter = new EventEmitter<MWModulesEmitterEvents>();
    // The `ping` listeners are never handed `modulesEmitter`, so it has to reach them through this
    // binding.
    bindFakeMiddleware({ modulesEmitter });
    const [cleared, untouched] = [new EventEmitter<{ ping: [] }>(), new EventEmitter<{ ping: [] }>()];
    const heard: string[] = [];
    const { unmount } = renderHook(() => {
      useEventListener(renewal, () => heard.push('renewal'), modulesEmitter);
      useEventListener('ping', () => heard.push('cleared'), cleared);
      useEventListener('ping', () => heard.push('untouched'), untouched);
    });
    // `cleared` loses its listeners, and the renewal event must make the hook subscribe again.
    // `untouched` still has its listener, so a renewal that merely added another would be heard
    // twice.
    cleared.clear();
    modulesEmitter.notify(renewal);
    cleared.notify('ping');
    untouched.notify('ping');
    expect(heard).toEqual(['renewal', 'cleared', 'untouched']);

    unmount();
    // A renewal after unmounting must not bring the subscription back.
    modulesEmitter.notify(renewal);
    expect(cleared.hasListeners('ping')).toBe(false);
  });
});
