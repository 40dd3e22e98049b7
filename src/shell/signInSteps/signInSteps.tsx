import { loadAllTexts } from '../../i18n/translationLoader';
import { LoadingScreen } from '../../ui/frame/LoadingScreen';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';

export const CustomLoginStepScreen = zorvanLazy(
  async () => (await import('./CustomLoginStepScreen')).CustomLoginStepScreen,
  <LoadingScreen />,
);

export const ConsentsScreen = zorvanLazy(
  async () => (await import('./ConsentsScreen')).ConsentsScreen,
  <LoadingScreen />,
);

export const UidUsageAgreementPopup = zorvanLazy(
  async () => (await import('./UidUsageAgreementPopup')).UidUsageAgreementPopup,
  <LoadingScreen />,
);

export const FirstProfile = zorvanLazy(
  async () => (await Promise.all([import('./FirstProfile'), loadAllTexts()]))[0].FirstProfile,
  <LoadingScreen />,
);
