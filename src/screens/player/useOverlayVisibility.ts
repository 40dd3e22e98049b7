import { useEffect, useState } from 'react';
import { SECOND_MS } from '../../core/time';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useTimer } from '../../ui/foundation/hooks/useTimer';

const SHOWN_FOR_MS = 5 * SECOND_MS;

/** The overlay goes some seconds after it was last asked for, but not while there is no picture to make room for. */
export function useOverlayVisibility(isPinned: boolean) {
  const [isShown, setIsShown] = useState(true);
  const { setTimer, clearTimer } = useTimer();
  const hide = useFunction(() => setIsShown(false));
  const show = useFunction(() => {
    setIsShown(true);
    setTimer(hide, SHOWN_FOR_MS);
  });

  useEffect(() => (isPinned ? clearTimer() : show()), [isPinned, clearTimer, show]);

  return { isVisible: isShown || isPinned, show, hide };
}
