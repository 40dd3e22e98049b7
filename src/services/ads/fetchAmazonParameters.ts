/*
 * Collects what Amazon's advertising interface wants to know about a playback and returns the
 * parameters it answers with. The conditions are checked first, so an unsupported device, a
 * missing id or a missing rating rejects before the native side is asked.
 */
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { Content } from '../../model/media/Content';
import { isEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { findMetadata } from '../../model/media/mediaDescription';
import type { AmazonAdsRequest } from '../../platform/advertising';
import { platformServices } from '../../platform/platformServices';

const TAG = 'AdService';

/** What the operator's advertising server needs of the device, to choose from Amazon's advertisements too. */
export async function fetchAmazonParameters(content: Content, media: MediaObject): Promise<string> {
  const { amazonAds } = platformServices;
  if (!amazonAds) throw notSupported('Asking for Amazon ads');
  const { caid } = content.externalIds;
  if (!caid) throw new MWError(MWErrorType.InvalidParameter, "Content doesn't have caid");
  // The first rating decides, whichever authority gave it; later ones in the list are not
  // considered.
  const rating = media.pcRatings[0]?.value;
  if (!rating) throw new MWError(MWErrorType.InvalidParameter, "Media doesn't have PC rating");

  // Missing genres become an empty list, and the channel's name is filled in for a programme
  // alone, since other media have no channel to look up.
  const request: AmazonAdsRequest = {
    adId: findSlot(content.duration),
    content: {
      id: caid,
      rating,
      genres: findMetadata(media)?.imdbGenres ?? [],
      channel: isEvent(media) ? mw.catalog.getChannelById(media.channelId)?.name : undefined,
      duration: content.duration,
    },
  };
  Log.debug(TAG, 'getAdHeaders: getting ads from NativeAdsModule, parameters:', request);
  try {
    const parameters = await amazonAds.getAds(request);
    Log.debug(TAG, 'getAdHeaders: NativeAdsModule response:', parameters);
    return parameters;
  } catch (error) {
    // Whatever the native side throws leaves here as an `MWError`, like the refusals above.
    throw MWError.fromUnknown(error);
  }
}

/**
 * Rounds to whole minutes before comparing, so a slot reaches almost half a minute past its limit:
 * 60 min 29 s still counts as 60, while 60 min 30 s becomes 61 and takes the longest slot.
 */
function findSlot(durationS: number): string {
  const adIds = mw.configuration.amazonAdIds;
  const minutes = Math.round(durationS / 60);
  if (minutes <= 30) return adIds.notExceeding30min;
  return minutes <= 60 ? adIds.notExceeding60min : adIds.exceeding60min;
}
