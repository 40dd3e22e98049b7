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
