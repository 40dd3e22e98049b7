import { createContext, useContext } from 'react';
import { useChangeEffect } from '../hooks/useChangeEffect';

interface Options {
  readonly debugName?: string;
}

/** The tab around the screen is in front, whichever of its screens that shows. */
export const StackFocusContext = createContext(true);

function useIsStackFocused(_options?: Options): boolean {
  return useContext(StackFocusContext);
}

/** Calls back when the viewer goes to another tab. What happens within the tab doesn't count. */
export function useOnStackBlurred(handler: () => void, options?: Options): void {
  const isStackFocused = useIsStackFocused(options);
  useChangeEffect(() => {
    if (!isStackFocused) handler();
  }, [isStackFocused]);
}
