import { boProxy } from '../../backoffice/core/boProxy';
import type { MediaObject } from '../../model/media/MediaObject';
import type { PictureOptions, PictureType, Size } from '../../model/pictures/Picture';
import { Picture } from '../../model/pictures/Picture';
import type { PictureSearchStrategy } from '../../model/pictures/pictureSelection';
import {
  getBestMatchingPicture,
  getConfiguredPictures,
  getPicturePreferredSize,
} from '../../model/pictures/pictureSelection';

export interface PictureUrlParams extends Pick<PictureOptions, 'mode' | 'filters'> {
  readonly media: MediaObject | Picture;
  readonly type: PictureType;
  /** In layout units. */
  readonly size: Size;
  readonly strategy?: PictureSearchStrategy;
}

export function getPictureUrl(params: PictureUrlParams): string {
  const size = getPicturePreferredSize(params.size);
  const picture = findPicture(params, size);
  return picture ? boProxy.bo.getPictureUrl({ picture, size, mode: params.mode, filters: params.filters }) : '';
}

function findPicture({ media, type, strategy }: PictureUrlParams, size: Size): Picture | undefined {
  if (media instanceof Picture) return media;
  if (media.pictures.length <= 1) return media.pictures[0];
  return getBestMatchingPicture(getConfiguredPictures(media.pictures, media.getType(), type), size, strategy);
}
