import { useLayoutEffect } from 'react';

// A variable of the document, so that its lists need no script for it. `swimlane.css` reads it too.
const NAME = '--floater-space';

/** What a small picture over the screens covers above the tab bar. What scrolls ends clear of it. */
export const floaterSpace = `var(${NAME}, 0px)`;

export function useFloaterSpace(height: number): void {
  useLayoutEffect(() => {
    const { style } = document.documentElement;
    style.setProperty(NAME, `${height}px`);
    return () => void style.removeProperty(NAME);
  }, [height]);
}
