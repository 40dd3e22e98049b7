import { useDebugValue } from 'react';
import type { Orientation } from '../screenInfo';
import { getScreenInfo, onScreenResize } from '../screenInfo';
import { useExternalValue } from './useExternalValue';

/** Renders again on a rotation while `active`, not on other changes of size. */
export function useScreenOrientation(tag?: string, active = true): Orientation {
  useDebugValue(tag);
  return useExternalValue(onScreenResize, () => getScreenInfo().orientation, active);
}
