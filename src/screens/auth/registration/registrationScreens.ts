import { AppRoutes } from '../../../core/AppRoutes';
import { laterScreen } from '../../../ui/frame/laterScreen';
import type { ScreenTable } from '../../../ui/frame/screenTable';

/** For viewers who have no account, or can't get into theirs. */
export const registrationScreens: ScreenTable = {
  [AppRoutes.Registration]: laterScreen(async () => (await import('./RegistrationScreen')).RegistrationScreen),
  [AppRoutes.PasswordResetTriggerScreen]: laterScreen(
    async () => (await import('../recovery/PasswordResetTriggerScreen')).PasswordResetTriggerScreen,
  ),
  [AppRoutes.PasswordReset]: laterScreen(
    async () => (await import('../recovery/PasswordResetScreen')).PasswordResetScreen,
  ),
  [AppRoutes.ActivateNewEmail]: laterScreen(
    async () => (await import('../recovery/ActivateNewEmail')).ActivateNewEmailScreen,
  ),
};
