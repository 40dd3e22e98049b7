import { isBigScreen } from '../../platform/flags';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import type { PromotionalBannerFormProps } from './bannerProps';

export const BannerForm = zorvanLazy<PromotionalBannerFormProps>(
  isBigScreen
    ? async () => (await import('./forms/PromotionalBannerGrosso')).PromotionalBannerGrosso
    : async () => (await import('./forms/PromotionalBannerPiccolo')).PromotionalBannerPiccolo,
  null,
);
