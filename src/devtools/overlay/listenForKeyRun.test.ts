import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { NativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { KeyState, NativeActionEvent, NativeActions } from '../../ui/kit/input/nativeActions';
import { listenForKeyRun } from './listenForKeyRun';

const { PlayPause, Pause, Left } = NativeActions;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const seven = (action: NativeActions) => Array<NativeActions>(7).fill(action);

it.each<[string, steps: readonly (NativeActions | number)[], openings: number]>([
  ['seven presses', seven(PlayPause), 1],
  ['one too few', seven(PlayPause).slice(1), 0],
  ['a key of its own for pausing', [...seven(Pause).slice(1), PlayPause], 1],
  ['a press of each second', seven(PlayPause).flatMap((key) => [key, 999]), 1],
  ['a pause before the last one', [...seven(PlayPause).slice(1), 1001, PlayPause], 0],
  ['an arrow between them', [PlayPause, Left, ...seven(PlayPause).slice(1)], 0],
  ['a row that goes on', [...seven(PlayPause), ...seven(PlayPause)], 1],
  ['two rows', [...seven(PlayPause), 1001, ...seven(PlayPause)], 2],
])('%s', (_, steps, openings) => {
  const emitter = new NativeActionEmitter();
  const open = vi.fn();
  const stop = listenForKeyRun(emitter, open);
  for (const step of steps) {
    if (typeof step === 'number' && step > 9) vi.advanceTimersByTime(step);
    else {
      emitter.pushNativeAction(step, KeyState.KeyDown);
      emitter.pushNativeAction(step, KeyState.KeyUp);
    }
  }
  expect(open).toHaveBeenCalledTimes(openings);
  vi.advanceTimersByTime(1001);
  expect(emitter.hasListeners(NativeActionEvent), 'other keys cost nothing').toBe(false);
  stop();
  expect(emitter.hasListeners(PlayPause)).toBe(false);
});
