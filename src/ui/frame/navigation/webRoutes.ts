/** What stands behind the "#" of the service's links: in its e-mails, and on pages that lead back here. */
export enum WebOnlyRoutes {
  ActivateAccount = 'account-activation',
  ActivateNewEmail = 'email-change',
  AppStoreBanner = 'app-store-banner',
  PasswordReset = 'password-reset',
  PasswordResetTrigger = 'password-reset-trigger',
  ExternalRegistrationTest = 'external-registration-test',
}
