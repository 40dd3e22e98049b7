import { useFunction } from '../../foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { focusManager } from './FocusManager';
import type { FocusLeafNode } from './focusNodes';

/** False in a covered screen. */
export function useFocusability(): boolean {
  return useIsScreenFocused().isScreenFocused;
}

export function useForceFocus() {
  const isFocusable = useFocusability();
  const canForceFocus = useFunction(() => isFocusable);
  const forceFocus = useFunction((leaf: FocusLeafNode) => ({ success: isFocusable && focusManager.focus(leaf) }));
  return { forceFocus, canForceFocus };
}
