import { loadAllTexts } from '../../i18n/translationLoader';
import { LoadingScreen } from '../../ui/frame/LoadingScreen';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';

// Read at once, each name would stand four times in the start.
const loadCustomLoginStepScreen = () => import('./CustomLoginStepScreen');
const loadUidUsageAgreementPopup = () => import('./UidUsageAgreementPopup');

export const CustomLoginStepScreen = zorvanLazy(
  async () => (await loadCustomLoginStepScreen()).CustomLoginStepScreen,
  <LoadingScreen />,
);

export const ConsentsScreen = zorvanLazy(
  async () => (await import('./ConsentsScreen')).ConsentsScreen,
  <LoadingScreen />,
);

export const UidUsageAgreementPopup = zorvanLazy(
  async () => (await loadUidUsageAgreementPopup()).UidUsageAgreementPopup,
  <LoadingScreen />,
);

export const FirstProfile = zorvanLazy(
  async () => (await Promise.all([import('./FirstProfile'), loadAllTexts()]))[0].FirstProfile,
  <LoadingScreen />,
);
