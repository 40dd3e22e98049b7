import { createContext, useContext } from 'react';
import { useChangeEffect } from '../hooks/useChangeEffect';

/** The tab around the screen is in front, whichever of its screens that shows. */
export const StackFocusContext = createContext(true);

/** Calls back when the viewer goes to another tab. What happens within the tab doesn't count. */
export function useOnStackBlurred(handler: () => void): void {
  const isStackFocused = useContext(StackFocusContext);
  useChangeEffect(() => {
    if (!isStackFocused) handler();
  }, [isStackFocused]);
}
