import { useEffect } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import type { BackListener, BackPress } from './ZorvanBackHandler';
import { ZorvanBackHandler } from './ZorvanBackHandler';

/** Whoever became active last is asked first. A covered screen is not asked, but keeps its order. */
export function useBackPressCapture(handler: BackListener, active = true): void {
  const { isScreenFocused } = useIsScreenFocused();
  const listener = useFunction((press: BackPress) => isScreenFocused && handler(press));
  useEffect(
    () => (active ? ZorvanBackHandler.addEventListener('hardwareBackPress', listener).remove : undefined),
    [listener, active],
  );
}
