/*
 * Picks the picture type from the shape of the place and asks the catalog for its address.
 */
import { mw } from '../../core/mw';
import type { PictureFilter, Size } from '../../model/pictures/Picture';
import { PictureMode, PictureType } from '../../model/pictures/Picture';
import type { PictureUrlParams } from '../catalog/pictureUrl';

/** The whole picture, of the orientation of `size`. */
export function getPictureUrl(
  media: PictureUrlParams['media'],
  size: Size,
  filters?: readonly PictureFilter[],
): { readonly uri: string } | null {
  // A square counts as horizontal.
  const type = size.width >= size.height ? PictureType.Horizontal : PictureType.Vertical;
  const uri = mw.catalog.getPictureUrl({ media, type, size, mode: PictureMode.FIT, filters });
  // Callers get null, never a source with an empty address.
  return uri ? { uri } : null;
}
