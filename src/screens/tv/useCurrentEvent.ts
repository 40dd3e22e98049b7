import { useEffect, useState } from 'react';
import { mw } from '../../core/mw';
import { broadcastNowMs } from '../../core/serverClock';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { ContentType } from '../../model/media/mediaTypes';
import { PlayerEvent } from '../../playback/playerEvents';

/** How often the progress moves on, and a missing programme is asked for again. */
const REFRESH_MS = 20 * SECOND_MS;

/**
 * The programme that is on, or the one to which the viewer has gone back on the channel: `undefined` while it is looked
 * up, `null` when the guide has none.
 */
export function useCurrentEvent(channel: ChannelObject | undefined): EventObject | null | undefined {
  const [found, setFound] = useState<{ channel: ChannelObject; event: EventObject | null }>();

  useEffect(() => {
    if (!channel) return;
    let isWanted = true;
    let cancelRefresh: (() => void) | undefined;
    const refresh = async () => {
      const event = await mw.catalog.getCurrentEvent(channel).catch(() => null);
      if (!isWanted) return;
      if (!isBehindLive(channel)) setFound({ channel, event });
      const leftMs = event ? event.end.getTime() - broadcastNowMs() + SECOND_MS : Infinity;
      cancelRefresh = startTimer(Math.min(REFRESH_MS, leftMs), () => void refresh());
    };
    void refresh();
    const stopFollowing = mw.players.main.on(PlayerEvent.MediaUpdate, (update) => {
      if (update?.event.channelId === channel.id) setFound({ channel, event: update.event });
    });
    return () => {
      isWanted = false;
      cancelRefresh?.();
      stopFollowing();
    };
  }, [channel]);

  return found?.channel === channel ? found?.event : undefined;
}

/** There the player says which programme it is in. */
function isBehindLive(channel: ChannelObject): boolean {
  const player = mw.players.main;
  return player.contentType === ContentType.NPLTV && channel.equals(player.getCurrentMedia());
}
