import type { MenuLink } from '../../../cms/Menu';
import type { Component } from '../../../cms/Page';
import type { AppRoutes } from '../../../core/AppRoutes';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import type { SearchFilterKey, SearchSource } from '../../../model/catalog/search';
import type { OrderListItem } from '../../../model/commerce/OrderObject';
import type { CheckoutPaymentStatus } from '../../../model/commerce/paymentTypes';
import type { SoftLink } from '../../../model/media/ChannelObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { MediaType } from '../../../model/media/mediaTypes';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import type { RecordingStatus } from '../../../model/recordings/recordingTypes';
import type { ViewMode } from './ViewMode';

/** What a menu item gives to the tab that it opens, and to every screen above that tab. */
export interface MenuRouteParams {
  readonly link?: MenuLink;
  readonly reloadScreen?: boolean;
  readonly operatorLogoUrl?: string;
  readonly filter?: ContentFilter;
  readonly screenTitle?: string;
}

/** A category of the on-demand catalogue. Without a slug and a folder it is the one to which the menu's link leads. */
export interface VodCategoryParams extends MenuRouteParams {
  readonly menuSlug?: string;
  /** With `vendor`: a media folder, which is no menu. */
  readonly folder?: string;
  readonly vendor?: string;
  readonly title?: string;
  /** The category to which a virtual channel leads. */
  readonly softlink?: SoftLink;
}

/** Written by the page to which a payment gateway returns. The token is there whenever one of the others is. */
export interface CheckoutReturnParams {
  readonly checkoutDeviceToken?: string;
  readonly checkoutOrderId?: string;
  readonly checkoutPaymentId?: string;
  readonly checkoutSessionId?: string;
  readonly checkoutStatus?: CheckoutPaymentStatus;
  /** With the bank's answer to its payment. */
  readonly orderId?: string;
  readonly redirectResult?: string;
}

export interface ZapperParams extends MenuRouteParams {
  readonly channelId?: string;
  readonly eventId?: string;
  /** In seconds from the programme's start. */
  readonly position?: number;
  readonly viewMode?: ViewMode;
  readonly fullScreen?: boolean;
  /** Absent where the menu has led there. */
  readonly contentLocation?: string;
}

export interface EpgParams extends MenuRouteParams {
  /** The programme to scroll to. */
  readonly mediaId?: string;
  readonly mediaType?: MediaType;
}

/** What a page tells about. */
export interface DetailsSubject {
  /** The record of a tile. The page shows what it says until it has a whole one. */
  readonly known?: MediaObject;
  readonly mediaId?: string;
  readonly mediaType?: MediaType | string;
  readonly vendor?: string;
  /** Names the title in place of its id. */
  readonly softlink?: SoftLink;
  readonly selectedSeasonId?: string;
}

export interface MediaDetailParams extends DetailsSubject {
  readonly contentLocation: string;
  /** By it a bank's page says what came of the payment for the item. */
  readonly redirectResult?: string;
  /** That was paid there. */
  readonly orderId?: string;
}

export interface MediaPlayerParams {
  /** Without it, the id, the type and the vendor tell what to fetch. */
  readonly source?: MediaObject;
  readonly sourceType?: MediaType;
  readonly id?: string;
  /**
   * In seconds, and the source is a whole record. Absent: it may be that of a tile, and plays on from where the viewer
   * stopped.
   */
  readonly position?: number;
  readonly contentLocation: string;
  readonly fullScreen?: boolean;
  readonly vendor?: string;
}

export interface RecordingsFolderParams {
  readonly seriesRecording: RecordingObject;
  /** The folder that was opened first; the others lie in it. */
  readonly topLevelSeriesRecording: RecordingObject;
  /** Of the recordings that it lists. */
  readonly status: RecordingStatus;
}

export interface SettingsSubscriptionsParams extends CheckoutReturnParams {
  /** The account could not watch before the payment. */
  readonly isWayHome?: boolean;
  /** This and the next two ask the viewer to pay a billing. */
  readonly resumeType?: string;
  readonly subscriptionId?: string;
  readonly paymentId?: string;
}

/** Where the viewer has left the list of orders. */
interface OrdersPlace {
  /** Counted from 1. */
  readonly page: number;
  readonly filter: string;
  readonly orderId: string;
}

/** Names the part that big screens show beside the menu, with the parameters of its own route. */
export interface SettingsParams extends MenuRouteParams {
  readonly subRoute?: AppRoutes;
  readonly subRouteParams?: object;
}

type OptionalParams<Routes extends AppRoutes, Params> = { readonly [Route in Routes]: Params | undefined };

/** Each route's parameters; `undefined` where it can be opened without any. */
export type AppRouteParams = OptionalParams<
  | AppRoutes.Home
  | AppRoutes.Search
  | AppRoutes.Pvr
  | AppRoutes.WatchList
  | AppRoutes.ContinueWatching
  | AppRoutes.LauncherAppsGames
  | AppRoutes.CheckSubscription
  | AppRoutes.Empty,
  MenuRouteParams
> &
  OptionalParams<
    | AppRoutes.Welcome
    | AppRoutes.AppStoreBannerScreen
    | AppRoutes.ExternalRegistrationTest
    | AppRoutes.SettingsCustomer
    | AppRoutes.SettingsAppVersion
    | AppRoutes.SettingsBackOffice
    | AppRoutes.SettingsDeleteProfile
    | AppRoutes.SettingsParentalControl
    | AppRoutes.SettingsBlockedContent
    | AppRoutes.SettingsLanguage
    | AppRoutes.SettingsTimeAndDate
    | AppRoutes.SettingsPin
    | AppRoutes.SettingsName
    | AppRoutes.SettingsAccount
    | AppRoutes.SettingsHelp
    | AppRoutes.SettingsFeedback
    | AppRoutes.SettingsPersonalData
    | AppRoutes.SettingsConsentsOptional
    | AppRoutes.SettingsConsentsMandatory
    | AppRoutes.SettingsInactivityTimeout
    | AppRoutes.SettingsAds,
    Readonly<Record<never, never>>
  > & {
    readonly [AppRoutes.Zapper]: ZapperParams | undefined;
    readonly [AppRoutes.Epg]: EpgParams | undefined;
    readonly [AppRoutes.Vod]: VodCategoryParams | undefined;
    readonly [AppRoutes.VodCategory]: VodCategoryParams | undefined;
    readonly [AppRoutes.Reel]: { readonly id?: string; readonly filter?: ContentFilter; readonly screenTitle?: string };
    readonly [AppRoutes.Settings]: SettingsParams | undefined;
    readonly [AppRoutes.SearchResultFull]: {
      readonly searchPhrase: string;
      readonly searchSource: SearchSource;
      readonly searchFilter?: SearchFilterKey;
    };
    readonly [AppRoutes.RecordingsFolder]: RecordingsFolderParams;

    readonly [AppRoutes.ChannelDetail]: { readonly mediaId: string; readonly contentLocation: string };
    readonly [AppRoutes.MediaDetail]: MediaDetailParams;
    readonly [AppRoutes.MediaPlayer]: MediaPlayerParams;
    readonly [AppRoutes.MediaGrid]: { readonly component: Component } | { readonly softlink: SoftLink };
    readonly [AppRoutes.SportEventGrid]: { readonly component: Component };

    readonly [AppRoutes.Credentials]:
      | { readonly authorizationCode?: string; readonly user_code?: string; readonly sessionTransferEnabled?: boolean }
      | undefined;
    readonly [AppRoutes.Device]: { readonly user_code?: string; readonly sessionTransferEnabled?: boolean } | undefined;
    /** A link may bring along what the viewer has typed on the operator's pages. */
    readonly [AppRoutes.Registration]:
      | (CheckoutReturnParams & { readonly email?: unknown; readonly username?: unknown })
      | undefined;
    readonly [AppRoutes.PasswordResetTriggerScreen]: { readonly username?: string } | undefined;
    /** Each token comes from the link of an e-mail, and isn't in the page's address any more. */
    readonly [AppRoutes.PasswordReset]: { readonly token?: string } | undefined;
    readonly [AppRoutes.ActivateAccount]: { readonly accountId?: string; readonly code?: string } | undefined;
    readonly [AppRoutes.ActivateNewEmail]: { readonly token: string };
    readonly [AppRoutes.CreateProfileWizard]: { readonly pin?: string } | undefined;

    readonly [AppRoutes.SettingsRegisteredDevices]:
      | { readonly register?: () => void; readonly onBackButtonPressed?: () => boolean }
      | undefined;
    readonly [AppRoutes.SettingsSubscriptions]: SettingsSubscriptionsParams | undefined;
    readonly [AppRoutes.PaymentMethods]: CheckoutReturnParams | undefined;
    readonly [AppRoutes.SettingsOrders]: OrdersPlace | undefined;
    readonly [AppRoutes.OrderDetails]: { readonly order: OrderListItem; readonly parentParams: OrdersPlace };
  };
