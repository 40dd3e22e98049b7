import { isNativeMobileApp } from '../../../platform/flags';
import { useFocusedScreenInfo } from '../hooks/useFocusedScreenInfo';
import type { ScreenInfo } from '../screenInfo';
import { PipModeState } from './PipModeState';
import { usePipModeState } from './usePipModeState';

function usePipDisabledScreenInfo(tag?: string, enabled = true): ScreenInfo {
  const isFullSize = usePipModeState() === PipModeState.Disabled;
  return useFocusedScreenInfo(tag, enabled && isFullSize);
}

/**
 * What a screen lays itself out by. It keeps its last size while the window is a picture in the picture, which only
 * the window of an installed application becomes.
 */
export const useScreenInfo = isNativeMobileApp ? usePipDisabledScreenInfo : useFocusedScreenInfo;
