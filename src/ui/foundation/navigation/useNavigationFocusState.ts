/*
 * Turns the focus of the surrounding screen, a pair of opposite flags, into a single
 * NavigationFocusState member.
 */
import { NavigationFocusState } from './NavigationFocusState';
import { useIsScreenFocused } from './useIsScreenFocused';

export function useNavigationFocusState(): NavigationFocusState {
  return useIsScreenFocused().isScreenFocused ? NavigationFocusState.IsFocused : NavigationFocusState.IsBlurred;
}
