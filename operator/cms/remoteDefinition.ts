import type { Endpoint } from '../../src/backoffice/core/http/endpoint';
import { Vrx8Service } from '../../src/backoffice/json/protocol/paths';
import { ReportEndpoints } from '../../src/backoffice/json/protocol/reportEndpoints';
import { FOREIGN_RATING_AUTHORITY, RATING_AUTHORITY, RATINGS } from '../catalogue/assets';
import type { Deployment } from '../deployment';
import {
  CHANNEL_GENRES,
  CLIENT_ID,
  COUNTRY_CODE,
  FACTORY_PIN,
  FACTORY_PIN_FOR_VIEWERS,
  LICENCE_PATH,
  LOCATION_PATH,
  NOTIFICATIONS_PATH,
  OLDER_SIGN_IN_PATH,
  PORTAL_PATH,
  QUORIN_PATH,
  SIGN_IN_PATH,
  STB_SESSION_PATH,
  TENANT,
  TOOLBOX_PATH,
} from '../deployment';
import { INTERFACE_LANGUAGES, LANGUAGES } from '../language';
import { WITH_ADS_FOLDER } from '../streams/streamSource';
import { FEEDBACK_PAGE, MAIN_MENU } from './slugs';

const WIDE_PICTURES = {
  tile: ['Banner-L1'],
  highlightedBannerTile: ['Banner-L1'],
  promotionalBanner: ['Banner-L2'],
  background: ['Iconic'],
  movieFrameBackground: ['Iconic'],
};

/** For each kind of media and role of a picture, the purposes under which the back office sends it. */
const PICTURE_SCHEMA = {
  Title: { horizontal: ['boxcover'], vertical: ['poster'], ...WIDE_PICTURES },
  Series: { horizontal: ['landscape'], vertical: ['portrait'], ...WIDE_PICTURES },
  Season: { horizontal: ['landscape'], vertical: ['portrait'], ...WIDE_PICTURES },
  Event: WIDE_PICTURES,
  Channel: { logo: ['Logo'], virtualChannelBanner: ['Logo'], fastChannelBanner: ['background-horizontal'] },
};

const PURCHASES = { VodPurchasesEnabled: true, SubscriptionPurchasesEnabled: true, SvodUnsubscribeEnabled: true };

const SIGN_IN_PATHS = { Kelvora: SIGN_IN_PATH, Brelka: OLDER_SIGN_IN_PATH, Pellagon: PORTAL_PATH };

/** Where nothing is for sale, a client's own settings say so. */
const SALES = {
  Purchases: { ...PURCHASES, VoucherRedemptionEnabled: true },
  Subscriptions: {
    EnabledSubscriptions: true,
    EnabledNonRecurringSubscriptions: true,
    EnabledVoucherSubscriptions: true,
    EnabledVoucherInRegistration: true,
    RedeemCodeEnabled: true,
    EnabledCheckSubscriptionState: true,
    EnabledRefunds: true,
    ExternalSubscriptionRestore: { EnabledPlatforms: 'IAPPlatforms' },
  },
};

/** The sections that a client lays over its built-in settings. */
export function remoteDefinition(deployment: Deployment): object {
  const { origin, clientPassword, imageSecurityKey, welcomesGuests, paymentMethods, backOffice, signInService } =
    deployment;
  const { collectsReports } = deployment;
  // The older one leaves accounts to the operator's own pages, and lends nothing to take along.
  const isOlder = backOffice === 'Vrx7';
  const isPellagon = backOffice === 'Pellagon';
  // Only the youngest has accounts that its own clients create and change, and something to take along.
  const isYoungest = !isOlder && !isPellagon;
  const maker = isPellagon ? 'Pellagon' : signInService;
  return {
    Environment: {
      BOType: backOffice,
      BOURL: isOlder ? origin + QUORIN_PATH.slice(0, -1) : origin,
      Tenant: TENANT,
      SSOType: maker,
      SSOURL: origin + SIGN_IN_PATHS[maker],
      SSOCustomerIDClaim: 'accountId',
      SSOClientId: CLIENT_ID,
      SSOClientPassword: clientPassword,
      SSOStbSessionServiceURL: origin + STB_SESSION_PATH,
      LocationServiceURL: origin + LOCATION_PATH,
      ImageServiceURL: `${origin}/${Vrx8Service.DynamicImageService}`,
      ImageServiceSecurityKey: imageSecurityKey,
      EULAEnabled: false,
    },
    // Only the older one pushes anything. Its pauses are short, so that a test needn't wait for a minute.
    ...(isOlder && {
      NotificationService: {
        NotificationsServerURL: origin.replace(/^http/, 'ws') + NOTIFICATIONS_PATH,
        NotificationsPingInterval: 30_000,
        NotificationsRetryInterval: 5000,
        NotificationsMaxRetries: 3,
      },
      EAS: { EnabledEas: true },
    }),
    Avatars: { AvatarsEnabled: true },
    UI: {
      MainMenuSlug: deployment.composesPages ? MAIN_MENU : '',
      PicturesSelectionSchema: PICTURE_SCHEMA,
      PasswordResetEnabled: isYoungest,
      EnabledAccountDeletion: isYoungest,
      HelpURL: 'https://corandel.example/help',
      PagoraCustomerFeedbackSlug: FEEDBACK_PAGE,
      StreamingInactivityTimeouts: [60, 30],
    },
    DRM: {
      // Each maker's clients ask for licences in their own way.
      DRMProxyType: maker,
      WidevineLicenseURL: origin + LICENCE_PATH,
      MerchantId: TENANT,
    },
    Playback: {
      ADServerURLs: [`/${WITH_ADS_FOLDER}/`],
      ...(isOlder && { TSTVType: 'AssetBased', PlaybackSessionKeepAliveInterval: 10 }),
      // Without it, no film of this maker's could be paused.
      ...(isPellagon && { EnableVODTrickplay: true }),
    },
    EPG: {
      EPGChannelsFilteringEnabled: isOlder,
      EPGFilteringClassificationSchema: CHANNEL_GENRES,
      EPGShowUnsubscribedChannels: isPellagon,
    },
    ProfileSettings: {
      DefaultUILanguage: 'en',
      // As a form that knows numbers alone stores it.
      DefaultProfilePin: Number(FACTORY_PIN_FOR_VIEWERS),
      AvailableDateFormats: [
        { label: '', value: 'DD/MM/YYYY' },
        { label: '', value: 'MM/DD/YYYY' },
      ],
      AvailableTimeFormats: [
        { label: 'common.timeFormats.24h', value: 'HH:mm' },
        { label: 'common.timeFormats.12h', value: 'h:mm A' },
      ],
    },
    // The episodes of a series are planned as soon as the series is.
    PVR: { AvailableGuardTimes: [5, 15, 30], RecordingsRefreshDelayAfterUpdateAction: 1 },
    SSO: { LogoutRequestRequired: true },
    Registration: { EnabledAccountRegistration: isYoungest },
    // The others know no live events, which could stand on it too.
    ...(isYoungest && { Watchlist: { WatchlistTabs: ['series', 'movies', 'tv', 'streamedEvents'] } }),
    GuestBrowsing: { GuestBrowsingEnabled: welcomesGuests && isYoungest },
    // The others know neither vouchers nor plans.
    ...(paymentMethods.length > 0 && (isYoungest ? SALES : { Purchases: PURCHASES })),
    // Clients of Pellagon have no token for it, and learn from their back office where to report.
    ...(collectsReports &&
      !isPellagon && {
        Reporting: reportingTo(origin),
        Toolbox: { ToolboxEnabled: isOlder, ToolboxEventsURL: origin + TOOLBOX_PATH },
      }),
    // The session of Pellagon's clients is a cookie, which no receiver can be given.
    Chromecast: { ChromecastEnabled: !isPellagon },
    Download: { DownloadEnabled: isYoungest },
    Languages: { AvailableUILanguages: INTERFACE_LANGUAGES, AvailableContentLanguages: LANGUAGES },
    ParentalControl: {
      // The youngest tells no ages, so that its clients go by ratings anyway.
      PCPolicy: isYoungest ? undefined : 'RatingsBased',
      UnblockAllItemsEnabled: true,
      FactoryAccountPin: FACTORY_PIN,
      SupportedPCRatings: [
        { authority: RATING_AUTHORITY, ratings: RATINGS.map((rating) => Number(rating) || rating) },
        ...(isYoungest ? [{ authority: FOREIGN_RATING_AUTHORITY, ratings: ['Everybody', 'Adults'] }] : []),
      ],
      // The others don't learn in which country a viewer is.
      GeoRestrictions: isYoungest && {
        enabled: true,
        localAuthorities: [{ country: COUNTRY_CODE, authority: RATING_AUTHORITY }],
      },
    },
  };
}

function reportingTo(origin: string): object {
  const addressOf = ({ api, path }: Endpoint) => `${origin}/${api}/${TENANT}/${path}`;
  return {
    ReportingEnabled: true,
    VisitReportingEnabled: true,
    ReportingURL: addressOf(ReportEndpoints.sendAnalytics),
    ReportingURLForGuestBrowsing: addressOf(ReportEndpoints.sendGuestAnalytics),
    // In minutes.
    ReportingPeriod: 0.05,
    // In seconds.
    EventsUpdateInterval: 1,
  };
}
