import { useEffect } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import type { BackListener } from './ZorvanBackHandler';
import { ZorvanBackHandler } from './ZorvanBackHandler';

/** Whoever became active last is asked first. A covered screen is not asked. */
export function useBackPressCapture(handler: BackListener, active = true): void {
  const listener = useFunction(handler);
  const isListening = useIsScreenFocused().isScreenFocused && active;
  useEffect(
    () => (isListening ? ZorvanBackHandler.addEventListener('hardwareBackPress', listener).remove : undefined),
    [listener, isListening],
  );
}
