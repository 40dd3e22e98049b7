import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import { MediaType } from '../../../model/media/mediaTypes';

/** Answers nothing for the trailer of a title that has none. */
export async function getMediaById(id = '', type?: MediaType, vendor?: string): Promise<MediaObject | undefined> {
  switch (type) {
    case MediaType.Title:
      return mw.catalog.getTitleById(id, { vendor });
    case MediaType.EmbeddedTrailer:
      return (await mw.catalog.getTitleById(id, { vendor })).trailers[0];
    case MediaType.Recording:
    case MediaType.Event:
      return mw.catalog.getEventById(id);
    case MediaType.LiveEvent:
      return mw.catalog.getLiveEventById(id);
    case MediaType.Sport:
      return mw.catalog.getSportEventById(id);
    case MediaType.Download:
      throw notSupported('Playing a download');
    default:
      throw new MWError(MWErrorType.InvalidParameter, `Media type ${type} is not supported`);
  }
}
