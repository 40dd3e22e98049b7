/*
 * Defines the settings for registration, password reset, account deletion and personal data. An
 * array gives the path in the configuration tree, the kind of value and the fallback; a function
 * derives its result from other settings, the platform's features and what the back office
 * supports. Several features therefore have a raw switch and a derived answer, and callers need
 * the derived one to know whether the feature can work.
 */
import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { AccountRegistrationType } from '../../../platform/appConfig';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import type { Configuration } from '../Configuration';

/** Registration, and what a viewer may do with the account. */
export const account = {
  registrationSwitchedOn: ['Registration.EnabledAccountRegistration', 'flag', false],
  // With the switch on and no type from the platform, the type is Full, which becomes Disabled if
  // the back office lacks SelfService.
  registrationType: (settings: Configuration) => {
    if (!settings.registrationSwitchedOn) return AccountRegistrationType.Disabled;
    const type = getPlatformFeatures().Registration ?? AccountRegistrationType.Full;
    // Only Full depends on the back office's SelfService. Other types pass unchanged.
    const isPossible =
      type !== AccountRegistrationType.Full || settings.isFeatureBOSupported(BODependantFeatures.SelfService);
    return isPossible ? type : AccountRegistrationType.Disabled;
  },
  registrationRedirectionTimeout: ['Registration.RedirectionTimeout', 'seconds', 5],
  appStoreRedirectionSwitchedOn: ['Registration.EnabledAppStoreRedirection', 'flag', false],
  /** Without an address for this device there would be no way on. */
  enabledRegistrationAppStoreRedirection: (settings: Configuration) =>
    settings.appStoreRedirectionSwitchedOn && settings.AppStoreURI !== '',
  gtmEventNamePrefix: ['Registration.GtmEventNamePrefix', 'text', 'registration-step-'],
  googleTagManagerTagId: ['GoogleTagManager.TagId', 'text', ''],
  passwordResetSwitchedOn: ['UI.PasswordResetEnabled', 'flag', false],
  // A switch alone isn't enough, since the reset needs the back office's SelfService.
  passwordResetEnabled: (settings: Configuration) =>
    settings.passwordResetSwitchedOn && settings.isFeatureBOSupported(BODependantFeatures.SelfService),
  changeEmailLinkExpirationTime: ['UI.ChangeEmailLinkExpirationTime', 'minutes', 10],
  verificationCodeExpirationTime: ['UI.VerificationCodeExpirationTime', 'minutes', 10],
  accountDeletionEnabled: ['UI.EnabledAccountDeletion', 'flag', false],
  accountDeletionVerificationCodeExpirationTime: ['UI.AccountDeletionVerificationCodeExpirationTime', 'minutes', 10],
  personalDataSwitchedOn: ['UI.EnabledPersonalData', 'flag', true],
  // The switch falls back to true, so without configuration SelfService alone decides.
  isPersonalDataEnabled: (settings: Configuration) =>
    settings.personalDataSwitchedOn && settings.isFeatureBOSupported(BODependantFeatures.SelfService),
  // No switch in the files: the back office alone decides.
  areConsentsKept: (settings: Configuration) => settings.isFeatureBOSupported(BODependantFeatures.Consents),
  profileDeletionSupported: (settings: Configuration) =>
    settings.isFeatureBOSupported(BODependantFeatures.ProfileDeletion),
  isBlockedRegisteredDevicesScreen: ['UI.BlockedRegisteredDevicesScreen', 'flag', false],
} as const;
