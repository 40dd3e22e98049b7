import { createContext, useContext } from 'react';

export const ScreenFocusContext = createContext(true);

/** A covered screen stays mounted: it must stop its timers and key listeners. Outside a navigator nothing covers. */
export function useIsScreenFocused(): { readonly isScreenFocused: boolean } {
  return { isScreenFocused: useContext(ScreenFocusContext) };
}
