import { createContext } from 'react';

/** Tells whether the viewer could follow an element's animation just now. */
export const IsWatchedContext = createContext<(element: Element) => boolean>(() => true);
