import { notSupported } from '../../core/errors';
import { isChannel, isEvent, isLiveEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { navigateToZapper, openMediaPlayer } from '../../ui/frame/navigation/destinations';
import type { AppNavigation } from '../../ui/frame/navigation/useNavigation';
import type { Swimlane } from '../browse/data/Swimlane';

/** The channel on which a tile's media is on air. */
export function findLiveChannelId(media: MediaObject, { isOnNow }: Swimlane): string | undefined {
  if (isChannel(media)) return media.id;
  // In an "on now" row the tile of a programme that has ended shows the one that followed it.
  return isEvent(media) && (media.isNow || (isOnNow && media.isPast)) ? media.channelId : undefined;
}

/** Plays it. Throws `NotSupported` for a programme that is yet to come or can't be replayed, and for a live event. */
export function openMedia(navigation: AppNavigation, media: MediaObject, swimlane: Swimlane): void {
  const channelId = findLiveChannelId(media, swimlane);
  const isOnDemand = isEvent(media) ? media.hasTstv : !isLiveEvent(media);
  if (channelId !== undefined) navigateToZapper(navigation, { channelId });
  else if (isOnDemand) openMediaPlayer(navigation, media);
  else throw notSupported(`Opening the details of ${media}`);
}
