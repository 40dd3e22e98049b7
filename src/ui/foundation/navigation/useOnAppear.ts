import type { RefObject } from 'react';
import { useRef } from 'react';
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
