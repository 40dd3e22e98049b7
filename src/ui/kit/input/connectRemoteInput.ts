import type { Unsubscribe } from '../../../core/EventEmitter';
import { focusManager } from '../focus/FocusManager';
import { keyboardApi } from './keyboardApi';
import { nativeActionEmitter } from './nativeActionEmitter';
import type { NativeActionEvent } from './nativeActions';
import { defaultNavigationKeyState, findDirection, KeyState, NativeActions } from './nativeActions';
import { RemoteKeys } from './RemoteKeys';
import { ZorvanBackHandler } from './ZorvanBackHandler';

/** Leads arrows and OK to the focus engine, and Back to its listeners and at last to `onUnhandledBack`. */
export function connectRemoteInput(onUnhandledBack: () => void): Unsubscribe {
  const route = ({ action, keyState, isRepeat }: NativeActionEvent) => {
    const direction = findDirection(action);
    if (direction && keyState === defaultNavigationKeyState) focusManager.move(direction, isRepeat);
    if (keyState !== KeyState.KeyUp) return;
    if (action === NativeActions.Ok) focusManager.press();
    if (action === NativeActions.Back && !ZorvanBackHandler.handleBack()) onUnhandledBack();
  };
  const keys = new RemoteKeys(nativeActionEmitter, {
    requestFrame: (callback) => requestAnimationFrame(callback),
    isEditingText: keyboardApi.isKeyboardFocused,
  });

  const stopRouting = nativeActionEmitter.on('NativeActionEvent', route);
  // While capturing, because a text input lets no key bubble.
  window.addEventListener('keydown', keys.onKeyDown, true);
  window.addEventListener('keyup', keys.onKeyUp, true);
  window.addEventListener('blur', keys.onBlur);
  return () => {
    stopRouting();
    window.removeEventListener('keydown', keys.onKeyDown, true);
    window.removeEventListener('keyup', keys.onKeyUp, true);
    window.removeEventListener('blur', keys.onBlur);
  };
}
