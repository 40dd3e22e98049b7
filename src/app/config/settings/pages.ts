import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import type { Configuration } from '../Configuration';
import { rememberLast } from './rememberLast';

const BANNERS = ['Banner-L1', 'Banner-L2', 'Banner-L3'];
const BACKGROUND_ROLES = { background: ['Iconic'], movieFrameBackground: ['Iconic'] };
const BANNER_ROLES = { tile: BANNERS, highlightedBannerTile: BANNERS, promotionalBanner: BANNERS };

/** Pages, tiles, pictures, styling and inactivity. An empty slug or address hides its page. */
export const pages = {
  /** Empty: the built-in menu. */
  mainMenuSlug: ['UI.MainMenuSlug', 'text', ''],
  welcomePage: ['UI.PagoraWelcomePageSlug', 'text', ''],
  loginSlug: ['UI.PagoraLoginSlug', 'text', 'zorvan-login'],
  customerFeedbackSlug: ['UI.PagoraCustomerFeedbackSlug', 'text', ''],
  purchaseMessageSlug: ['UI.PagoraPurchaseMessageSlug', 'text', 'zorvan-purchase-message'],
  purchaseTermsSlug: ['UI.PagoraPurchaseTermsSlug', 'text', 'zorvan-purchase-terms'],
  oxxoPurchaseTermsSlug: ['UI.PagoraOxxoPurchaseTermsSlug', 'text', 'zorvan-oxxo-purchase-terms'],
  helpURL: ['UI.HelpURL', 'text', ''],
  isLegalFooterEnabled: ['UI.EnabledLegalFooter', 'flag', false],

  newMediaDetailsEnabled: ['UI.EnabledNewMediaDetails', 'flag', true],
  tagsOutlined: (settings: Configuration) => settings.isFeatureBOSupported(BODependantFeatures.OutlinedTags),
  detailsOnOnePage: (settings: Configuration) => settings.isFeatureBOSupported(BODependantFeatures.DetailsOnOnePage),
  oneChannelUIEnabled: ['UI.EnabledOneChannelUI', 'flag', false],
  shareMediaEnabled: ['UI.EnabledShareMedia', 'flag', false],
  watchNotEntitledContentEnabled: ['UI.EnabledWatchNotEntitledContent', 'flag', false],
  hideEpisodeMetadata: ['UI.Metadata.HideEpisodeMetadata', 'flag', false],
  showEpisodeDuration: ['UI.Metadata.ShowEpisodeDuration', 'flag', false],
  showProductionDatesInDetails: ['UI.Metadata.ShowProductionDatesInDetails', 'flag', false],
  showEpisodeTitleInsteadOfSeriesTitle: ['UI.ShowEpisodeTitle', 'flag', false],

  /** From one row of a page to the next. */
  spaceBetweenComponents: ['UI.SpaceBetweenComponents', 'space', 'normal'],
  tileSettings: ['UI.Tile', 'record', { LiveLabelPosition: 'under' }],
  PositionOfLiveLabel: (settings: Configuration) => settings.tileSettings.LiveLabelPosition ?? 'under',
  mobilePromotionalBannerResizeMode: ['UI.MobilePromotionalBannerResizeMode', 'text', 'cover'],
  /** For each kind of media and role of the picture, the picture types in the order in which they are tried. */
  pictureTypes: [
    'UI.PicturesSelectionSchema',
    'record',
    {
      Season: BACKGROUND_ROLES,
      Series: {
        horizontal: ['landscape', 'bannerhorizontal', 'programlogohorizontal', 'series_image'],
        vertical: ['portrait', 'bannervertical', 'boxartvertical', 'series_image'],
        ...BANNER_ROLES,
        ...BACKGROUND_ROLES,
      },
      Channel: {
        fastChannelBanner: ['background-horizontal', 'background-vertical'],
        logo: ['Logo', 'LogoHorizontal'],
        virtualChannelBanner: ['Logo', 'LogoHorizontal'],
      },
      Title: {
        horizontal: ['boxcover', 'banner'],
        vertical: ['poster', 'banner'],
        ...BANNER_ROLES,
        ...BACKGROUND_ROLES,
      },
      Event: { ...BANNER_ROLES, ...BACKGROUND_ROLES },
    },
    { '*': { '*': [''] } },
  ],

  homeScreenComponentsCacheTimeInMinutes: ['UI.HomeScreenCacheTime', 'minutes', 1440],
  showMoreIndicatorOnHomeEnabled: ['UI.EnabledShowMoreIndicatorOnHome', 'flag', false],
  showMoreIndicatorOnVodEnabled: ['UI.EnabledShowMoreIndicatorOnVod', 'flag', false],
  swimlaneAutorefreshIdleTime: ['UI.SwimlaneAutorefreshIdleTime', 'seconds', 15],
  swimlaneContentLimit: ['UI.SwimlaneContentLimit', 'count', 0],
  swimlaneEventsLimit: [
    'UI.SwimlaneEventsLimit',
    'record',
    { Limit: 50, CategoryHoursAhead: 12, RecommendationsHoursAhead: 60 },
  ],

  uiStylingDefaultName: ['UI.StylingDefaultName', 'text', 'zorvan5'],
  uiStylingRefreshInterval: ['UI.StylingRefreshInterval', 'minutes', 60],
  uiStylingClearOnLogout: ['UI.StylingClearOnLogout', 'flag', false],
  uiStylingTriggers: [
    'UI.StylingTriggeringUseCases',
    'texts',
    ['profile-change', 'home-screen-indicator', 'notification'],
  ],
  notificationsTriggerStyling: (settings: Configuration) => settings.uiStylingTriggers.includes('notification'),

  uiInactivityTimeout: ['UI.InactivityTimeout', 'minutes', 120],
  uiInactivityHomeScreenTimeout: ['UI.InactivityHomeScreenTimeout', 'minutes', 30],
  uiInactivityReactionTimeout: ['UI.InactivityReactionTimeout', 'seconds', 180],
  /** 0: the general inactivity timeout applies. */
  uiDefaultStreamingInactivityTimeout: ['UI.DefaultStreamingInactivityTimeout', 'minutes', 0],
  uiStreamingInactivityTimeouts: ['UI.StreamingInactivityTimeouts', 'numbers', []],
  /** The limits that a viewer may choose, in minutes. Where there is a choice, one is 0 or less: no limit. */
  uiStreamingInactivityTimeout: (settings: Configuration) => withNoLimitChoice(settings.uiStreamingInactivityTimeouts),
} as const;

const withNoLimitChoice = rememberLast((limits: readonly number[]) =>
  limits.length > 0 && limits.every((limit) => limit > 0) ? [...limits, 0] : limits,
);
