import { useRef } from 'react';
import { useEventListener } from '../../foundation/hooks/useEventListener';
import { useFunction } from '../../foundation/hooks/useFunction';
import { nativeActionEmitter } from '../input/nativeActionEmitter';
import { NativeActionCaptureEvent } from '../input/nativeActions';

/** Longer than the pause between two repeats. The release of a key is lost when the window loses the keyboard. */
const HOLD_MS = 300;

/** Answers whether a key is repeating now. Content then jumps: slides would trail behind the focus. */
export function useIsKeyHeld(): () => boolean {
  const heldUntilMs = useRef(0);
  useEventListener(
    NativeActionCaptureEvent,
    ({ isRepeat }) => {
      heldUntilMs.current = isRepeat ? performance.now() + HOLD_MS : 0;
    },
    nativeActionEmitter,
  );
  return useFunction(() => performance.now() < heldUntilMs.current);
}
