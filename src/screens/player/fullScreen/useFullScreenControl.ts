import { useEffect, useSyncExternalStore } from 'react';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { NativeActions } from '../../../ui/kit/input/nativeActions';
import { useNativeActionListener } from '../../../ui/kit/input/useNativeActionListener';
import type { FullScreenState } from './FullScreenControl';
import { fullScreenControl } from './FullScreenControl';

const subscribe = (notify: () => void) => fullScreenControl.on('change', notify);

export function useFullScreenControl(): FullScreenState {
  return useSyncExternalStore(subscribe, fullScreenControl.getState);
}

/** For a screen whose picture may have the whole display. To leave the screen is to leave that mode. */
export function useEnableFullScreenControlOnAppear(): void {
  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => (isScreenFocused ? fullScreenControl.enable() : undefined), [isScreenFocused]);
  useNativeActionListener(NativeActions.FullScreen, fullScreenControl.toggleFullScreenMode);
}
