import type { Unsubscribe } from '../../core/EventEmitter';
import { SECOND_MS } from '../../core/time';
import { debounce } from '../../core/timers';
import type { NativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { isPress, NativeActionEvent, NativeActions } from '../../ui/kit/input/nativeActions';

const PRESSES = 7;
const LONGEST_PAUSE_MS = SECOND_MS;
const KEYS = [NativeActions.PlayPause, NativeActions.Pause];

/**
 * Calls back at the seventh press of Play/Pause in a row, and at no later one of the same row. Other keys end it, and
 * are listened to only while it lasts: moving through the screens costs nothing.
 */
export function listenForKeyRun(emitter: NativeActionEmitter, onComplete: () => void): Unsubscribe {
  let count = 0;
  let ignoreOthers: Unsubscribe | undefined;
  const endLater = debounce(end, LONGEST_PAUSE_MS);

  function end(): void {
    count = 0;
    endLater.abort();
    ignoreOthers?.();
    ignoreOthers = undefined;
  }
  const onPress = (event: NativeActionEvent) => {
    if (!isPress(event)) return;
    ignoreOthers ??= emitter.on(NativeActionEvent, (other) => {
      if (isPress(other) && !KEYS.includes(other.action)) end();
    });
    endLater();
    count += 1;
    if (count === PRESSES) onComplete();
  };
  const subscriptions = KEYS.map((key) => emitter.on(key, onPress));
  return () => {
    end();
    for (const unsubscribe of subscriptions) unsubscribe();
  };
}
