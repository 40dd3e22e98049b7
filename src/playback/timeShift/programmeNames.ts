import { mw } from '../../core/mw';
import type { EventObject } from '../../model/media/EventObject';
import { getMediaName } from '../../model/media/mediaDescription';

/** Empty when the channel isn't known. */
export function getChannelName(event: EventObject | undefined): string {
  const channel = event?.channelId ? mw.catalog.getChannelById(event.channelId) : undefined;
  return channel ? getMediaName(channel) : '';
}

export function getProgrammeName(event: EventObject): string {
  return getMediaName(event, { showEpisodeTitle: true });
}
