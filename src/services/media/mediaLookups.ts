import { mw } from '../../core/mw';
import { isDownload, isLiveEvent, isReel, isSportEvent, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';

/** What the player needs of it. A list delivers only what its tiles need. The other kinds are complete as they are. */
export async function getFullMedia(media: MediaObject): Promise<MediaObject> {
  if (isTitle(media)) return mw.catalog.getTitleById(media.id, { vendor: media.vendor, isToPlay: true });
  // Its title has the bookmark. Without a network it plays all the same.
  if (isDownload(media)) return mw.catalog.getTitleById(media.id).catch(() => media);
  if (isLiveEvent(media)) return mw.catalog.getLiveEventById(media.id);
  if (isSportEvent(media)) return mw.catalog.getSportEventById(media.id);
  return isReel(media) ? mw.catalog.getReelById(media.id) : media;
}
