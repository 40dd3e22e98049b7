import { mw } from '../../../core/mw';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { Picture, PictureFilter, Size } from '../../../model/pictures/Picture';
import { PictureMode, PictureType } from '../../../model/pictures/Picture';
import { pictureFilters } from '../../../model/pictures/pictureFilters';
import type { PictureUrlParams } from '../../../services/catalog/pictureUrl';
import { getScreenInfo } from '../../../ui/foundation/screenInfo';
import { SwimlaneItemType } from '../data/Swimlane';
import { getMediaTilePosterSize, tileDimensions } from './tileDimensions';

/** The scale is rounded up to sixths, or dragging a window's edge would ask for every picture at every size. */
const SCALE_STEPS = 6;

/** Empty when there is no picture, or the item is blocked. */
export function getPosterUrl(
  media: MediaObject,
  type: PictureType,
  size: Size,
  options?: Partial<Pick<PictureUrlParams, 'mode' | 'filters' | 'strategy'>>,
): string {
  if (media.isBlocked()) return '';
  return mw.catalog.getPictureUrl({ media, type, size: onScreen(size), mode: PictureMode.CROP, ...options });
}

/** Shows the whole picture, whatever its shape. Empty when there is none, or the item is blocked. */
export function getTilePictureUrl(
  media: MediaObject,
  itemType: SwimlaneItemType,
  filters: readonly PictureFilter[] = [],
): string {
  if (media.isBlocked()) return '';
  return mw.catalog.getPictureUrl({
    media,
    type: itemType === SwimlaneItemType.Vertical ? PictureType.Vertical : PictureType.Tile,
    size: onScreen(getMediaTilePosterSize(itemType)),
    mode: PictureMode.FIT,
    filters: [...filters, pictureFilters.fillBlur],
  });
}

/** One size wherever a logo shows, so that each is fetched and decoded once. */
export function getLogoUrl(channel: ChannelObject): string {
  return getLogo(channel, PictureType.Logo);
}

export function getTeamLogoUrl(logo: Picture): string {
  return getLogo(logo, PictureType.Tile);
}

function getLogo(media: ChannelObject | Picture, type: PictureType): string {
  return mw.catalog.getPictureUrl({ media, type, size: onScreen(tileDimensions.logoSize), mode: PictureMode.FIT });
}

function onScreen({ width, height }: Size): Size {
  const scale = Math.ceil(getScreenInfo().scale * SCALE_STEPS - 0.01) / SCALE_STEPS;
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}
