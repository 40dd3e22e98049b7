import { AppRoutes } from '../../core/AppRoutes';
import { notSupported } from '../../core/errors';
import { isChannel, isEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import type { AppNavigation } from '../../ui/foundation/navigation/useNavigation';
import type { Swimlane } from '../browse/data/Swimlane';

/** The channel on which a tile's media is on air. */
export function findLiveChannelId(media: MediaObject, { isOnNow }: Swimlane): string | undefined {
  if (isChannel(media)) return media.id;
  // In an "on now" row the tile of a programme that has ended shows the one that followed it.
  return isEvent(media) && (media.isNow || (isOnNow && media.isPast)) ? media.channelId : undefined;
}

/** Watches what is on air. Throws `NotSupported` for everything else. */
export function openMedia(navigation: AppNavigation, media: MediaObject, swimlane: Swimlane): void {
  const channelId = findLiveChannelId(media, swimlane);
  if (channelId === undefined) throw notSupported(`Opening the details of ${media}`);
  navigation.navigate(AppRoutes.Zapper, { channelId });
}
