import type { Size } from '../../model/pictures/Picture';
import { isDesktopBrowser } from '../../platform/flags';
import { createZeroSize, limitSizeSavingApectRatio } from '../../ui/foundation/sizes';
import { PromotionalBannerMode } from '../pages/banners/PromotionalBannerMode';
import type { BigScreenBanner } from './bigScreenItemHeight';
import { calculateBigScreenItemHeight } from './bigScreenItemHeight';

export const emptyOverlaySize = createZeroSize();
export const bigScreenOverlaySize: Size = { width: 1920, height: 1080 };
export const bigScreenImageMaxWidth = bigScreenOverlaySize.width;
export const defaultImageAspectRatio = 16 / 9;
export const bigScreenNavigationArrowsIconSize = 60;
/** The share of the way from the collapsed banner to the expanded one, for the ranges of the viewing area. */
export const bigScreenScaleInputRange = [0, 1] as const;
/** Of the moving picture's container: without it a browser shows the picture's edge as a hairline. */
export const bigScreenScaleContainerInset = isDesktopBrowser ? 1 : 0;

export function calculateBigScreenPosterSize(banner: BigScreenBanner): Size {
  const expanded = banner.expanded && banner.mode !== PromotionalBannerMode.Dynamic;
  const height = calculateBigScreenItemHeight({ ...banner, expanded });
  const width = Math.floor(height * defaultImageAspectRatio);
  return limitSizeSavingApectRatio({ width, height }, banner.screenSize);
}

/** Of the second picture, which lies over a dynamic banner. */
export function calculateBigScreenOverlaySize({
  mode,
  screenSize,
}: Pick<BigScreenBanner, 'mode' | 'screenSize'>): Size {
  return mode === PromotionalBannerMode.Dynamic
    ? limitSizeSavingApectRatio(bigScreenOverlaySize, screenSize)
    : emptyOverlaySize;
}

interface ViewingArea {
  readonly itemSize: Size;
  readonly collapsedItemHeight: number;
  /** At least the collapsed height. */
  readonly expandedItemHeight: number;
  readonly aspectRatio: number;
  readonly centered?: boolean;
}

/** For the collapsed banner and for the expanded one. */
type Range = readonly [collapsed: number, expanded: number];

interface ViewingAreaLayout extends Size {
  readonly scaleOutputRanges: Readonly<Record<'translateX' | 'translateY' | 'scaleX' | 'scaleY', Range>>;
}

/**
 * How a picture that is laid out for the expanded banner is moved and scaled about its centre for the collapsed one. Its
 * top edge stays where it is, and so does its right edge, or, centred, its middle.
 */
export function calculateBigScreenViewingAreaLayout({
  itemSize,
  collapsedItemHeight,
  expandedItemHeight,
  aspectRatio,
  centered = false,
}: ViewingArea): ViewingAreaLayout {
  const height = Math.max(expandedItemHeight, collapsedItemHeight);
  const collapsedWidth = collapsedItemHeight * aspectRatio;
  const expandedWidth = expandedItemHeight * aspectRatio;
  const center = (width: number) => (centered ? Math.floor((width - itemSize.width) / 2) : 0);
  const scale: Range = [collapsedItemHeight / expandedItemHeight, 1];
  return {
    height,
    width: Math.floor(height * aspectRatio),
    scaleOutputRanges: {
      translateX: [Math.floor((expandedWidth - collapsedWidth) / 2) + center(collapsedWidth), center(expandedWidth)],
      translateY: [-Math.floor((expandedItemHeight - collapsedItemHeight) / 2) || 0, 0],
      scaleX: scale,
      scaleY: scale,
    },
  };
}
