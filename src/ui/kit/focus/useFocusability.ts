import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';

/** False in a covered screen. */
export function useFocusability(): boolean {
  return useIsScreenFocused().isScreenFocused;
}
