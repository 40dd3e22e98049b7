import { boProxy } from '../../backoffice/core/boProxy';
import { Cta } from '../../model/media/Cta';
import { isDownload } from '../../model/media/guards';
import { MediaObject } from '../../model/media/MediaObject';
import { MediaType } from '../../model/media/mediaTypes';
import { Credits } from '../../model/media/metadata';
import type { PictureOptions, PictureType, Size } from '../../model/pictures/Picture';
import { Picture } from '../../model/pictures/Picture';
import type { PictureSearchStrategy } from '../../model/pictures/pictureSelection';
import {
  getBestMatchingPicture,
  getConfiguredPictures,
  getPicturePreferredSize,
} from '../../model/pictures/pictureSelection';

/** A media record, a call to action, a member of the cast or an item of a menu. */
interface Pictured {
  readonly pictures: readonly Picture[];
}

export interface PictureUrlParams extends Pick<PictureOptions, 'mode' | 'filters'> {
  readonly media: Pictured | Picture;
  readonly type: PictureType;
  /** In layout units. */
  readonly size: Size;
  readonly strategy?: PictureSearchStrategy;
}

export function getPictureUrl({ media, type, size: layoutSize, mode, filters, strategy }: PictureUrlParams): string {
  if (media instanceof MediaObject && isDownload(media)) return media.getImageURISource().uri;
  if (media instanceof Credits) return media.pictures[0]?.url ?? '';
  const size = getPicturePreferredSize(layoutSize);
  const picture = media instanceof Picture ? media : findPicture(media, type, size, strategy);
  return picture ? boProxy.bo.getPictureUrl({ picture, size, mode, filters }) : '';
}

function findPicture(media: Pictured, type: PictureType, size: Size, strategy?: PictureSearchStrategy) {
  const { pictures } = media;
  if (pictures.length <= 1) return pictures[0];
  const mediaType = media instanceof MediaObject ? media.getType() : media instanceof Cta ? MediaType.Title : undefined;
  const candidates = mediaType === undefined ? pictures : getConfiguredPictures(pictures, mediaType, type);
  return getBestMatchingPicture(candidates, size, strategy);
}
