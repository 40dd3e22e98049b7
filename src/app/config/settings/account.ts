import { AccountRegistrationType } from '../../../platform/appConfig';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import type { Configuration } from '../Configuration';

/** Registration, and what a viewer may do with the account. */
export const account = {
  registrationSwitchedOn: ['Registration.EnabledAccountRegistration', 'flag', false],
  registrationType: (settings: Configuration) =>
    settings.registrationSwitchedOn
      ? (getPlatformFeatures().Registration ?? AccountRegistrationType.Full)
      : AccountRegistrationType.Disabled,
  registrationRedirectionTimeout: ['Registration.RedirectionTimeout', 'seconds', 5],
  registrationUsesMailAsUsername: ['Registration.RegistrationUseMailAsUsername', 'flag', false],
  enabledRegistrationAppStoreRedirection: ['Registration.EnabledAppStoreRedirection', 'flag', false],
  gtmEventNamePrefix: ['Registration.GtmEventNamePrefix', 'text', 'registration-step-'],
  liveChatLicense: ['Registration.LiveChatLicenseNumber', 'count', 0],
  googleTagManagerTagId: ['GoogleTagManager.TagId', 'text', ''],
  passwordResetEnabled: ['UI.PasswordResetEnabled', 'flag', false],
  changeEmailEnabled: ['UI.EnabledChangeEmail', 'flag', false],
  changeEmailLinkExpirationTime: ['UI.ChangeEmailLinkExpirationTime', 'minutes', 10],
  verificationCodeExpirationTime: ['UI.VerificationCodeExpirationTime', 'minutes', 10],
  accountDeletionEnabled: ['UI.EnabledAccountDeletion', 'flag', false],
  accountDeletionVerificationCodeExpirationTime: ['UI.AccountDeletionVerificationCodeExpirationTime', 'minutes', 10],
  isPersonalDataEnabled: ['UI.EnabledPersonalData', 'flag', true],
  isBlockedRegisteredDevicesScreen: ['UI.BlockedRegisteredDevicesScreen', 'flag', false],
} as const;
