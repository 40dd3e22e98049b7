/*
 * Ties a handler for the hardware back button to the life of a component: it is registered in an
 * effect while active, and removed by that effect's cleanup. The layer and the surrounding popup's
 * slot go along with the registration. The component form exists because a hook reads only
 * providers above its own component.
 */
import { createContext, useContext, useEffect } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { BackLayer } from './BackLayer';
import type { BackListener, BackPress } from './ZorvanBackHandler';
import { ZorvanBackHandler } from './ZorvanBackHandler';

/** The slot of the popup around. */
export const BackPopupContext = createContext<string | undefined>(undefined);

/** A covered screen is not asked. */
export function useBackPressCapture(handler: BackListener, active = true, layer = BackLayer.Screen): void {
  const { isScreenFocused } = useIsScreenFocused();
  const popup = useContext(BackPopupContext);
  // Focus is checked when the press comes and isn't a dependency of the effect, so a covered
  // screen keeps its registration and its place in the order.
  const listener = useFunction((press: BackPress) => isScreenFocused && handler(press));
  useEffect(
    () =>
      active ? ZorvanBackHandler.addEventListener('hardwareBackPress', listener, { layer, popup }).remove : undefined,
    [listener, active, layer, popup],
  );
}

interface BackListenerProps {
  readonly layer: BackLayer;
  readonly onBack: BackListener;
}

/** For whoever draws the contexts that the listener needs. */
export function BackPressCapture({ layer, onBack }: BackListenerProps) {
  useBackPressCapture(onBack, true, layer);
  return null;
}
