import { notSupported } from '../../core/errors';
import { isChannel, isEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { AppRoutes } from '../../ui/foundation/navigation/AppRoutes';
import type { AppNavigation } from '../../ui/foundation/navigation/useNavigation';
import type { Swimlane } from '../browse/data/Swimlane';

/** Watches what is on air. Throws `NotSupported` for everything else. */
export function openMedia(navigation: AppNavigation, media: MediaObject, { isOnNow }: Swimlane): void {
  if (isChannel(media)) {
    navigation.navigate(AppRoutes.Zapper, { channelId: media.id });
  } else if (isEvent(media) && (media.isNow || (isOnNow && media.isPast))) {
    // In an "on now" row the tile of a programme that has ended shows the one that followed it.
    navigation.navigate(AppRoutes.Zapper, { channelId: media.channelId });
  } else {
    throw notSupported(`Opening the details of ${media}`);
  }
}
