import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { PlaySubject } from '../../../ui/frame/PlayRequest';
import { MissingEntitlementHandling } from '../../../ui/frame/PlayRequest';
import { ports } from '../../../ui/frame/ports';
import { openMedia } from '../../browse/tiles/openMedia';
import { PromotionalBannerAction } from './bannerActions';

const { MoreInfo, StartEventPlayback, RestartEventPlayback } = PromotionalBannerAction;

export interface BannerActionOptions {
  readonly contentLocation: string;
  readonly fullScreen?: boolean;
}

/** What the buttons and the tiles of a banner do. Rejects where this build can't. */
export async function runBannerAction(
  navigation: AppNavigation,
  action: PromotionalBannerAction,
  media: MediaObject,
  options: BannerActionOptions,
): Promise<void> {
  const subject = findSubject(action, media);
  if (subject) {
    const missingEntitlementHandling = MissingEntitlementHandling.OnlyOpenMediaDetails;
    await ports.play({ navigation, missingEntitlementHandling, ...options, ...subject });
  } else {
    await openMedia(navigation, media, options);
  }
}

/** A banner can be older than the end of its programme: then there is nothing to play. */
function findSubject(action: PromotionalBannerAction, media: MediaObject): PlaySubject | undefined {
  if (action === MoreInfo) return undefined;
  if (!isEvent(media) || (action === RestartEventPlayback && media.hasTstv)) return { media };
  return action === StartEventPlayback && media.isNow ? { tvScreenParams: { channelId: media.channelId } } : undefined;
}
