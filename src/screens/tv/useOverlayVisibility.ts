import { useEffect, useMemo, useState } from 'react';
import { SECOND_MS } from '../../core/time';
import { debounce } from '../../core/timers';

const SHOWN_FOR_MS = 5 * SECOND_MS;

/** The overlay goes some seconds after it was last asked for, but not while there is no picture to make room for. */
export function useOverlayVisibility(isPinned: boolean) {
  const [isShown, setIsShown] = useState(true);
  const controls = useMemo(() => {
    const hideLater = debounce(() => setIsShown(false), SHOWN_FOR_MS);
    const show = () => {
      setIsShown(true);
      hideLater();
    };
    return { show, hide: () => setIsShown(false), abort: hideLater.abort };
  }, []);

  useEffect(() => {
    if (!isPinned) controls.show();
    return controls.abort;
  }, [isPinned, controls]);

  return { isVisible: isShown || isPinned, show: controls.show, hide: controls.hide };
}
