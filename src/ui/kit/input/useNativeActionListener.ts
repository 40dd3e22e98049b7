import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import type { NativeActionEvent, NativeActions } from './nativeActions';
import { KeyState } from './nativeActions';
import { useNativeActionHandler } from './useNativeActionHandler';

/**
 * For keys that belong to a whole screen, such as the channel keys; silent while the screen is covered. Arrows and OK
 * belong to the focused leaf (`useFocusLeaf`). `KeyDown` repeats while the key is held, `KeyUp` comes once a press.
 */
export function useNativeActionListener(
  action: NativeActions,
  handler: (event: NativeActionEvent) => void,
  { active = true, keyState = KeyState.KeyUp } = {},
): void {
  const { isScreenFocused } = useIsScreenFocused();
  useNativeActionHandler({
    actionType: action,
    handler,
    requestedKeyState: keyState,
    active: active && isScreenFocused,
  });
}
