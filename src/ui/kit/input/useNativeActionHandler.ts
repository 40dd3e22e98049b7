import { useEventListener } from '../../foundation/hooks/useEventListener';
import { nativeActionEmitter } from './nativeActionEmitter';
import type { NativeActionEvent, NativeActions } from './nativeActions';
import { KeyState } from './nativeActions';

interface NativeActionHandling {
  /** One action, or `NativeActionEvent` for all. */
  readonly actionType: NativeActions | typeof NativeActionEvent;
  readonly handler: (event: NativeActionEvent) => void;
  /** A command of the platform has no key state, and counts as `KeyUp`. */
  readonly requestedKeyState?: KeyState;
  readonly active?: boolean;
}

/** Listens on a covered screen too; `useNativeActionListener` doesn't. */
export function useNativeActionHandler({
  actionType,
  handler,
  requestedKeyState = KeyState.KeyUp,
  active,
}: NativeActionHandling): void {
  const listener = (event: NativeActionEvent) => {
    if ((event.keyState ?? KeyState.KeyUp) === requestedKeyState) handler(event);
  };
  useEventListener(actionType, listener, nativeActionEmitter, active);
}
