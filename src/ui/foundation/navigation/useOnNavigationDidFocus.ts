import { useEffect } from 'react';
import { useIsScreenFocused } from './useIsScreenFocused';

/** Calls back when the screen comes into view, and while it is in view for each new `callback`. */
export function useOnNavigationDidFocus(callback: () => void): void {
  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => {
    if (isScreenFocused) callback();
  }, [isScreenFocused, callback]);
}
