import { loadAllTexts } from '../../i18n/translationLoader';
import { isBigScreen } from '../../platform/flags';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import type { PromotionalBannerFormProps } from './bannerProps';

async function loadForm() {
  return isBigScreen
    ? (await import('./forms/PromotionalBannerGrosso')).PromotionalBannerGrosso
    : (await import('./forms/PromotionalBannerPiccolo')).PromotionalBannerPiccolo;
}

export const BannerForm = zorvanLazy<PromotionalBannerFormProps>(
  // No start brings the texts of the buttons.
  async () => (await Promise.all([loadForm(), loadAllTexts()]))[0],
  null,
);
