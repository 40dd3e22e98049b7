import { useEffect } from 'react';
import { debounce } from '../../../core/timers';
import { nativeActionEmitter } from './nativeActionEmitter';

/** Each time `isDue` turns true, runs `action` once, as soon as no key has come for `pauseMs`. Keep `action` stable. */
export function useFirstPause(isDue: boolean, pauseMs: number, action: () => void): void {
  useEffect(() => {
    if (!isDue) return;
    const afterPause = debounce(() => {
      stopListening();
      action();
    }, pauseMs);
    const stopListening = nativeActionEmitter.on('NativeActionEvent', () => afterPause());
    afterPause();
    return () => {
      stopListening();
      afterPause.abort();
    };
  }, [isDue, pauseMs, action]);
}
