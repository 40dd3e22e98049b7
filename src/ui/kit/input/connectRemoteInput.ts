import type { Unsubscribe } from '../../../core/EventEmitter';
import { focusManager } from '../focus/FocusManager';
import { keyboardApi } from './keyboardApi';
import { nativeActionEmitter } from './nativeActionEmitter';
import type { NativeActionEvent } from './nativeActions';
import { defaultNavigationKeyState, findDirection, isPress, NativeActions } from './nativeActions';
import { RemoteKeys } from './RemoteKeys';
import { ZorvanBackHandler } from './ZorvanBackHandler';

function route(event: NativeActionEvent): void {
  const direction = findDirection(event.action);
  if (direction && event.keyState === defaultNavigationKeyState) focusManager.move(direction, event.isRepeat);
  else if (event.action === NativeActions.Ok && isPress(event)) focusManager.press();
  else if (event.action === NativeActions.Back) ZorvanBackHandler.onBackAction(event);
}

/** Turns the window's keys into actions, and leads arrows and OK to the focus engine and Back to its listeners. */
export function connectRemoteInput(): Unsubscribe {
  const keys = new RemoteKeys(nativeActionEmitter, {
    requestFrame: (callback) => requestAnimationFrame(callback),
    isEditingText: keyboardApi.isKeyboardFocused,
  });

  const stopRouting = nativeActionEmitter.on('unconsumed', route);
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
