export enum Vrx8AssetType {
  Movie = 'movie',
  Show = 'show',
  Episode = 'episode',
  Trailer = 'trailer',
  EpgEvent = 'epg-event',
  EpgStation = 'epg-station',
  LiveEvent = 'live-event',
  Season = 'season',
  Series = 'series',
  Sport = 'sport',
  Reel = 'reel',
}

export enum Vrx8AccessStatus {
  Unavailable = 'unavailable',
  Purchasing = 'purchasing',
  Available = 'available',
}

/** The `errorCode` of a 403 answer to a ticket request. */
export enum Vrx8TicketRefusal {
  LocationNotAllowed = 'LocationNotAllowed',
  AnonymousProxyNotAllowed = 'AnonymousProxyNotAllowed',
  TstvOperationUnavailable = 'TstvOperationUnavailable',
  NotEntitled = 'NotEntitled',
}

/** An account has two PINs. */
export enum Vrx8PinPurpose {
  Profile = 'profile',
  Purchase = 'purchase',
}

export enum Vrx8SortOrder {
  Ascending = 'asc',
  Descending = 'desc',
}

export enum SeriesSortType {
  SeasonNumberAsc = 'seasonNumber-asc',
  SeasonNumberDesc = 'seasonNumber-desc',
  NumberAsc = 'number-asc',
  NumberDesc = 'number-desc',
}

export enum SeriesItemType {
  Episode = 'episode',
  Season = 'season',
}

export enum SearchGlobalFilter {
  PastEvents = 'past-epg-events',
  OngoingEvents = 'ongoing-epg-events',
  FutureEvents = 'future-epg-events',
  VodOnly = 'vod-only',
}

/** Where a search looks for its phrase. */
export enum SearchProfile {
  OnlyTitle = 'onlyTitle',
  CastAndCrew = 'castAndCrew',
  Synopsis = 'synopsis',
}

/** Like every name in a query, it is encoded by the requester and must not be before. */
export const ASSET_TYPE_PARAMETER = 'parameters[assetType]';

/** What a payment is for. Unlike a voucher's reference, it is written in capitals. */
export enum TransactionReferenceType {
  Order = 'ORDER',
}

/** The languages of the Hyp payment pages. */
export enum HypLanguage {
  English = 'en',
  Hebrew = 'he',
}

/** Of an order. What the client doesn't know counts as failed. */
export enum Vrx8OrderState {
  PendingPayment = 'PENDING_PAYMENT',
  ProcessingPayment = 'PROCESSING_PAYMENT',
  PendingDelivery = 'PENDING_DELIVERY',
  Delivered = 'DELIVERED',
  DeliveryFailed = 'DELIVERY_FAILED',
  Canceled = 'CANCELED',
  PaymentFailed = 'PAYMENT_FAILED',
}
