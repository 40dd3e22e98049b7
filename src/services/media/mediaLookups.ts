import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { broadcastNowMs } from '../../core/serverClock';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { isDownload, isLiveEvent, isReel, isSportEvent, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';

/** A list delivers only what its tiles need. The other kinds are complete as they are. */
export async function getFullMedia(media: MediaObject): Promise<MediaObject> {
  if (isTitle(media)) return mw.catalog.getTitleById(media.id, { vendor: media.vendor });
  // Its title has the bookmark. Without a network it plays all the same.
  if (isDownload(media)) return mw.catalog.getTitleById(media.id).catch(() => media);
  if (isLiveEvent(media)) return mw.catalog.getLiveEventById(media.id);
  if (isSportEvent(media)) return mw.catalog.getSportEventById(media.id);
  return isReel(media) ? mw.catalog.getReelById(media.id) : media;
}

/** Nothing in a gap of the guide, and for a channel without a guide. */
export async function getMillisecondsToEndOfCurrentEvent(channel: ChannelObject): Promise<number | undefined> {
  if (channel.isVirtual) return undefined;
  try {
    const { end } = await mw.catalog.getCurrentEvent(channel);
    return end.getTime() - broadcastNowMs();
  } catch (error) {
    if (isErrorOfType(error, MWErrorType.EPGEventNotFound)) return undefined;
    throw error;
  }
}
