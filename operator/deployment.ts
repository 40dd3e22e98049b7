import { createHash } from 'node:crypto';
import { PortalService } from '../src/backoffice/pellagon/protocol/portalEndpoints';

export const TENANT = 'corandel';
export const CLIENT_ID = 'zorvan-client';

export const SIGN_IN_PATH = '/sso';
export const OLDER_SIGN_IN_PATH = '/older-sso';
export const STB_SESSION_PATH = '/stb-session';
export const LOCATION_PATH = '/location';
export const LICENCE_PATH = '/licence';
export const QUORIN_PATH = '/quorin/';
export const NOTIFICATIONS_PATH = '/notifications';
/** Pellagon's services. The portals end in the tenant, and so their endpoints are routed like others. */
export const PORTAL_PATH = `/${PortalService.SignIn}/${TENANT}`;
export const RECORDINGS_PATH = `/${PortalService.Recordings}/${TENANT}`;
export const RECORDING_SEARCH_PATH = `/${PortalService.RecordingSearch}/${TENANT}`;
export const COMMANDS_PATH = '/commands';
export const SCALED_PICTURES_PATH = '/scaled-pictures/';
/** The PIN of an account whose owner has set none, and what is asked for in its place. */
export const FACTORY_PIN = '20815';
export const FACTORY_PIN_FOR_VIEWERS = '0000';

export const LOGS_PATH = '/logs/';
export const QUIZ_PATH = '/quiz';
export const TAGS_PATH = '/tags/gtm.js';
export const TOOLBOX_PATH = '/toolbox/events';
export const YOUBORA_PATH = '/youbora/';
export const KVO_PATH = '/events/kvo';
export const COUNTRY_CODE = 'IL';

/** With which the names of the genres of channels begin in the XML back office. */
export const CHANNEL_GENRES = 'urn:corandel:metadata:cs:ChannelGenreCS';

/** As the back office calls them. */
export type PaymentMethodName = 'stripe' | 'adyen' | 'hyp' | 'yuno' | 'billing' | 'spinpro' | 'googleplay';

export const BACK_OFFICES = ['Vrx8', 'Vrx7', 'Pellagon'] as const;
export type BackOfficeName = (typeof BACK_OFFICES)[number];

/** Where one running operator stands, and the keys that it hands to its clients. */
export interface Deployment {
  readonly origin: string;
  readonly clientPassword: string;
  readonly imageSecurityKey: string;
  /** The one key that no client is given. */
  readonly licenceSecret: string;
  /** Lets the events of Pellagon's clients in. */
  readonly magicId: string;
  /** Each renewal retires its refresh token, and showing a retired one ends the sign-in. */
  readonly rotatesRefreshTokens: boolean;
  /** By default it has one. Without it the page begins with its rows, and a television tells about the focused item. */
  readonly hasHeroBannerAtHome: boolean;
  /** By default it has none. With it, a television also tells about the focused item where there is a hero banner. */
  readonly hasDynamicBannerAtHome: boolean;
  /** By default a new account can be used at once. Otherwise its owner must confirm the address first. */
  readonly activatesAccounts: boolean;
  /** By default nobody watches without an account. */
  readonly welcomesGuests: boolean;
  /** By default nothing is for sale. The first is the one that a customer pays with. */
  readonly paymentMethods: readonly PaymentMethodName[];
  /** By default the registration ends with the account. Otherwise a plan is chosen on the way. */
  readonly sellsPackages: boolean;
  /** The one that its clients are told to use. All answer, and know the same households. */
  readonly backOffice: BackOfficeName;
  /** The one that its clients are told to use. Both answer, and know the same accounts. */
  readonly signInService: 'Kelvora' | 'Brelka';
  /** By default clients report nothing. Otherwise they report, and soon, so that a test needn't wait. */
  readonly collectsReports: boolean;
  /** By default it does. Otherwise a back office that can must make menu and pages of its categories. */
  readonly composesPages: boolean;
}

export type DeploymentOptions = Partial<
  Pick<
    Deployment,
    | 'rotatesRefreshTokens'
    | 'hasHeroBannerAtHome'
    | 'hasDynamicBannerAtHome'
    | 'activatesAccounts'
    | 'welcomesGuests'
    | 'paymentMethods'
    | 'sellsPackages'
    | 'backOffice'
    | 'collectsReports'
    | 'composesPages'
    | 'signInService'
  >
>;

/** What the application's "zvfd-deploy-override.json" must answer. The rest comes with the remote definition. */
export interface DeployOverride {
  Environment: { readonly PagoraURL: string; readonly [key: string]: unknown };
  /** Any other section of the settings holds as well, over all that the remote definition says. */
  [section: string]: Readonly<Record<string, unknown>>;
}

export function createDeployment(origin: string, seed: string, options: DeploymentOptions = {}): Deployment {
  const key = (purpose: string) => createHash('sha256').update(`${purpose} ${seed}`).digest('hex').slice(0, 32);
  return {
    origin,
    clientPassword: key('client'),
    imageSecurityKey: key('images'),
    licenceSecret: key('licences'),
    magicId: key('events'),
    rotatesRefreshTokens: false,
    hasHeroBannerAtHome: true,
    hasDynamicBannerAtHome: false,
    activatesAccounts: true,
    welcomesGuests: false,
    paymentMethods: options.sellsPackages ? ['stripe'] : [],
    sellsPackages: false,
    backOffice: 'Vrx8',
    collectsReports: false,
    composesPages: true,
    signInService: 'Kelvora',
    ...options,
  };
}

export function deployOverrideOf({ origin }: Deployment): DeployOverride {
  return { Environment: { PagoraURL: origin } };
}
