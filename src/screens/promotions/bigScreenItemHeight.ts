import type { Size } from '../../model/pictures/Picture';
import { PromotionalBannerMode } from '../pages/banners/PromotionalBannerMode';
import { swimlaneDisplayThreshold } from './bannerProps';

export interface BigScreenBanner {
  readonly mode: PromotionalBannerMode;
  readonly expanded: boolean;
  readonly numberOfItems: number;
  readonly screenSize: Size;
}

export function calculateBigScreenItemHeight({ mode, expanded, numberOfItems, screenSize }: BigScreenBanner): number {
  switch (mode) {
    case PromotionalBannerMode.Dynamic:
    case PromotionalBannerMode.Full:
      return expanded ? 1080 : 630;
    case PromotionalBannerMode.Desktop:
      return screenSize.height;
    case PromotionalBannerMode.Hero:
      if (numberOfItems < swimlaneDisplayThreshold) return 635;
      return expanded ? 850 : 521;
  }
}
