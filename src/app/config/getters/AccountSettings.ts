import { AuthenticationType } from '../../../platform/appConfig';
import { isAnyBrowser, isMobile } from '../../../platform/flags';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import { SettingsView } from './SettingsView';

/** Signing in, the back office and the subscription. */
export abstract class AccountSettings extends SettingsView {
  get environment() {
    return this.tree.Environment;
  }

  get httpRequestTimeout() {
    return this.tree.BOIntegration.HTTPRequestTimeout;
  }

  get ssoTokenMaxRetries() {
    return this.tree.BOIntegration.SSOTokenMaxRetryCount;
  }

  get ssoLogoutRequestRequired() {
    return this.tree.SSO.LogoutRequestRequired;
  }

  get authenticationType(): AuthenticationType {
    const forced = getPlatformFeatures().Authentication;
    if (forced) return forced;
    const configured = this.tree.Environment.AuthenticationType;
    const isWithQRCode =
      configured === AuthenticationType.CredentialsAndQRCode || configured === AuthenticationType.QRCodeOnly;
    return isWithQRCode && !isMobile && !isAnyBrowser ? configured : AuthenticationType.CredentialsOnly;
  }

  get handsFreeAuthenticationEnabled() {
    return this.authenticationType === AuthenticationType.SerialNumber;
  }

  /** A device that signs in by its serial number would only sign in again. */
  get isLogoutEnabled() {
    return !this.handsFreeAuthenticationEnabled;
  }

  /** Empty: the page's own host. */
  get externalCookiesDomain() {
    return this.tree.Environment.ExternalCookiesDomain ?? '';
  }

  get isCheckSubscriptionStateEnabled() {
    return this.tree.Subscriptions.EnabledCheckSubscriptionState;
  }

  get enabledEULA() {
    return this.tree.Environment.EULAEnabled;
  }
}
