import type { MediaObject } from '../../model/media/MediaObject';
import type { Size } from '../../model/pictures/Picture';
import { PictureMode, PictureType } from '../../model/pictures/Picture';
import { pictureFilters } from '../../model/pictures/pictureFilters';
import { isIOS } from '../../platform/flags';
import { getPosterUrl } from '../browse/tiles/pictures';

const RATIO = 16 / 9;

/** The largest box of a clip's shape within the screen. On Apple's devices it fills the screen's shorter side. */
export function calculatePosterSize({ width, height }: Size, fillsShorterSide = isIOS): Size {
  if (width >= height) {
    const fittingHeight = Math.floor(width / RATIO);
    if (!fillsShorterSide && fittingHeight <= height) return { width, height: fittingHeight };
    return { width: Math.min(width, Math.floor(height * RATIO)), height };
  }
  const fittingWidth = Math.floor(height / RATIO);
  if (!fillsShorterSide && fittingWidth <= width) return { width: fittingWidth, height };
  return { width, height: Math.min(height, Math.floor(width * RATIO)) };
}

/** Empty when there is none, or the reel is blocked. */
export function getReelPosterUrl(reel: MediaObject, screen: Size): string {
  const options = { mode: PictureMode.FIT, filters: [pictureFilters.fillBlur] };
  return getPosterUrl(reel, PictureType.Tile, calculatePosterSize(screen), options);
}
