export enum Vrx8Service {
  Accounts = 'accounts',
  Analytics = 'analytics',
  Catalogue = 'catalogue',
  CatalogueSearch = 'catalogue-search',
  Cms = 'cms',
  ConcurrencyControl = 'concurrency-control',
  DeviceAuthorizationServer = 'device-authorization-server',
  DeviceManager = 'device-manager',
  DownloadManager = 'download-manager',
  DynamicImageService = 'dynamic-image-service',
  Mmapi = 'mmapi',
  Payments = 'payments',
  Playback = 'playback',
  Shop = 'shop',
  ViewerActivity = 'vieweractivity',
  Vouchers = 'vouchers',
}

export enum Vrx8Query {
  AccountDelete = 'accounts/delete',
  CheckPin = 'accounts/check-pin',
  Profiles = 'accounts/profiles',
  RegistrationComplete = 'accounts/registration-complete',
  RequestAccountDelete = 'accounts/request-delete',

  AccountSession = 'account-session',
  Confirm = 'confirm',
  Consent = 'consent',
  Devices = 'devices',
  ForgotPassword = 'forgot-password',
  RegistrationConfiguration = 'registration-configuration',
  SendConfirmationNotification = 'send-confirmation-notification',
  Validate = 'validate',

  ChangeEmail = 'email/request-change',
  ConfirmChangeEmail = 'email/change',
  VerifyChangeEmailCode = 'email/verify-code',
  VerifyNewEmail = 'email/verify-new',

  Device = 'oauth/device',
  Token = 'oauth/token',

  Grid = 'epg/grid',
  Stations = 'epg/stations',

  Favourites = 'favourites',
  RecentlyWatched = 'recently-watched',
  Relations = 'relations',
  PlaybackProgress = 'playback/progress',
  LiveEventStatus = 'playback/live-event-status',
  GeoLocationCheck = 'geolocation-check',
  Ticket = 'ticket',

  AssetByUids = 'search/public/asset-by-uids',
  MoreLikeThis = 'search/public/recommendation/more-like-this',
  PublicAsset = 'search/public/asset',
  PublicPhrase = 'search/public/phrase',
  PublicUserContext = 'search/public/usercontext',

  Order = 'order/public',
  MyLibrary = 'order/public/my-library',
  OrderAssetAccess = 'order/public/access',
  OrderCancel = 'order/public/cancel',
  OrdersForAccount = 'order/public/for-account',

  Products = 'products/public',
  ProductsByIds = 'products/public/by-ids',
  ProductsExternalIds = 'products/public/external-ids',
  Pricing = 'pricing/public/for-asset',

  PaymentsPublic = 'payments/public',
  AdyenConfiguration = 'payments/public/adyen/configuration',
  AdyenConfirmPayment = 'payments/public/adyen/confirm-payment',
  CustomerPaymentMethods = 'payments/public/customer-payment-methods',
  HypAddPaymentMethodUrl = 'payments/public/hyp/add-payment-method-url',
  StripeStartCustomerPortalSession = 'payments/public/stripe/start-customer-portal-session',
  StripeCheckoutSessionCompleted = 'payments/public/stripe/checkout-session-completed',
  StripePublicKey = 'payments/public/stripe/public-key',

  StartSubscription = 'payments/public/subscription/start',
  ProrationPreview = 'payments/public/subscription/proration-preview',
  SubscriptionChangePayment = 'payments/public/subscription/change-customer-payment',
  SubscriptionPayForBilling = 'payments/public/subscription/pay-for-billing',
  SubscriptionPayments = 'payments/public/subscription/payments',
  SubscriptionInfo = 'payments/public/subscription/information',
  UnsubscribePreview = 'payments/public/subscription/unsubscribe-preview',

  PublicSubscription = 'subscriptions/public',
  UserSubscription = 'subscriptions/public/user/subscription',
  UserSubscriptions = 'subscriptions/public/user/subscriptions',
  UpdateSubscriptions = 'subscriptions/public/user/upgrade',
  UnsubscribeSubscription = 'subscriptions/public/user/unsubscribe',
  RevokeSubscriptions = 'subscriptions/public/user/revoke',
  RestoreSubscription = 'subscriptions/public/user/restore',
  LinkAmazonSubscription = 'subscriptions/public/user/amazon/link',
  LinkAppleSubscription = 'subscriptions/public/user/apple/link',
  LinkGoogleSubscription = 'subscriptions/public/user/google/link',

  Vouchers = 'vouchers',
  VouchersApply = 'vouchers/apply',
  RedeemVoucher = 'redeem-voucher/public',

  YunoConfiguration = 'public/yuno/configuration',
  YunoStartAddPaymentMethodCheckout = 'public/yuno/start-add-payment-method-checkout',
  YunoPayments = 'public/yuno/payments',
}

/** Reached at `<base address>/<api>/<tenant>/<path>`. A segment of the path that starts with ":" is a parameter. */
export interface Endpoint<Path extends string = string> {
  readonly method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  readonly api: Vrx8Service;
  readonly path: Path;
}

/** The names of the parameters of a path. */
export type PathParameter<Path extends string> = Path extends `${string}:${infer Rest}`
  ? Rest extends `${infer Name}/${infer Tail}`
    ? Name | PathParameter<Tail>
    : Rest
  : never;

function endpoint<Path extends string>(method: Endpoint['method'], api: Vrx8Service, path: Path): Endpoint<Path> {
  return { method, api, path };
}

const { Accounts, Catalogue, CatalogueSearch, Cms, ConcurrencyControl, DeviceManager, Playback, Shop, ViewerActivity } =
  Vrx8Service;

/** The client builds its requests from this table and the local operator routes by it, so the two can't drift apart. */
export const Vrx8Endpoints = {
  getProfiles: endpoint('GET', Accounts, Vrx8Query.Profiles),
  getProfile: endpoint('GET', Accounts, `${Vrx8Query.Profiles}/:profileId`),
  updateProfile: endpoint('PATCH', Accounts, `${Vrx8Query.Profiles}/:profileId`),
  getConsentInfoList: endpoint('GET', Accounts, `${Vrx8Query.Consent}/:profileId`),

  getDevices: endpoint('GET', DeviceManager, Vrx8Query.Devices),
  registerDevice: endpoint('POST', DeviceManager, Vrx8Query.Devices),

  getChannels: endpoint('GET', Catalogue, Vrx8Query.Stations),
  getEPG: endpoint('GET', Catalogue, Vrx8Query.Grid),

  getContent: endpoint('GET', CatalogueSearch, `${Vrx8Query.PublicUserContext}/:filters`),
  getAssetById: endpoint('GET', CatalogueSearch, `${Vrx8Query.PublicAsset}/:assetId`),
  getAssetsByIds: endpoint('GET', CatalogueSearch, Vrx8Query.AssetByUids),
  getSeriesItemsPage: endpoint('GET', CatalogueSearch, `${Vrx8Query.PublicAsset}/:assetId/items`),
  getAssetAccess: endpoint('GET', Shop, `${Vrx8Query.OrderAssetAccess}/:assetId`),

  getBookmark: endpoint('GET', ViewerActivity, `${Vrx8Query.PlaybackProgress}/:assetId`),
  setBookmark: endpoint('PUT', ViewerActivity, `${Vrx8Query.PlaybackProgress}/:assetId`),
  deleteBookmark: endpoint('DELETE', ViewerActivity, `${Vrx8Query.PlaybackProgress}/:assetId`),
  getRecentlyWatchedItems: endpoint('GET', ViewerActivity, `${Vrx8Query.RecentlyWatched}/:profileId`),

  createPlaybackSession: endpoint('POST', Playback, Vrx8Query.Ticket),
  sendConcurrencyControl: endpoint('POST', ConcurrencyControl, ':streamId'),
  keepAlivePlaybackSession: endpoint('PUT', ConcurrencyControl, ':streamId'),
  deletePlaybackSession: endpoint('DELETE', ConcurrencyControl, ':streamId'),
} as const;

/** The content service. It is read without signing in. */
export const CmsEndpoints = {
  getConfig: endpoint('GET', Cms, 'clientconfiguration/versions/:schemaVersion'),
  getStyling: endpoint('GET', Cms, 'brands/:name/:version'),
  getMenu: endpoint('GET', Cms, 'menu/:slug'),
  getPage: endpoint('GET', Cms, 'pages/:slug'),
  getAvailableUILanguages: endpoint('GET', Cms, 'languages/v1'),
  getDefaultUILanguage: endpoint('GET', Cms, 'languages/v1/default'),
  getTranslations: endpoint('GET', Cms, 'public/translation/:version'),
  getConsentList: endpoint('GET', Cms, 'consent'),
  getAvatars: endpoint('GET', Cms, 'avatars'),
  getAvatarById: endpoint('GET', Cms, 'avatars/:avatarId'),
} as const;
