import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { isEvent, isSportEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { OnDemandObject } from '../../../model/media/OnDemandObject';

const TAG = 'MediaPreview';

/** What plays as the preview of a media: a clip that comes with it, or the channel on which it is on air. */
export async function findPreviewItem(media: MediaObject): Promise<MediaObject | undefined> {
  if (isEvent(media)) return findChannel(media);
  if (!isTitle(media) && !isSportEvent(media)) return undefined;
  // The record of a row may lack its clips.
  const clip = findClip(media) ?? findClip(await fetchWhole(media));
  if (!clip) Log.debug(TAG, `There is no preview or trailer of ${media}`);
  return clip;
}

function findChannel(event: EventObject): MediaObject | undefined {
  if (!event.isNow) {
    Log.info(TAG, `${event} is not on air`);
    return undefined;
  }
  const channel = mw.catalog.getChannelById(event.channelId);
  if (channel?.isSubscribed && channel.isAllowed()) return channel;
  Log.info(TAG, `The channel of ${event} is not there to play`);
  return undefined;
}

function findClip({ previews, trailers }: OnDemandObject): MediaObject | undefined {
  return [...previews, ...trailers].find((clip) => clip.isPlayAllowed());
}

function fetchWhole(media: OnDemandObject): Promise<OnDemandObject> {
  return isTitle(media)
    ? mw.catalog.getTitleById(media.id, { vendor: media.vendor, isPreview: true })
    : mw.catalog.getSportEventById(media.id);
}
