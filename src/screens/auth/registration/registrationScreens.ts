import { AppRoutes } from '../../../core/AppRoutes';
import type { ScreenLoaders } from '../../../ui/frame/screenTable';

/** Together, because they share their forms. */
const loadScreens = () => import('./accountScreens');

/** For viewers who have no account, or can't get into theirs. */
export const registrationScreens = {
  [AppRoutes.Welcome]: async () => (await import('../welcome/WelcomeScreen')).WelcomeScreen,
  [AppRoutes.AppStoreBannerScreen]: async () => (await import('../AppStoreBannerScreen')).AppStoreBannerScreen,
  [AppRoutes.Registration]: async () => (await loadScreens()).RegistrationScreen,
  [AppRoutes.PasswordResetTriggerScreen]: async () => (await loadScreens()).PasswordResetTriggerScreen,
  [AppRoutes.PasswordReset]: async () => (await loadScreens()).PasswordResetScreen,
  [AppRoutes.ActivateAccount]: async () => (await loadScreens()).ActivateAccountScreen,
  [AppRoutes.ActivateNewEmail]: async () => (await loadScreens()).ActivateNewEmailScreen,
} satisfies ScreenLoaders;
