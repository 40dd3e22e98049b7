import { useDebugValue } from 'react';
import { useIsScreenFocused } from '../navigation/useIsScreenFocused';
import type { ScreenInfo } from '../screenInfo';
import { getScreenInfo, onScreenResize } from '../screenInfo';
import { useExternalValue } from './useExternalValue';

/** Stands still while it is not `active` or its screen is covered, and catches up afterwards. */
export function useFocusedScreenInfo(tag?: string, active = true): ScreenInfo {
  useDebugValue(tag);
  const { isScreenFocused } = useIsScreenFocused();
  return useExternalValue(onScreenResize, getScreenInfo, active && isScreenFocused);
}
