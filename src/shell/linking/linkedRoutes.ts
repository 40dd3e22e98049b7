import { AppRoutes } from '../../core/AppRoutes';

/** The screen that a link names. */
export interface LinkedRoute {
  readonly route: AppRoutes;
  readonly params: object;
}

/** What a link may open for a viewer who isn't signed in. */
export const signInLinks: readonly AppRoutes[] = [
  AppRoutes.Credentials,
  AppRoutes.Device,
  AppRoutes.Registration,
  AppRoutes.PasswordReset,
  AppRoutes.PasswordResetTriggerScreen,
  AppRoutes.ActivateNewEmail,
  AppRoutes.ActivateAccount,
  AppRoutes.AppStoreBannerScreen,
  AppRoutes.ExternalRegistrationTest,
];
