import { PromotionalBannerGrosso } from './forms/PromotionalBannerGrosso';
import type { PromotionalBannerProps } from './PromotionalBanner';
import { PromotionalBanner } from './PromotionalBanner';

export function BannerGrosso(props: PromotionalBannerProps) {
  return <PromotionalBanner {...props} Form={PromotionalBannerGrosso} />;
}
