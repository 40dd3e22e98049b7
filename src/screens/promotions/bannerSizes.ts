import { useMemo } from 'react';
import type { Size } from '../../model/pictures/Picture';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { useSafeAreaInsetsFixed } from '../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { useExtraBottomHeight } from '../../ui/foundation/navigation/bottomSpace';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import type { Orientation } from '../../ui/foundation/screenInfo';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import type { PromotionalBannerMode } from '../pages/banners/PromotionalBannerMode';
import { calculateBigScreenOverlaySize, calculateBigScreenPosterSize, emptyOverlaySize } from './bigScreenBannerSizes';
import { calculateBigScreenItemHeight } from './bigScreenItemHeight';
import {
  calculateMobileItemHeight,
  calculateMobilePosterSize,
  mobileActionButtonsSpacing,
  mobileActionsMenuHorizontal,
} from './mobileBannerSizes';

export const actionButtonTheme = isBigScreen ? ZorvanButtonTheme.Primary : ZorvanButtonTheme.Quaternary;
export const actionsMenuHorizontal = !isBigScreen && mobileActionsMenuHorizontal;
export const actionButtonsSpacing = isBigScreen ? dimensions.margins.large : mobileActionButtonsSpacing;

export interface BannerViewport {
  readonly orientation: Orientation;
  readonly screenSize: Size;
  /** What a touch screen's header and tab bar leave of the screen. */
  readonly viewportSize: Size;
}

export interface BannerContent {
  readonly mode: PromotionalBannerMode;
  /** Big screens only. */
  readonly expanded: boolean;
  readonly numberOfItems: number;
  /** Touch screens only. */
  readonly numberOfDetailsActions: number;
}

type SizedBanner = BannerContent & BannerViewport;

/** Of the banner as a whole, which is as wide as the screen. */
export const calculateItemHeight: (banner: SizedBanner) => number = isBigScreen
  ? calculateBigScreenItemHeight
  : calculateMobileItemHeight;

export const calculatePosterSize: (banner: SizedBanner) => Size = isBigScreen
  ? calculateBigScreenPosterSize
  : calculateMobilePosterSize;

export const calculateOverlaySize: (banner: SizedBanner) => Size = isBigScreen
  ? calculateBigScreenOverlaySize
  : () => emptyOverlaySize;

/** What a banner's items have to be known for, in time for its first frame: nothing. */
export function calculateInitialItemHeight(mode: PromotionalBannerMode, viewport: BannerViewport): number {
  return calculateItemHeight({ ...viewport, mode, expanded: true, numberOfItems: 0, numberOfDetailsActions: 0 });
}

export function usePromotionalBannerViewportSize(): BannerViewport {
  const { size: screenSize, orientation } = useScreenInfo('usePromotionalBannerViewportSize');
  const { top, bottom } = useSafeAreaInsetsFixed();
  const covered = top + bottom + useExtraBottomHeight() + dimensions.screen.header.height;
  return useMemo(() => {
    const viewportSize = { width: screenSize.width, height: screenSize.height - covered };
    return { orientation, screenSize, viewportSize };
  }, [orientation, screenSize, covered]);
}

export function usePromotionalBannerSize({ mode, expanded, numberOfItems, numberOfDetailsActions }: BannerContent) {
  const viewport = usePromotionalBannerViewportSize();
  return useMemo(() => {
    const banner = { ...viewport, mode, expanded, numberOfItems, numberOfDetailsActions };
    return {
      ...viewport,
      itemSize: { width: viewport.screenSize.width, height: calculateItemHeight(banner) },
      posterSize: calculatePosterSize(banner),
      overlaySize: calculateOverlaySize(banner),
    };
  }, [viewport, mode, expanded, numberOfItems, numberOfDetailsActions]);
}
