import { BOType } from '../../../backoffice/core/BOType';
import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../../backoffice/core/boProxy';
import { lastHousehold } from '../../../backoffice/core/profiles/lastHousehold';
import type { Credentials } from '../../../backoffice/core/sso/credentials';
import { AuthenticationType } from '../../../platform/appConfig';
import { isAnyBrowser, isMobile } from '../../../platform/flags';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import type { Configuration } from '../Configuration';

/** Signing in, guests, and reaching the back office. */
export const signIn = {
  /** Most members come with the operator's own layers: no built-in one names a back office. */
  environment: [
    'Environment',
    'section',
    { ApplicationStateChangeDelay: 0, NetworkConnectionStateChangeDelay: 0 },
    {
      BOType: '',
      BOURL: '',
      Tenant: '',
      SSOType: '',
      SSOURL: '',
      SSOClientId: '',
      SSOClientPassword: '',
      SSOCustomerIDClaim: '',
      SSOStbSessionServiceURL: '',
      ImageServiceURL: '',
      ImageServiceSecurityKey: '',
      EnabledRemoteZVFD: false,
      PagoraURL: '',
      PagoraTenant: '',
      FirstBootAction: { DelayStartupInSeconds: 0 },
    },
  ],
  customerIdClaim,
  httpRequestTimeout: ['BOIntegration.HTTPRequestTimeout', 'milliseconds', 15_000],
  ssoTokenMaxRetries: ['BOIntegration.SSOTokenMaxRetryCount', 'count', 3],
  ssoLogoutRequestRequired: ['SSO.LogoutRequestRequired', 'flag', false],
  ssoStbSessionServiceURL: (settings: Configuration) => settings.environment.SSOStbSessionServiceURL,
  /** Empty: the page's own host. */
  externalCookiesDomain: ['Environment.ExternalCookiesDomain', 'text', ''],
  enabledEULA: ['Environment.EULAEnabled', 'flag', true],
  userCodeAuthenticationEnabled: ['Environment.UserCodeAuthenticationEnabled', 'flag', false],
  televisionAuthenticationType: ['Environment.AuthenticationType', 'text', 'CredentialsOnly'],
  authenticationType,
  /** Only "FeatureDefined" follows the authentication type: no other scheme has a code to show. */
  qrCodeAuthenticationEnabled: (settings: Configuration) =>
    isWithQRCode(settings.authenticationType) && settings.environment.SSOType === 'FeatureDefined',
  qrCodeClientId: (settings: Configuration) => settings.environment.SSOClientId ?? '',
  qrCodeScope: () => getPlatformFeatures().AuthenticationAdditionalConfiguration?.scope ?? 'openid profile',
  /** No layer may propose any: everybody can read the layers without signing in. */
  defaultCredentials: (): Credentials | undefined => undefined,
  /** The other schemes refuse to renew a session, which would end it at each return to the application. */
  isLoginSessionRenewEnabled: (settings: Configuration) => settings.environment.SSOType === 'Brelka',
  /** A device that signs in by its serial number would only sign in again. */
  isLogoutEnabled: (settings: Configuration) => !settings.handsFreeAuthenticationEnabled,
  isPurchasePinSupported: () => boProxy.initialized && boProxy.sso.isPurchasePinSupported(),

  handsFreeAuthenticationEnabled: (settings: Configuration) =>
    settings.authenticationType === AuthenticationType.SerialNumber,
  handsFreeAuthorizationRetryNumber: ['SSO.HandsFreeAuthorization.RetryNumber', 'count', 0],
  handsFreeAuthorizationRetryBaseDelay: ['SSO.HandsFreeAuthorization.RetryBaseDelay', 'milliseconds', 10],
  handsFreeAuthorizationRetryDelayChange: ['SSO.HandsFreeAuthorization.RetryDelayChange', 'milliseconds', 0],
  handsFreeAuthorizationRetryTolerance: ['SSO.HandsFreeAuthorization.RetryTolerance', 'milliseconds', 5],

  /** The operator's switch alone. To offer guests anything, ask `isGuestBrowsingEnabled`. */
  guestBrowsingSwitchedOn: ['GuestBrowsing.GuestBrowsingEnabled', 'flag', false],
  isGuestBrowsingEnabled: (settings: Configuration) =>
    settings.guestBrowsingSwitchedOn &&
    !lastHousehold.hasLimits &&
    (settings.environment.SSOType === 'Kelvora' || settings.environment.SSOType === 'FeatureDefined') &&
    settings.isLogoutEnabled &&
    settings.isFeatureBOSupported(BODependantFeatures.GuestBrowsing),
  isSignUpSignInEnabledInSettings: ['GuestBrowsing.SignUpSignInEnabledInSettings', 'flag', true],
  isSignUpSignInEnabledInMediaDetails: ['GuestBrowsing.SignUpSignInEnabledInMediaDetails', 'flag', true],
} as const;

/** The name under which the sign-in service says whose account it is. Some back offices prescribe it. */
function customerIdClaim({ environment }: Configuration): string | undefined {
  const isPrescribed = environment.BOType === BOType.Vrx8 || environment.BOType === BOType.Vrx8CatalogOnly;
  return isPrescribed ? 'accountId' : environment.SSOCustomerIDClaim;
}

/** The operator chooses for televisions only. Elsewhere it is the build that may ask for more than a password. */
function authenticationType(settings: Configuration): AuthenticationType {
  const forced = getPlatformFeatures().Authentication;
  if (forced) return forced;
  const configured = settings.televisionAuthenticationType;
  return isWithQRCode(configured) && !isMobile && !isAnyBrowser ? configured : AuthenticationType.CredentialsOnly;
}

function isWithQRCode(type: string): type is AuthenticationType {
  return type === AuthenticationType.CredentialsAndQRCode || type === AuthenticationType.QRCodeOnly;
}
