import { useContext, useRef } from 'react';
import { useFunction } from '../hooks/useFunction';
import { ScreenCoveredContext, useIsScreenFocused } from './useIsScreenFocused';

/** Tells whether the screen last appeared because the viewer came back to it, and not by a choice in a menu. */
export function useIsNavigationGoBackTriggered(): () => Promise<boolean> {
  const { isScreenBlurred } = useIsScreenFocused();
  const isCovered = useContext(ScreenCoveredContext);
  const wasCovered = useRef(false);
  if (isScreenBlurred) wasCovered.current = isCovered;
  return useFunction(async () => wasCovered.current);
}
