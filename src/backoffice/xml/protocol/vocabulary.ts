// All words are sent and compared as they stand here, case included.

/** Of the root element of each query. */
export const REQUEST_NAMESPACE = 'urn:tesmir:quorinweb:1.0';

/** What the back office says of itself: each stands at its own path, and is read without a document. */
export enum CapabilityPath {
  Resources = 'Resources',
  Features = 'props/Features',
}

export enum Resources {
  Category = 'Category',
  Channel = 'Channel',
  ChannelList = 'ChannelList',
  /** A device. */
  Cpe = 'Cpe',
  Customer = 'Customer',
  Event = 'Event',
  /** An emergency alert. */
  Message = 'Message',
  Product = 'Product',
  Profile = 'Profile',
  Recording = 'Recording',
  /** Its relations list what the request's identity may see. */
  Root = 'Root',
  /** A season is one too. */
  Series = 'Series',
  Title = 'Title',
}

export enum Relations {
  ChannelLocations = 'ChannelLocations',
  Channels = 'Channels',
  ChildCategories = 'ChildCategories',
  ChildSeriesCollection = 'ChildSeriesCollection',
  Contents = 'Contents',
  Cpes = 'Cpes',
  Customers = 'Customers',
  Events = 'Events',
  Favorites = 'Favorites',
  Policies = 'Policies',
  Products = 'Products',
  Profiles = 'Profiles',
  PurchasedProducts = 'PurchasedProducts',
  PurchasedTitles = 'PurchasedTitles',
  RecordedTitles = 'RecordedTitles',
  Recommendations = 'Recommendations',
  RecommendedTitlesByGenre = 'RecommendedTitlesByGenre',
  RecommendedTitlesByMlt = 'RecommendedTitlesByMlt',
  Recordings = 'Recordings',
  RootCategories = 'RootCategories',
  SeriesCollection = 'SeriesCollection',
  Titles = 'Titles',
  /** Catch-up. */
  TstvContents = 'TstvContents',
  ViewedTitles = 'ViewedTitles',
  ViewedEvents = 'ViewedEvents',
  WatchedMoviesRecommendations = 'WatchedMoviesRecommendations',
  WatchedGenresRecommendations = 'WatchedGenresRecommendations',
  WishList = 'WishList',
  WishListSeriesCollection = 'WishListSeriesCollection',
}

export enum Props {
  AvailabilityEnd = 'AvailabilityEnd',
  AvailabilityStart = 'AvailabilityStart',
  EntitlementStart = 'EntitlementStart',
  ExcludeFromContinueWatching = 'ExcludeFromContinueWatching',
  FirstAvailability = 'FirstAvailability',
  Genres = 'Genres',
  IsPpv = 'IsPpv',
  LastAvailability = 'LastAvailability',
  LastViewDate = 'LastViewDate',
  ListPrice = 'ListPrice',
  Locations = 'Locations',
  LogicalChannelNumber = 'LogicalChannelNumber',
  Name = 'Name',
  Ordinal = 'Ordinal',
  ProductionDate = 'ProductionDate',
  SoftLinks = 'SoftLinks',
  RelationAvailabilityEnd = 'RelationAvailabilityEnd',
  RelationAvailabilityStart = 'RelationAvailabilityStart',
}

/** Of recordings. With "~" before it, a key sorts in descending order. */
export enum SortByOptions {
  CreateTime = 'CreateTime',
  Name = 'Name',
  NextScheduledStartTime = 'NextScheduledStartTime',
  PreviouslyScheduledStartTime = 'PreviouslyScheduledStartTime',
  StartTime = 'StartTime',
  LastViewDate = 'LastViewDate',
}

export enum Propset {
  All = 'all',
  /** For a sub-query of which only the filter matters. */
  None = 'none',
}

/** The third part of the option "paging". */
export enum PagingResultCountMode {
  ResponseCount = 'rc',
  TotalCount = 'tc',
}

export enum RootActions {
  AddCpeToCustomer = 'AddCpeToCustomer',
}

export enum CustomerAction {
  AddNamedProperties = 'AddNamedProperties',
  /** Also of consents. */
  Update = 'Update',
}

export enum CpeAction {
  ForceUpdateLocation = 'ForceUpdateLocation',
  Delete = 'Delete',
}

export enum ProductAction {
  Purchase = 'Purchase',
  Unsubscribe = 'Unsubscribe',
}

export enum ProfileAction {
  AddNamedProperties = 'AddNamedProperties',
  /** The only one that is done to the root. */
  Create = 'AddProfileToCustomer',
  Delete = 'Delete',
  Update = 'Update',
}

export enum RecordingsAction {
  AddToPersonalRecordings = 'AddToPersonalRecordings',
  Cancel = 'Cancel',
  Delete = 'Delete',
  DeleteFromPersonalRecordings = 'DeleteFromPersonalRecordings',
  Resume = 'Resume',
  Update = 'Update',
  /** Done to an event or to a series. */
  Record = 'Record',
}

export enum WatchListAction {
  AddToWishList = 'AddToWishList',
  DeleteFromWishList = 'DeleteFromWishList',
  AddToWishListSeriesCollection = 'AddToWishListSeriesCollection',
  DeleteFromWishListSeriesCollection = 'DeleteFromWishListSeriesCollection',
}

export enum ContinueWatchingAction {
  SetContinueWatchingRestriction = 'SetContinueWatchingRestriction',
}

export enum BookmarkActions {
  SetPersonalBookmark = 'SetPersonalBookmark',
  SetBookmark = 'SetBookmark',
}

export enum ChannelActions {
  AddToFavorites = 'AddToFavorites',
  DeleteFromFavorites = 'DeleteFromFavorites',
}

export enum RecordingArguments {
  RecordOnlyNewSince = 'RecordOnlyNewSince',
  SeedSeriesNumber = 'SeedSeriesNumber',
  SeedChannelId = 'SeedChannelId',
}

export enum ExcludeFromContinueWatching {
  UntilPlayedAgain = 'until_played_again',
  UntilRevoked = 'until_revoked',
  Never = 'never',
}

/** Those with which a content or a product may be played. */
export enum QuorinEntitlementState {
  Entitled = 'Entitled',
  PurchaseStarted = 'PurchaseStarted',
}

/** What else than its id a resource is known by. */
export enum AliasType {
  ExternalId = 'ExternalId',
  VodBackOfficeId = 'VodBackOfficeId',
  IngestId = 'IngestId',
}

/** What a soft link of a category leads to. */
export enum SoftLinkQualifier {
  /** The page that the category opens. */
  SwimLanes = 'SwimLanes',
  /** Only the root category has these two. */
  SwimLanesForHome = 'SwimLanesForHome',
  OperatorRecommendationForHome = 'OperatorRecommendationForHome',
}

/** The `href` of a custom property. */
export enum CustomPropertyName {
  /** Of a channel. */
  IsVirtual = 'urn:tesmir:metadata:cs:PropertyCS:2010:isVirtual',
  /** Of a category, as are the two that follow. */
  IsPersonal = 'IsPersonal',
  CacheTimeInMinutes = 'urn:tramby:zorvan:metadata:cs:SwimLanes:2019:CacheTimeInMinutes',
  /** Its value is a `SpecialFilter`. */
  SwimLaneType = 'urn:tramby:zorvan:metadata:cs:SwimLanes:2019:Type',
  /** Of a content, as are the two that follow. */
  ManagedBy = 'urn:tramby:metadata:cs:CustomContentPropertyCS:2020:managedBy',
  DeeplinkUrl = 'urn:tramby:metadata:cs:CustomContentPropertyCS:2020:DeeplinkUrl',
  ExternalContentProvider = 'urn:tramby:metadata:cs:CustomContentPropertyCS:2020:ExternalContentProvider',
}

export enum QuorinRecordingType {
  Event = 'Event',
  Series = 'Series',
}

/** The first six are the `State` of a single recording, and the others the `FactoryState` of a series recording. */
export enum QuorinRecordingState {
  Complete = 'Complete',
  Partial = 'Partial',
  Recording = 'Recording',
  PartiallyRecording = 'PartiallyRecording',
  Failed = 'Failed',
  Scheduled = 'Scheduled',
  Active = 'Active',
  Suspended = 'Suspended',
  Completed = 'Completed',
  /** Of both. */
  Deleted = 'Deleted',
}

export enum QuorinRecordingErrorCode {
  QuotaExceeded = 'QUOTA_EXCEEDED',
}
