import { PromotionalBannerPiccolo } from './forms/PromotionalBannerPiccolo';
import type { PromotionalBannerProps } from './PromotionalBanner';
import { PromotionalBanner } from './PromotionalBanner';

export function BannerPiccolo(props: PromotionalBannerProps) {
  return <PromotionalBanner {...props} Form={PromotionalBannerPiccolo} />;
}
