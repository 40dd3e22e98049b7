import type { Size } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';
import { getValue } from '../../../ui/foundation/getValue';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getFontStyle } from '../../../ui/foundation/text/textStyles';
import { SwimlaneItemType } from '../data/Swimlane';

const { margins } = dimensions;
const lineHeightOf = (textType: TextType) => getFontStyle(textType).lineHeight;

// In each class of device a row ends in a cut tile, which tells that there is more.
const width = getValue({ defaultValue: 384, tablet: 272, mobile: 208 });
const verticalWidth = getValue({ defaultValue: 224, tablet: 156, mobile: 124 });

export const tileDimensions = {
  gap: margins.large,
  descriptionMargin: margins.medium,
  /** From the edge of the poster to the outer edge of the focus ring. */
  frameThickness: 9,
  logoSize: dimensions.videoSize(width / 2),
} as const;

export const swimlaneHeaderHeight = lineHeightOf(TextType.SwimlaneTitle) + getValue({ defaultValue: 22, mobile: 8 });

const posterSizes: Record<SwimlaneItemType, Size> = {
  [SwimlaneItemType.Default]: dimensions.videoSize(width),
  [SwimlaneItemType.Vertical]: { width: verticalWidth, height: verticalWidth * 1.5 },
};

export function getMediaTilePosterSize(itemType: SwimlaneItemType): Size {
  return posterSizes[itemType];
}

/** From the start of one tile to the start of the next. */
export function getSwimlaneItemWidth(itemType: SwimlaneItemType): number {
  return posterSizes[itemType].width + tileDimensions.gap;
}

/** With its header and the space below it. Known before the row has loaded, so nothing moves when it has. */
export function getSwimlaneHeight(itemType: SwimlaneItemType): number {
  const description =
    tileDimensions.descriptionMargin + lineHeightOf(TextType.TileTitle) + lineHeightOf(TextType.TileInfo);
  const below = getValue({ defaultValue: margins.xLarge, mobile: margins.xxLarge });
  return swimlaneHeaderHeight + posterSizes[itemType].height + description + below;
}
