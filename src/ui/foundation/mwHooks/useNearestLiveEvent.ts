import { useEffect, useState } from 'react';
import { maxBy } from '../../../core/lists';
import { broadcastNowMs } from '../../../core/serverClock';
import { startTimer } from '../../../core/timers';
import type { EventObject } from '../../../model/media/EventObject';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';

/** Of the programmes that are on, the one that ends first. The list is read again then, and for a new `getMedia`. */
export function useNearestLiveEvent(getMedia: () => readonly MediaObject[]): EventObject | null {
  const [nearest, setNearest] = useState<EventObject | null>(null);
  useEffect(() => {
    let cancel: (() => void) | undefined;
    const choose = () => {
      const running = getMedia()
        .filter(isEvent)
        .filter(({ isNow }) => isNow);
      const event = maxBy(running, (candidate, best) => candidate.end < best.end);
      setNearest(event ?? null);
      // A programme still counts as on at the very moment of its end.
      if (event) cancel = startTimer(Math.max(0, event.end.getTime() - broadcastNowMs()) + 1, choose);
    };
    choose();
    return () => cancel?.();
  }, [getMedia]);
  return nearest;
}
