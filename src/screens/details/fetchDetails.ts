import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { MediaObject } from '../../model/media/MediaObject';
import { MediaType } from '../../model/media/mediaTypes';
import { isInvalidMedia } from '../../model/media/metadataFacts';
import type { DetailsSubject } from '../../ui/frame/navigation/AppRouteParams';
import { getMediaById } from '../browse/actions/getMediaById';

/** Rejects for what can't be had, and for a record with nothing to tell. */
export async function fetchDetails(params: DetailsSubject): Promise<MediaObject> {
  const media = await request(params);
  if (!media || isInvalidMedia(media)) throw new MWError(MWErrorType.InvalidParameter, 'There are no details to show');
  return media;
}

async function request({ mediaId, mediaType, vendor, softlink }: DetailsSubject): Promise<MediaObject | undefined> {
  if (softlink) {
    const { id, idType } = softlink;
    if (!idType) throw new MWError(MWErrorType.InvalidParameter, 'The link does not say what kind of id it has');
    return mw.catalog.getSoftlinkTitle(id, idType);
  }
  if (!mediaId) throw new MWError(MWErrorType.InvalidParameter, 'There is no media id');
  if (mediaType === MediaType.Series) return mw.catalog.getSeriesById(mediaId, { vendor });
  // The details of a download are those of its title.
  const type = mediaType === MediaType.Download ? MediaType.Title : mediaType;
  return getMediaById(mediaId, type as MediaType, vendor);
}
