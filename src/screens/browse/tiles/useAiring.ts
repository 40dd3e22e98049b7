import { useEffect, useReducer } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { isChannel, isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { Swimlane } from '../data/Swimlane';
import { useNowMs } from '../now';

export interface Airing {
  readonly channel?: ChannelObject;
  readonly event?: EventObject;
}

/** By a row's item, so that a tile that is mounted again shows its programme in its first frame. */
const currentEvents = new WeakMap<MediaObject, EventObject>();

/**
 * The channel and the programme that an item stands for. A channel, and a programme of an "on now" row, follow the
 * guide; while that doesn't know what is on, there is only the channel.
 */
export function findAiring(media: MediaObject, isOnNow = false): Airing {
  const ownEvent = isEvent(media) ? media : undefined;
  const channel = isChannel(media) ? media : ownEvent && mw.catalog.getChannelById(ownEvent.channelId);
  if (!channel || (ownEvent && !(isOnNow && ownEvent.isPast))) return { channel, event: ownEvent };
  const lastKnown = currentEvents.get(media);
  return { channel, event: lastKnown?.isNow ? lastKnown : undefined };
}

/** Moves on with the guide, which it asks for what it doesn't know yet. */
export function useAiring(media: MediaObject, isOnNow: boolean): Airing {
  const nowMs = useNowMs();
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const airing = findAiring(media, isOnNow);
  const { channel, event } = airing;
  const channelToAsk = event || channel?.isVirtual ? undefined : channel;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a guide that had no answer is asked again at each beat
  useEffect(() => {
    if (!channelToAsk) return;
    mw.catalog.getCurrentEvent(channelToAsk).then(
      (current) => {
        currentEvents.set(media, current);
        redraw();
      },
      (error: unknown) => Log.info('CurrentEventTile', 'Failed to get current event from channel', channelToAsk, error),
    );
  }, [media, channelToAsk, nowMs]);

  return airing;
}

/** The channel on which a tile's media is on air. */
export function findLiveChannelId(media: MediaObject, { isOnNow }: Partial<Swimlane>): string | undefined {
  if (isChannel(media)) return media.id;
  // In an "on now" row the tile of a programme that has ended shows the one that followed it.
  return isEvent(media) && (media.isNow || (isOnNow && media.isPast)) ? media.channelId : undefined;
}
