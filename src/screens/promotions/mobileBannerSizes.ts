import type { Size } from '../../model/pictures/Picture';
import { isPhone, isTablet } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import type { Orientation } from '../../ui/foundation/screenInfo';
import { limitSizeSavingApectRatio } from '../../ui/foundation/sizes';
import { PromotionalBannerMode } from '../pages/banners/PromotionalBannerMode';
import { swimlaneDisplayThreshold } from './bannerProps';
import { promotionalBannerTileFocusFrameHeight } from './bannerTileSizes';

const { margins, buttons } = dimensions;

/** Above and below a hero banner's tiles. */
export const mobileSwimlaneVerticalMargin = margins.xxLarge;
export const mobileSwimlaneHeight = promotionalBannerTileFocusFrameHeight + 2 * mobileSwimlaneVerticalMargin;
/** Between the synopsis and the actions. */
export const mobileSynopsisVerticalMargin = Math.floor(margins.xxLarge / 2);
export const mobileActionsMenuHorizontal = !isPhone;
export const mobileActionButtonsSpacing = margins.small;

interface MobileBanner {
  readonly mode: PromotionalBannerMode;
  readonly orientation: Orientation;
  readonly numberOfItems: number;
  readonly numberOfDetailsActions: number;
  readonly viewportSize: Size;
}

const { Full, Hero } = PromotionalBannerMode;

const hasSwimlane = ({ numberOfItems }: Pick<MobileBanner, 'numberOfItems'>) =>
  numberOfItems >= swimlaneDisplayThreshold;

export function calculateMobilePosterSize({ mode, viewportSize }: Pick<MobileBanner, 'mode' | 'viewportSize'>): Size {
  const { width, height } = viewportSize;
  if (mode !== Hero && width >= height) return viewportSize;
  const ratio = mode !== Hero && isPhone ? 3 / 4 : 16 / 9;
  return limitSizeSavingApectRatio({ width, height: Math.floor(width / ratio) }, viewportSize);
}

export function calculateMobileGradientFadeoutHeight(
  banner: Pick<MobileBanner, 'mode' | 'orientation' | 'numberOfItems'>,
): number {
  if (banner.mode === Full) return 300;
  if (!isTablet) return 56;
  if (banner.orientation.isPortrait) return 218;
  return hasSwimlane(banner) ? 188 : 58;
}

export function calculateMobileDetailsHeight(banner: Omit<MobileBanner, 'viewportSize'>): number {
  if (banner.mode === Full) return 170;
  return getTextsHeight(banner) + getActionsHeight(banner) + (hasSwimlane(banner) ? 0 : margins.small);
}

function getTextsHeight(banner: Pick<MobileBanner, 'orientation' | 'numberOfItems'>): number {
  if (!isTablet) return 123;
  if (banner.orientation.isPortrait) return 148;
  return hasSwimlane(banner) ? 128 : 353;
}

function getActionsHeight({ numberOfDetailsActions }: Pick<MobileBanner, 'numberOfDetailsActions'>): number {
  if (numberOfDetailsActions === 0) return 0;
  const rows = mobileActionsMenuHorizontal ? 1 : numberOfDetailsActions;
  return mobileSynopsisVerticalMargin + rows * buttons.standard + (rows - 1) * mobileActionButtonsSpacing;
}

export function calculateMobileDetailsMarginTop({ mode, orientation }: Pick<MobileBanner, 'mode' | 'orientation'>) {
  if (mode === Full) return 0;
  if (!isTablet) return 19;
  return orientation.isLandscape ? 58 : 182;
}

export function calculateMobileItemHeight(banner: MobileBanner): number {
  const poster = calculateMobilePosterSize(banner);
  if (banner.mode === Full) return poster.height;
  if (isTablet && banner.orientation.isLandscape) return banner.viewportSize.height;
  return (
    poster.height -
    calculateMobileGradientFadeoutHeight(banner) +
    calculateMobileDetailsMarginTop(banner) +
    calculateMobileDetailsHeight(banner) +
    (hasSwimlane(banner) ? mobileSwimlaneHeight : 0)
  );
}

/** How far the page's first row lies over the banner. */
export function calculateMobileSwimlaneOverlap(
  banner: Pick<MobileBanner, 'mode' | 'orientation' | 'numberOfItems'>,
): number {
  const hasRoom = isTablet && banner.orientation.isLandscape && banner.mode === Hero && !hasSwimlane(banner);
  return hasRoom ? mobileSwimlaneHeight : 0;
}
