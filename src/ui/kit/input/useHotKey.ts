import { useRef } from 'react';
import { focusManager } from '../focus/FocusManager';
import type { NativeActions } from './nativeActions';
import { useNativeActionListener } from './useNativeActionListener';

/** For a `FocusSwitch`: a further key presses what has the focus below it, as OK does. */
export function useHotKey(action: NativeActions, isOn = true) {
  const hasFocus = useRef(false);
  useNativeActionListener(action, () => {
    if (hasFocus.current && isOn) focusManager.press();
  });
  return {
    onFocusEnter() {
      hasFocus.current = true;
    },
    onFocusEscape() {
      hasFocus.current = false;
    },
  };
}
