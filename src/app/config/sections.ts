/*
 * Describes the shape of the feature configuration and of the layers that are stacked to make it.
 * ConfigTree is the complete result, in which every section is present, while ConfigLayer makes
 * sections and their keys optional so that a profile, a back office entry or an override file can
 * state only what it changes. The section types go through Section, which makes them read-only
 * down to nested records and lists. These are compile-time types only: nothing here checks a file
 * that is read at run time.
 */
import type { PCRatingSettings } from '../../model/parental/PCRatingConfiguration';

/** The tree of the feature configuration. Its names are those of the operators' files, misspellings included. */
export interface ConfigTree {
  /**
   * A required section may still hold optional keys, so a reader can count on Environment itself
   * but not on, say, its PagoraURL.
   */
  readonly Environment: EnvironmentSection;
  readonly DeepLinking: Section<{ WebDeepLinkingEnabled: boolean }>;
  readonly DRM: DRMSection;
  readonly EPG: EPGSection;
  readonly Fingerprint: FingerprintSection;
  /**
   * The minimum version is optional in each entry, so finding the entry for a platform doesn't yet
   * mean that there is a version to compare with.
   */
  readonly ForceUpgrade: Section<{ platforms: PerPlatform<{ minSupportedVersion?: string }> }>;
  readonly GuestBrowsing: GuestBrowsingSection;
  readonly UI: UISection;
  readonly ParentalControl: ParentalControlSection;
  readonly Languages: Section<{ AvailableUILanguages: string[]; AvailableContentLanguages: string[] }>;
  readonly ProfileSettings: ProfileSettingsSection;
  readonly Playback: PlaybackSection;
  readonly EAS: EASSection;
  /**
   * In milliseconds, unlike most timeouts of the other sections, which are in seconds or minutes.
   */
  readonly BOIntegration: Section<{ HTTPRequestTimeout: Milliseconds; SSOTokenMaxRetryCount: number }>;
  readonly LocationService: LocationServiceSection;
  readonly PVR: PVRSection;
  readonly VOD: VODSection;
  readonly Recommendations: RecommendationsSection;
  readonly Debugging: Section<{ EnabledZvfdOverride: boolean; EnabledSharingLogs: boolean }>;
  readonly NotificationService: NotificationServiceSection;
  readonly Search: SearchSection;
  /** For each device type, the back office's device types whose virtual channels it may show. */
  readonly VirtualChannels: Section<{ DeviceTypesMapping: Partial<Record<string, string[]>> }>;
  readonly Watchlist: WatchlistSection;
  readonly Toolbox: Section<{ ToolboxEnabled: boolean; ToolboxEventsURL: string; ToolboxDRMEnabled: boolean }>;
  readonly Registration: RegistrationSection;
  readonly DemoFeatures: Section<{ EnabledBOSelection: boolean; SelectableBO: SelectableBO[]; DefaultBO: string }>;
  readonly Purchases: PurchasesSection;
  readonly Reporting: ReportingSection;
  readonly Chromecast: Section<{ ChromecastEnabled: boolean }>;
  readonly Download: Section<{ DownloadEnabled: boolean }>;
  readonly Avatars: Section<{ AvatarsEnabled: boolean }>;
  readonly Advertising: AdvertisingSection;
  readonly NORVIK: Section<{ FairplayAppCertificateURL: string }>;
  readonly Youbora: YouboraSection;
  readonly GoogleTagManager: Section<{ TagId: string }>;
  readonly SSO: SSOSection;
  readonly Subscriptions: SubscriptionsSection;
  readonly Stripe: Section<{ HidePostalCode: boolean }>;
  readonly LiveEvent: LiveEventSection;
}

/** What one layer says. A key replaces the value beneath it whole, also where that is a record. */
export type ConfigLayer = { readonly [Name in keyof ConfigTree]?: Partial<ConfigTree[Name]> };

/**
 * What this entry says wins key by key over the entry beneath. If that one has UI with HelpURL "a"
 * and HomeScreenCacheTime 5, and this one has UI with HelpURL "b", the result is "b" and 5.
 */
export interface BackOfficeEntry extends ConfigLayer {
  /** The code of another entry, which lies beneath this one. */
  readonly UseFeatures?: string;
}

/**
 * A profile is a layer itself and also carries the entries of its back offices, so settings common
 * to them can stand once at this level.
 */
export interface OperatorProfile extends ConfigLayer {
  /** The tag of another profile, which lies beneath this one. Only one level is followed. */
  readonly UseProfile?: string;
  /**
   * Keyed by the code that UseFeatures refers to. Looking up a code without an entry gives
   * undefined at run time, even where the type of the record doesn't say so.
   */
  readonly BackOffices?: Readonly<Record<string, BackOfficeEntry>>;
}

/**
 * Keyed by the tag that UseProfile refers to. Profiles may be absent, so a reader must cope with a
 * file that defines none.
 */
export interface BaseConfig {
  readonly Profiles?: Readonly<Record<string, OperatorProfile>>;
}

/**
 * Enabled and SchemaVersion stand beside the sections, not inside one, so code that walks the top
 * level meets values that aren't records.
 */
export interface OverrideFile extends ConfigLayer {
  readonly Enabled: boolean;
  readonly SchemaVersion?: string;
}

/**
 * The profile has to be set before the back office: prefetchOutsideLayers calls setProfile first,
 * and setBackOffice is the step that takes the outside layers.
 */
export interface FeatureSelection {
  readonly Profile: string;
  readonly BackOffice: string;
}

export interface SelectableBO {
  readonly code: string;
  readonly name: string;
}

/** Read-only at every depth: readers get the tree's own objects, not copies. */
type Section<Keys> = unknown extends Keys ? Keys : { readonly [Key in keyof Keys]: Section<Keys[Key]> };

/** Each entry is for the value of `BuildPlatform` that it names. */
type PerPlatform<Entry> = (Entry & { platform?: string })[];

/**
 * All five units are plain numbers to the compiler, which therefore accepts minutes where
 * milliseconds are expected. Whoever reads a value must convert it, as
 * sessionIdTimeoutInMilliSeconds does when it turns 60 seconds into 60,000.
 */
type Milliseconds = number;
type Seconds = number;
type Minutes = number;
type Hours = number;
type Days = number;

/**
 * The keys from BOType on are optional because they depend on the deployment. Code that needs one
 * of them must handle undefined.
 */
export type EnvironmentSection = Section<{
  AuthenticationType: string;
  UserCodeAuthenticationEnabled: boolean;
  EULAEnabled: boolean;
  ApplicationStateChangeDelay: Seconds;
  NetworkConnectionStateChangeDelay: Seconds;
  VidaaOnlyAppUrl: string;
  /**
   * A layer that names one store drops the others that lay beneath it, since the record is
   * replaced whole. Hence each address may be missing.
   */
  AppStoreURIs: Partial<
    Record<'AmazonFireTVAppStoreURI' | 'AndroidAppStoreURI' | 'AndroidtvAppStoreURI' | 'iOSAppStoreURI', string>
  >;
  BOType?: string;
  BOURL?: string;
  Tenant?: string;
  SSOType?: string;
  SSOURL?: string;
  SSOClientId?: string;
  /**
   * The value must stay out of the log. When an override sets it, keyNamesOf reports just
   * "Environment.SSOClientPassword".
   */
  SSOClientPassword?: string;
  SSOCustomerIDClaim?: string;
  SSOStbSessionServiceURL?: string;
  ImageServiceURL?: string;
  /**
   * A secret like the client's password: log its key name at most.
   */
  ImageServiceSecurityKey?: string;
  LocationServiceURL?: string;
  ExternalCookiesDomain?: string;
  EnabledRemoteZVFD?: boolean;
  /**
   * May itself come from the override file, and then decides where the remote definition is
   * requested. The override must therefore be read before that request is built.
   */
  PagoraURL?: string;
  PagoraTenant?: string;
  /**
   * Missing at two levels: the record can be absent, and so can the delay within it.
   */
  FirstBootAction?: { DelayStartupInSeconds?: Seconds };
}>;

type DRMSection = Section<{
  DRMProxyType: string;
  MerchantId?: string;
  WidevineLicenseURL?: string;
  FairPlayLicenseURL?: string;
  FairPlayCertificateURL?: string;
}>;

/**
 * The units change from key to key: seconds for the cleanup, hours for the timespans, minutes for
 * the channel refresh, days for the ranges.
 */
type EPGSection = Section<{
  EPGCacheAllowEPGCircularLoading: boolean;
  EPGCacheTimespansCleanupTimeoutSeconds: Seconds;
  EPGCacheRefreshChunkNumber: number;
  EPGCacheChunkRequestsWhenRefreshing: boolean;
  EPGCacheKeepEventsInTimespans: number;
  EPGCacheChannelsChunkSize: number;
  EPGCacheMaxEventsInTimespans: number;
  EPGCacheMaxChannelHoursPerChunk: number;
  EPGCacheMaxConcurrentRequestsWhenRefreshing: number;
  EPGCacheTimespanLifetimeHours: Hours;
  EPGCacheTimespanSize: Hours;
  ChannelRefreshInterval: Minutes;
  EPGFutureRange: Days;
  EPGPastRange: Days;
  ForceDefaultChannel: boolean;
  EPGChannelsFilteringEnabled: boolean;
  EPGStartLiveEventOnPress: boolean;
  /**
   * In milliseconds, while ChannelRefreshInterval a few keys above is in minutes.
   */
  PPVCacheLifeTime: Milliseconds;
  EPGShowUnsubscribedChannels: boolean;
  DefaultChannelID?: string;
  EPGFilteringClassificationSchema?: string;
}>;

/**
 * Two units of time are mixed here. Showing the label for 2 seconds is DisplayTimeMs 2000, but
 * repeating it after 2 seconds is RepeatTime 2.
 */
type FingerprintSection = Section<{
  Enabled: boolean;
  ContentTypes: string[];
  DisplayTimeMs: Milliseconds;
  FirstPosition: Seconds;
  Label: string[];
  LabelFontSize: number;
  Layout: string;
  OffsetX: number;
  OffsetY: number;
  /**
   * Plain names, not PerPlatform entries: the list carries no settings of its own for a platform.
   */
  Platforms: string[];
  RepeatTime: Seconds;
}>;

/**
 * The type ties none of these flags to another, so any combination can arrive from a file.
 */
type GuestBrowsingSection = Section<{
  GuestBrowsingEnabled: boolean;
  SignUpSignInEnabledInSettings: boolean;
  SignUpSignInEnabledInMediaDetails: boolean;
  SkipLoginScreenEnabled: boolean;
  LoginScreenEnabled: boolean;
}>;

// The members of a record inside a section are optional: a layer replaces the record whole and may leave some out.
type UISection = Section<{
  InactivityHomeScreenTimeout: Minutes;
  /**
   * In seconds, between two timeouts that are in minutes.
   */
  InactivityReactionTimeout: Seconds;
  InactivityTimeout: Minutes;
  StreamingInactivityTimeouts: Minutes[];
  /**
   * A separate number that the type doesn't require to be among StreamingInactivityTimeouts.
   */
  DefaultStreamingInactivityTimeout: Minutes;
  /** For each kind of media and role of the picture, the picture types in the order in which they are tried. */
  PicturesSelectionSchema: Partial<Record<string, Partial<Record<string, string[]>>>>;
  /** Without one the built-in main menu is used. */
  MainMenuSlug?: string;
  PagoraCustomerFeedbackSlug: string;
  /**
   * Three store addresses and one slug share this record. A layer that gives only
   * GoogleAppStoreURI removes the slug beneath it as well.
   */
  AppStoreRedirectionBanner: Partial<
    Record<'AmazonAppStoreURI' | 'AppleAppStoreURI' | 'GoogleAppStoreURI' | 'PagoraAppStoreRedirectionSlug', string>
  >;
  BlockedMobileWebApp: boolean;
  PagoraLoginSlug: string;
  PagoraPurchaseMessageSlug: string;
  PagoraPurchaseTermsSlug: string;
  PagoraOxxoPurchaseTermsSlug: string;
  PagoraRegistrationSlug: string;
  PagoraWelcomePageSlug: string;
  StylingDefaultName: string;
  StylingTriggeringUseCases: string[];
  StylingRefreshInterval: Minutes;
  StylingClearOnLogout: boolean;
  DiagnosticsOptionsPin: string;
  HelpURL: string;
  SwimlaneContentLimit: number;
  SwimlaneVisibleOffset: number;
  FastScrollSpeed: {
    /**
     * Two directions times three quantities make six possible keys, from VerticalVelocityMin to
     * HorizontalAcceleration. Each is optional, as is the whole EPGGrid record.
     */
    EPGGrid?: Partial<Record<`${'Vertical' | 'Horizontal'}${'VelocityMin' | 'VelocityMax' | 'Acceleration'}`, number>>;
  };
  SwimlaneAutorefreshIdleTime: Seconds;
  BlockedRegisteredDevicesScreen: boolean;
  PasswordResetEnabled: boolean;
  EnabledLegalFooter: boolean;
  EnabledNewMediaDetails: boolean;
  EnabledOneChannelUI: boolean;
  EnabledChangeEmail: boolean;
  EnabledShareMedia: boolean;
  VerificationCodeExpirationTime: Minutes;
  ChangeEmailLinkExpirationTime: Minutes;
  /**
   * Limit is a number of events, the other two are hours. A layer that changes one must repeat the
   * others to keep them.
   */
  SwimlaneEventsLimit: { Limit?: number; CategoryHoursAhead?: Hours; RecommendationsHoursAhead?: Hours };
  ShowEpisodeTitle: boolean;
  Metadata: { HideEpisodeMetadata?: boolean; ShowEpisodeDuration?: boolean; ShowProductionDatesInDetails?: boolean };
  EnabledAccountDeletion: boolean;
  AccountDeletionVerificationCodeExpirationTime: Minutes;
  SpaceBetweenComponents: string;
  Tile: { LiveLabelPosition?: string };
  HomeScreenCacheTime: Minutes;
  RokuEnabledLoginRFIPopup: boolean;
  EnabledShowMoreIndicatorOnHome: boolean;
  EnabledShowMoreIndicatorOnVod: boolean;
  EnabledNewMediaPlayer: boolean;
  EnabledWatchNotEntitledContent: boolean;
  /**
   * Leaving it out doesn't switch it off: the setting personalDataSwitchedOn falls back to true.
   */
  EnabledPersonalData?: boolean;
  MobilePromotionalBannerResizeMode?: string;
}>;

type ParentalControlSection = Section<{
  AdultAge: number;
  PCPolicy: string;
  RearmDelay: Seconds;
  UnblockAllItemsEnabled: boolean;
  BlockedMetadataHidden: boolean;
  EnabledProtectAdultContentByDefault: boolean;
  EnabledProtectAdultContentToggle: boolean;
  /**
   * Section wraps this imported type too, so its entries are read-only here even where the model
   * declares them mutable.
   */
  SupportedPCRatings?: PCRatingSettings[];
  /** "Account" or "Profile". */
  PinProtectionLevel?: string;
  /**
   * Optional at each depth, down to the languages of a single authority, so a reader has to guard
   * every step.
   */
  GeoRestrictions?: {
    enabled?: boolean;
    localAuthorities?: { country?: string; authority?: string; languages?: string[] }[];
  };
}>;

type ProfileSettingsSection = Section<{
  AvailableDateFormats: { label?: string; value?: string }[];
  AvailableTimeFormats: { label?: string; value?: string }[];
  DefaultDateFormat: string;
  DefaultTimeFormat: string;
  DefaultProfilePin: string;
  DefaultUILanguage: string;
  DefaultAudioLanguage: string;
  DefaultSubtitlesLanguage: string;
  ProfilesEnabled?: boolean;
}>;

type PlaybackSection = Section<{
  /**
   * Both times are in seconds and either can be absent, because a layer may replace the record
   * with only one of them.
   */
  BingeWatching: { ShowBingeWatchBeforeEnd?: Seconds; BingeWatchAutostartTime?: Seconds };
  Enable5jInformativeSessions: boolean;
  EnabledChannelLocationsForAllApps: boolean;
  EnabledNPLTV: boolean;
  EnabledNPLTVSeekBeforeZaptime: boolean;
  EnableFutureTSTV: boolean;
  EnabledPlaybackStatisticsView: boolean;
  EnableTilePlayback: boolean;
  /**
   * In milliseconds, unlike the skips and intervals that follow it, which are in seconds.
   */
  AutoPlaybackDelay: Milliseconds;
  PlaybackSkip: Seconds;
  PlaybackRewindSkips: Seconds[];
  PlaybackSessionKeepAliveInterval: Seconds;
  PlaybackSessionGeoLocationCheckInterval: Seconds;
  /** "BROADPEAK", or "GRR" for the generic request router. */
  CDNType: string;
  CDNURL: string;
  SettingBookmarkInterval: Seconds;
  AddingRecentlyWatchedChannelDelay: Seconds;
  ADServerURLs: string[];
  TSTVType: string;
  RestorePlayback: { RetryDelay?: Seconds; RetryNumber?: number };
  ReverseBinge: { ButtonVisibility?: Seconds; Offset?: Seconds };
  /**
   * The limit needs enabled as well as an entry for the platform, and that entry may still lack
   * maxResolution.
   */
  LimitPlaybackQuality: { enabled?: boolean; platformMapping?: PerPlatform<{ maxResolution?: number }> };
  CompletelyWatchedPercentage: number;
  EnableVODTrickplay: boolean;
  CPLRetryNumber: number;
  RokuInstantReplaySkipBack: Seconds;
  /**
   * BPKDomainNames is one string, not a list, although its name is a plural.
   */
  NanoCDNSettings: { Enabled?: boolean; Configuration?: string; Host?: string; BPKDomainNames?: string };
}>;

type EASSection = Section<{
  EnabledEas: boolean;
  EasLanguages: string[];
  EasType: string;
  EasPreAttentionSignalURL: string;
  EasPostAttentionSignalURL: string;
  AlertAutoCloseTimeout: Seconds;
  AlertPreventClosingTimeout: Seconds;
}>;

type LocationServiceSection = Section<{
  EnabledLocationReporting: boolean;
  EnabledRefreshingOnNetworkChange: boolean;
  LocationCheckingInterval: Seconds;
  LocationForceUpdateInterval: Seconds;
  LocationDistanceFilter: number;
}>;

/**
 * Most periods here are in minutes, but RecordingsRefreshDelayAfterUpdateAction is in seconds and
 * the jitter is a percentage.
 */
type PVRSection = Section<{
  EnabledNPVR: boolean;
  EnabledRecordingPastEvents: boolean;
  EnabledNewEpisodesOption: boolean;
  OngoingRecordingsAreRecorded: boolean;
  AvailableGuardTimes: Minutes[];
  KeepStatesOfRecordings: boolean;
  RecordingsRefreshInterval: Minutes;
  RecordingsRefreshIntervalJitterPercentage: number;
  RecordingsRefreshDelayAfterUpdateAction: Seconds;
  RecentRecordingsEnabled: boolean;
  RecentRecordingsRefreshInterval: Minutes;
  QuotaRefreshInterval: Minutes;
  EnabledKeepFromExpiring: boolean;
}>;

/**
 * The three optional flags count as off when no layer gives them, since their settings fall back
 * to false.
 */
type VODSection = Section<{
  EnabledContainsContentViewableOnCpe: boolean;
  EnabledLazyEntitlementCheck?: boolean;
  EnabledVodFilters?: boolean;
  EnabledSendingParamsIncludingTvSeries?: boolean;
}>;

type RecommendationsSection = Section<{
  EnableMoreLikeThisFromBO: boolean;
  EPGRecommendationsSorting: string;
  VODRecommendationsFilter: string;
}>;

type NotificationServiceSection = Section<{
  NotificationsMaxRetries: number;
  /**
   * Milliseconds, as is the retry interval: a value of 30 would mean 30 ms, not half a minute.
   */
  NotificationsPingInterval: Milliseconds;
  NotificationsRetryInterval: Milliseconds;
  NotificationsServerURL?: string;
}>;

type SearchSection = Section<{
  SearchFiltersEnabled: boolean;
  SearchMinimumLength: number;
  SearchTabs: string[];
  ShowRecordingsInTv: boolean;
  EnabledRelevanceSorting: boolean;
  SearchAsYouTypeResultsLimit: number;
}>;

/**
 * The spelling switches between WatchList and Watchlist. The settings read these exact keys, such
 * as "Watchlist.WatchListEventsLimit", so evening them out here would break the match with the
 * files.
 */
type WatchlistSection = Section<{
  EnabledWatchlist: boolean;
  WatchListEventsLimit: number;
  WatchListMinSortTimeout: Minutes;
  WatchlistTabs: string[];
}>;

type RegistrationSection = Section<{
  EnabledAccountRegistration: boolean;
  /**
   * Declared without a unit, but registrationRedirectionTimeout reads it as seconds.
   */
  RedirectionTimeout: number;
  RegistrationUseMailAsUsername: boolean;
  EnabledAppStoreRedirection: boolean;
  LiveChatLicenseNumber: number;
  GtmEventNamePrefix: string;
}>;

type PurchasesSection = Section<{
  VodPurchasesEnabled: boolean;
  VoucherRedemptionEnabled: boolean;
  SubscriptionPurchasesEnabled: boolean;
  SvodUnsubscribeEnabled: boolean;
  /** "MasterPin" or "PurchasePin". */
  AuthorizationMethod?: string;
}>;

/**
 * The reporting periods are in minutes, whereas EventsUpdateInterval is in seconds.
 */
type ReportingSection = Section<{
  ReportingEnabled: boolean;
  ReportingURL: string;
  ReportingPeriod: Minutes;
  ReportingRetryPeriod: Minutes;
  ReportingRetryNumber: number;
  EventsLimit: number;
  EventsUpdateInterval: Seconds;
  ReportingFeedbackURL: string;
  ReportingURLForGuestBrowsing: string;
  VisitReportingEnabled: boolean;
  DeviceCapabilitiesReportingEnabled?: boolean;
}>;

type AdvertisingSection = Section<{
  EnabledIFA: boolean;
  EnabledSyntheticIFA: boolean;
  EnabledPassingPersonalIdentifiers: boolean;
  EnabledAmazonFireTVAds: boolean;
  SessionIdTimeout: Seconds;
  AmazonVOD30SlotID: string;
  AmazonVOD60SlotID: string;
  AmazonVODMovieSlotID: string;
  VidaaTvApiLibUrl: string;
  VidaaClientId: string;
  VidaaAppId: string;
  VMAPRefreshDelta: Seconds;
  /**
   * Either group may be missing after a layer has replaced the record, which is why
   * findGoogleAdBanner reads GoogleAds with optional chaining.
   */
  PlaybackAds: {
    SourceDistributions?: { NativeAdURL?: string; BrowserAdURL?: string };
    GoogleAds?: { enabled?: boolean; platformSetting?: PerPlatform<{ adUnitId?: string; adSize?: string }> };
  };
}>;

type YouboraSection = Section<{
  EnabledYoubora: boolean;
  AccountCode: string;
  AutodetectStreamingProtocol: boolean;
  CustomDimensions: { dimension?: number; parameter?: string }[];
}>;

type SSOSection = Section<{
  /**
   * The number counts attempts. The other three are in milliseconds.
   */
  HandsFreeAuthorization: {
    RetryNumber?: number;
    RetryBaseDelay?: Milliseconds;
    RetryDelayChange?: Milliseconds;
    RetryTolerance?: Milliseconds;
  };
  LogoutRequestRequired: boolean;
}>;

type SubscriptionsSection = Section<{
  EnabledSubscriptions: boolean;
  EnabledNonRecurringSubscriptions: boolean;
  EnabledVoucherSubscriptions: boolean;
  EnabledVoucherInRegistration: boolean;
  RedeemCodeEnabled: boolean;
  EnabledCheckSubscriptionState: boolean;
  /**
   * The misspelling is part of the key in the files and in the path by which the setting reads it.
   */
  EnabledBlockingWithoutSubsription: boolean;
  EnabledRichPlansFirst: boolean;
  ValidateActiveSubscriptionDelay: Seconds;
  ManagePlansAfterUnrevoke: boolean;
  EnabledRefunds: boolean;
  /**
   * A record with a single member, so the setting reads it by a path of three names.
   */
  ExternalSubscriptionRestore: { EnabledPlatforms?: string };
}>;

type LiveEventSection = Section<{
  DefaultDuration: Minutes;
  /**
   * In minutes. The setting liveEventLiveTimeWindow derives the milliseconds from it.
   */
  LiveTimeWindow: Minutes;
  LiveTimeWindowPollingEnabled: boolean;
}>;
