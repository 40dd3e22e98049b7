import { mw } from '../../core/mw';
import { isDownload, isLiveEvent, isReel, isSportEvent, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import type { TitleObject } from '../../model/media/TitleObject';

/** What the player needs of it. A list delivers only what its tiles need. The other kinds are complete as they are. */
export async function getFullMedia(media: MediaObject): Promise<MediaObject> {
  if (isTitle(media)) return getFullTitle(media);
  // Its title has the bookmark. Without a network it plays all the same.
  if (isDownload(media)) return mw.catalog.getTitleById(media.id).catch(() => media);
  if (isLiveEvent(media)) return mw.catalog.getLiveEventById(media.id);
  if (isSportEvent(media)) return mw.catalog.getSportEventById(media.id);
  return isReel(media) ? mw.catalog.getReelById(media.id) : media;
}

async function getFullTitle({ id, vendor, isTrailer, pcRatings }: TitleObject): Promise<TitleObject> {
  const title = await mw.catalog.getTitleById(id, { vendor, isToPlay: true });
  // Where a trailer has no ratings, those of its film are known only to the film's record.
  if (isTrailer && !title.hasRatings()) title.pcRatings = pcRatings;
  return title;
}
