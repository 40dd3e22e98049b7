import { mw } from '../../../core/mw';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { Size } from '../../../model/pictures/Picture';
import { PictureMode, PictureType } from '../../../model/pictures/Picture';
import { getScreenInfo } from '../../../ui/foundation/screenInfo';
import { tileDimensions } from './tileDimensions';

/** The scale is rounded up to sixths, or dragging a window's edge would ask for every picture at every size. */
const SCALE_STEPS = 6;

/** Empty when there is no picture, or the item is blocked. */
export function getPosterUrl(media: MediaObject, type: PictureType, size: Size): string {
  if (media.isBlocked()) return '';
  return mw.catalog.getPictureUrl({ media, type, size: onScreen(size), mode: PictureMode.CROP });
}

/** One size wherever a logo shows, so that each is fetched and decoded once. */
export function getLogoUrl(channel: ChannelObject): string {
  const size = onScreen(tileDimensions.logoSize);
  return mw.catalog.getPictureUrl({ media: channel, type: PictureType.Logo, size, mode: PictureMode.FIT });
}

function onScreen({ width, height }: Size): Size {
  const scale = Math.ceil(getScreenInfo().scale * SCALE_STEPS - 0.01) / SCALE_STEPS;
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}
