/*
 * Gives the settings for signing in and for requests to the back office. Most are read from the
 * tree, with 0 for absent retry values of the hands-free authorization. The kind of authentication
 * is worked out from three sources in a fixed order: the build's features, the operator's setting
 * and the kind of device.
 */
import { AuthenticationType } from '../../../platform/appConfig';
import { isAnyBrowser, isMobile } from '../../../platform/flags';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import { zvffConfig } from '../ZVFF';
import { SettingsView } from './SettingsView';

/** Signing in, and reaching the back office. */
export abstract class SignInSettings extends SettingsView {
  get environment() {
    return zvffConfig.getEnvironmentConfig();
  }

  /** The operator chooses for televisions only. Elsewhere it is the build that may ask for more than a password. */
  get authenticationType(): AuthenticationType {
    const forced = getPlatformFeatures().Authentication;
    // The build's choice wins on every device, televisions included, before the operator's setting
    // is read.
    if (forced) return forced;
    const configured = this.tree.Environment.AuthenticationType;
    const isWithQRCode =
      configured === AuthenticationType.CredentialsAndQRCode || configured === AuthenticationType.QRCodeOnly;
    // With QRCodeOnly configured, a television gets QRCodeOnly, while a phone or a browser gets
    // CredentialsOnly. A configured value without a QR code also ends as CredentialsOnly.
    return isWithQRCode && !isMobile && !isAnyBrowser ? configured : AuthenticationType.CredentialsOnly;
  }

  get userCodeAuthenticationEnabled() {
    return this.tree.Environment.UserCodeAuthenticationEnabled;
  }

  get enabledEULA() {
    return this.tree.Environment.EULAEnabled;
  }

  get ssoLogoutRequestRequired() {
    return this.tree.SSO.LogoutRequestRequired;
  }

  get ssoTokenMaxRetries() {
    return this.tree.BOIntegration.SSOTokenMaxRetryCount;
  }

  get httpRequestTimeout() {
    return this.tree.BOIntegration.HTTPRequestTimeout;
  }

  get handsFreeAuthorizationRetryNumber() {
    // Absent reads as 0, as do the delays and the tolerance below, so a partly filled record still
    // gives numbers.
    return this.tree.SSO.HandsFreeAuthorization.RetryNumber ?? 0;
  }

  get handsFreeAuthorizationRetryBaseDelay() {
    return this.tree.SSO.HandsFreeAuthorization.RetryBaseDelay ?? 0;
  }

  get handsFreeAuthorizationRetryDelayChange() {
    return this.tree.SSO.HandsFreeAuthorization.RetryDelayChange ?? 0;
  }

  get handsFreeAuthorizationRetryTolerance() {
    return this.tree.SSO.HandsFreeAuthorization.RetryTolerance ?? 0;
  }

  get isSignUpSignInEnabledInSettings() {
    return this.tree.GuestBrowsing.SignUpSignInEnabledInSettings;
  }

  get isSignUpSignInEnabledInMediaDetails() {
    return this.tree.GuestBrowsing.SignUpSignInEnabledInMediaDetails;
  }
}
