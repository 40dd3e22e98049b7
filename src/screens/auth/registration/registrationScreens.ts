import { AppRoutes } from '../../../core/AppRoutes';
import { laterScreen } from '../../../ui/frame/laterScreen';
import type { ScreenTable } from '../../../ui/frame/screenTable';

/** Together, because they share their forms, and because a start reads of each file where to find it. */
const loadScreens = () => import('./accountScreens');

/** For viewers who have no account, or can't get into theirs. */
export const registrationScreens: ScreenTable = {
  [AppRoutes.Registration]: laterScreen(async () => (await loadScreens()).RegistrationScreen),
  [AppRoutes.PasswordResetTriggerScreen]: laterScreen(async () => (await loadScreens()).PasswordResetTriggerScreen),
  [AppRoutes.PasswordReset]: laterScreen(async () => (await loadScreens()).PasswordResetScreen),
  [AppRoutes.ActivateAccount]: laterScreen(async () => (await loadScreens()).ActivateAccountScreen),
  [AppRoutes.ActivateNewEmail]: laterScreen(async () => (await loadScreens()).ActivateNewEmailScreen),
};
