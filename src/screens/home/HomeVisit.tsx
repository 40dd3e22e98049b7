import { useRef } from 'react';
import { mw } from '../../core/mw';
import { MINUTE_MS } from '../../core/time';
import { useAppState } from '../../ui/foundation/hooks/useAppState';
import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { useIsStackFocused } from '../../ui/foundation/navigation/useIsStackFocused';
import { InactivityPopup } from '../../ui/frame/inactivity/InactivityPopup';

export interface HomeVisitProps {
  restart(): void;
}

/** Looks after a viewer who stays for long, and builds the page anew for one who comes back after a long time. */
export function HomeVisit({ restart }: HomeVisitProps) {
  const isStackFocused = useIsStackFocused();
  const isInSight = useAppState() !== 'background' && isStackFocused;
  const builtMs = useRef(Date.now());
  useChangeEffect(() => {
    const freshMs = mw.configuration.homeScreenComponentsCacheTimeInMinutes * MINUTE_MS;
    if (!isInSight || Date.now() - builtMs.current < freshMs) return;
    builtMs.current = Date.now();
    restart();
  }, [isInSight]);
  return <InactivityPopup />;
}
