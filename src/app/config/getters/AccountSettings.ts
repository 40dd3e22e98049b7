/*
 * Hands out keys of the Registration, GoogleTagManager and UI sections as the tree has them.
 * Nothing is stored here: each getter reads the tree when it is asked. No unit is converted
 * either, so a caller of one of the times has to know the unit of the key.
 */
import { SignInSettings } from './SignInSettings';

/** Registration, and what a viewer may do with the account. */
export abstract class AccountSettings extends SignInSettings {
  get registrationRedirectionTimeout() {
    return this.tree.Registration.RedirectionTimeout;
  }

  get enabledRegistrationAppStoreRedirection() {
    return this.tree.Registration.EnabledAppStoreRedirection;
  }

  get gtmEventNamePrefix() {
    return this.tree.Registration.GtmEventNamePrefix;
  }

  get liveChatLicense() {
    return this.tree.Registration.LiveChatLicenseNumber;
  }

  /**
   * Viewers' builds drop this section from a developer's layer, so there it can't change the tag.
   */
  get googleTagManagerTagId() {
    return this.tree.GoogleTagManager.TagId;
  }

  get passwordResetEnabled() {
    return this.tree.UI.PasswordResetEnabled;
  }

  get accountDeletionEnabled() {
    return this.tree.UI.EnabledAccountDeletion;
  }

  get accountDeletionVerificationCodeExpirationTime() {
    return this.tree.UI.AccountDeletionVerificationCodeExpirationTime;
  }

  get verificationCodeExpirationTime() {
    return this.tree.UI.VerificationCodeExpirationTime;
  }

  get changeEmailLinkExpirationTime() {
    return this.tree.UI.ChangeEmailLinkExpirationTime;
  }

  get isBlockedRegisteredDevicesScreen() {
    return this.tree.UI.BlockedRegisteredDevicesScreen;
  }
}
