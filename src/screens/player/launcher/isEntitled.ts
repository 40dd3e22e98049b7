import { mw } from '../../../core/mw';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { UpdateMediaParams } from '../../../model/media/mediaTypes';

/** Whether the viewer has a right to it. Takes a whole record, no tile's, and rejects when it can't be found out. */
export async function isEntitled(media: MediaObject): Promise<boolean> {
  if (isEvent(media)) return mw.catalog.isChannelEntitled(media.channelId);
  if (!isTitle(media)) return true;
  if (!mw.configuration.isLazyEntitlementCheckEnabled) return media.isPlayAllowed();
  await mw.catalog.updateMedia(media, UpdateMediaParams.EntitlementState);
  return media.isEntitled;
}
