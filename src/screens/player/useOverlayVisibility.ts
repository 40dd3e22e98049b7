import { useEffect, useRef, useState } from 'react';
import { SECOND_MS } from '../../core/time';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useTimer } from '../../ui/foundation/hooks/useTimer';

const SHOWN_FOR_MS = 5 * SECOND_MS;

/**
 * What lies over a picture goes some seconds after it was last asked for. Each reason to stay, such as a pause, brings it
 * up and holds it. A viewer who hides it all the same has it hidden until one of the reasons changes.
 */
export function useOverlayVisibility(...reasonsToStay: readonly boolean[]) {
  const [isVisible, setIsVisible] = useState(false);
  const isHeld = useRef(false);
  const hasReason = reasonsToStay.includes(true);
  const { setTimer, clearTimer } = useTimer();

  const hide = useFunction(() => {
    clearTimer();
    setIsVisible(false);
  });
  const show = useFunction(() => {
    setIsVisible(true);
    if (hasReason || isHeld.current) clearTimer();
    else setTimer(hide, SHOWN_FOR_MS);
  });
  const follow = useFunction((mustStay: boolean) => {
    if (mustStay || isVisible) show();
  });
  /** One more reason, for who learns of it later. */
  const setHidePrevented = useFunction((isPrevented: boolean) => {
    isHeld.current = isPrevented;
    follow(isPrevented);
  });

  const reasons = reasonsToStay.join();
  useEffect(() => follow(reasons.includes('true')), [reasons, follow]);

  return { isVisible, show, hide, setHidePrevented };
}
