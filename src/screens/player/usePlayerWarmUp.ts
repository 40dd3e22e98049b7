import { useEffect } from 'react';
import { mw } from '../../core/mw';
import { debounce } from '../../core/timers';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';

const IDLE_MS = 1500;

/** Gets the player ready in the first pause between keys: on a television that holds the script for most of a second. */
export function usePlayerWarmUp(isScreenDrawn: boolean): void {
  useEffect(() => {
    if (!isScreenDrawn) return;
    const warmUp = debounce(() => {
      stopListening();
      mw.players.warmUp();
    }, IDLE_MS);
    const stopListening = nativeActionEmitter.on('NativeActionEvent', () => warmUp());
    warmUp();
    return () => {
      stopListening();
      warmUp.abort();
    };
  }, [isScreenDrawn]);
}
