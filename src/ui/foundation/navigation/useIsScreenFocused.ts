import { createContext, useContext } from 'react';
import { doNothing } from '../../../core/stableDefaults';

/** False as soon as the screen, or any navigator around it, is out of sight. */
export const ScreenFocusContext = createContext(true);

/** The screen is out of sight because a stack has put another one over it, so that Back will bring it back. */
export const ScreenCoveredContext = createContext(false);

/** The screen calls it when it has shown what the viewer came for, so that others may have the processor. */
export const ScreenRestContext = createContext(doNothing);

const focusOf = (isFocused: boolean) => ({
  isScreenFocused: isFocused,
  isScreenBlurred: !isFocused,
});

export type ScreenFocus = Readonly<ReturnType<typeof focusOf>>;

const FOCUSED = focusOf(true);
const BLURRED = focusOf(false);

/** A covered screen stays mounted: it must stop its timers and key listeners. Outside a navigator nothing covers. */
export function useIsScreenFocused(): ScreenFocus {
  return useContext(ScreenFocusContext) ? FOCUSED : BLURRED;
}
