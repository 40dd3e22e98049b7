import type { BuildPlatform } from './buildPlatform';

export enum AuthenticationType {
  CredentialsOnly = 'CredentialsOnly',
  CredentialsAndQRCode = 'CredentialsAndQRCode',
  QRCodeOnly = 'QRCodeOnly',
  SerialNumber = 'SerialNumber',
  ExternalDeepLink = 'ExternalDeepLink',
}

export enum AccountRegistrationType {
  Disabled = 'Disabled',
  Message = 'Message',
  Full = 'Full',
}

export enum PurchaseFlowType {
  Disabled = 'Disabled',
  Message = 'Message',
  Full = 'Full',
}

export enum DeviceIdType {
  EthernetMacAddress = 'EthernetMacAddress',
}

export interface PlatformFeatures {
  /** Forces the way of signing in, whatever the operator configures. */
  readonly Authentication?: AuthenticationType;
  readonly AuthenticationAdditionalConfiguration?: {
    readonly redirectUri?: string;
    readonly scope?: string;
    readonly authenticationLabel?: string;
    readonly authenticationLength?: number;
  };
  /** Where the operator allows registration. Absent: the full form. */
  readonly Registration?: AccountRegistrationType;
  /** Absent: nothing is sold. */
  readonly Purchase?: PurchaseFlowType;
  /** Of the back office's payment methods only these are used, the preferred one first. Absent: all that it offers. */
  readonly PaymentMethods?: readonly string[];
  readonly DeviceId?: DeviceIdType;
  readonly AdMobAppId?: string;
  readonly PreloadTVScreen?: boolean;
  readonly PreloadPlaybackSessionManager?: boolean;
  readonly EnabledNanoCDN?: boolean;
  readonly EnabledAppTrackingTransparency?: boolean;
  /** False forbids web views inside the application. */
  readonly Webview?: boolean;
}

export interface PlatformSettings {
  readonly features?: PlatformFeatures;
}

export interface AppConfig {
  readonly platforms: { readonly [Platform in BuildPlatform]?: PlatformSettings };
  /** Links that open the application on a phone or tablet. */
  readonly universalLinking: {
    readonly enabled: boolean;
    readonly associatedDomain?: string;
    readonly associatedPath?: string;
  };
  /** The variable `CountryCode` may replace the viewer's country. */
  readonly countryCodeOverrideAllowed: boolean;
  /** The device's language is not taken as the first language of the interface. */
  readonly disableSystemLanguageOnInit: boolean;
  readonly displayCCWithNoLanguage: boolean;
  /** In developer mode, the device can be paid in another way than the preferred one. */
  readonly paymentMethodSelectionEnabled: boolean;
  /** The sign-in shows the brand's artwork. */
  readonly showCredentialsScreenSplashBackground: boolean;
  /** The settings show what an account can subscribe to beside the main subscription. */
  readonly additionalSubscriptionsEnabled: boolean;
}

// The operator's `AuthenticationType` doesn't reach a browser, so a deployment that wants a code there builds with it.
const Authentication = Object.values(AuthenticationType).find(
  (type) => type === import.meta.env.VITE_BROWSER_AUTHENTICATION,
);

const METHODS = import.meta.env.VITE_SCRIPTED_STORE ? 'googleplay' : undefined;

// By default every browser can sell, and each operator's settings say whether it does.
const sales: PlatformFeatures = {
  Purchase:
    Object.values(PurchaseFlowType).find((type) => type === import.meta.env.VITE_BROWSER_PURCHASE) ??
    PurchaseFlowType.Full,
  PaymentMethods: (import.meta.env.VITE_BROWSER_PAYMENT_METHODS ?? METHODS)?.split(','),
};

const browser: PlatformSettings = { features: sales };
const bigScreenBrowser: PlatformSettings = { features: { ...sales, Authentication } };
// A remote control has no way out of a frame that it has entered.
const withoutFrames = ({ features }: PlatformSettings): PlatformSettings => ({
  features: { ...features, Webview: false },
});

/** What this build allows, known before any feature configuration exists. */
export const appConfig: AppConfig = {
  platforms: {
    web: bigScreenBrowser,
    stbbrowser: withoutFrames(bigScreenBrowser),
    phonebrowser: browser,
    tabletbrowser: browser,
    tizen: withoutFrames(browser),
    webos: withoutFrames(browser),
    vidaa: withoutFrames(browser),
    tvos: { features: { Webview: false } },
  },
  universalLinking: { enabled: false },
  countryCodeOverrideAllowed: false,
  disableSystemLanguageOnInit: false,
  displayCCWithNoLanguage: false,
  paymentMethodSelectionEnabled: Boolean(import.meta.env.VITE_PAYMENT_METHOD_SELECTION),
  showCredentialsScreenSplashBackground: true,
  additionalSubscriptionsEnabled: Boolean(import.meta.env.VITE_ADDITIONAL_SUBSCRIPTIONS),
};
