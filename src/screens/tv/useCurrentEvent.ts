import { useEffect, useState } from 'react';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';

/** How often the progress moves on, and a missing programme is asked for again. */
const REFRESH_MS = 20 * SECOND_MS;

/** The programme that is on: `undefined` while it is looked up, `null` when the guide has none. */
export function useCurrentEvent(channel: ChannelObject): EventObject | null | undefined {
  const [found, setFound] = useState<{ channel: ChannelObject; event: EventObject | null }>();

  useEffect(() => {
    let isWanted = true;
    let cancelRefresh: (() => void) | undefined;
    const refresh = async () => {
      const event = await mw.catalog.getCurrentEvent(channel).catch(() => null);
      if (!isWanted) return;
      setFound({ channel, event });
      const leftMs = event ? event.end.getTime() - Date.now() + SECOND_MS : Infinity;
      cancelRefresh = startTimer(Math.min(REFRESH_MS, leftMs), () => void refresh());
    };
    void refresh();
    return () => {
      isWanted = false;
      cancelRefresh?.();
    };
  }, [channel]);

  return found?.channel === channel ? found.event : undefined;
}
