import { isMobile } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { size } from '../../ui/foundation/scales';

const { borderWidth, borderPadding } = dimensions.tile;

/** Of the tiles of a hero banner's own items. On touch screens they are round. */
export const promotionalBannerTileWidth = size(278, 80, 109);
export const promotionalBannerTileHeight = isMobile
  ? promotionalBannerTileWidth
  : Math.floor((promotionalBannerTileWidth * 9) / 16);
const promotionalBannerTilePadding = 2 * (isMobile ? borderWidth : borderWidth + borderPadding);
export const promotionalBannerTileSpacing = promotionalBannerTilePadding;
export const promotionalBannerTileFocusFrameHeight = promotionalBannerTileHeight + promotionalBannerTilePadding;
