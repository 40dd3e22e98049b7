import type { RefObject } from 'react';
import { useRef } from 'react';
import { useFunction } from '../hooks/useFunction';
import { useLazyEffect } from '../hooks/useLazyEffect';
import { useIsScreenFocused } from './useIsScreenFocused';

/** Calls back each time the screen comes into view, also at mount. The reference is true while it is shown. */
export function useOnAppear(callback?: () => void): Readonly<RefObject<boolean>> {
  const { isScreenFocused } = useIsScreenFocused();
  const isShown = useRef(false);
  useLazyEffect(() => {
    if (!isScreenFocused) return;
    isShown.current = true;
    callback?.();
    return () => {
      isShown.current = false;
    };
  }, [isScreenFocused]);
  return isShown;
}

/** Calls back each time the screen goes out of view, also when it is closed. A screen is never half hidden. */
export function useOnDisappear(callback: (isHidden: boolean) => void): void {
  const { isScreenFocused } = useIsScreenFocused();
  const onDisappear = useFunction(() => void callback(true));
  useLazyEffect(() => (isScreenFocused ? onDisappear : undefined), [isScreenFocused]);
}
