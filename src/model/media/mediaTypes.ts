/** The values are stored on the device: never change one. */
export enum MediaType {
  Title = 'Title',
  Event = 'Event',
  Series = 'Series',
  Season = 'Season',
  LiveEvent = 'LiveEvent',
  Recording = 'Recording',
  Sport = 'Sport',
  Channel = 'Channel',
  Reel = 'Reel',
  InvalidMedia = 'InvalidMedia',
  EmbeddedTrailer = 'EmbeddedTrailer',
  Download = 'Download',
  Audio = 'Audio',
  Preview = 'Preview',
  Test = 'Test',
}

/** The kind of a playback session. */
export enum ContentType {
  LIVE = 'LIVE',
  /** The replay of a guide event. */
  TSTV = 'TSTV',
  /** Live television that was paused. */
  NPLTV = 'NPLTV',
  VOD = 'VOD',
  NPVR = 'NPVR',
  REEL = 'REEL',
  AUDIO = 'AUDIO',
  TEST = 'TEST',
  UNKNOWN = 'UNKNOWN',
}

export enum PlayableType {
  Content = 'Content',
  Channel = 'Channel',
}

export enum TitleType {
  VOD = 'VOD',
  EPG = 'EPG',
  UNKNOWN = 'UNKNOWN',
}

export enum SeriesType {
  Series = 'Series',
  Season = 'Season',
  VirtualSeries = 'VirtualSeries',
}

/** An outside operator that manages a content, and so decides on its DRM. */
export enum ContentManager {
  Toolbox = 'Toolbox',
  Norvik = 'Norvik',
  Rillo = 'Rillo',
}

export enum EntitlementState {
  Entitled = 'Entitled',
  NotEntitled = 'NotEntitled',
  Unknown = 'Unknown',
  EntitlementInProgress = 'EntitlementInProgress',
  EntitlementNotSupported = 'EntitlementNotSupported',
}

export enum ProductType {
  Subscription = 'Subscription',
  Free = 'Free',
  TransactionRent = 'TransactionRent',
  TransactionBuy = 'TransactionBuy',
  Transaction = 'Transaction',
  Unknown = 'Unknown',
}

export enum UpdateMediaParams {
  Bookmarks = 'Bookmarks',
  EntitlementState = 'EntitlementState',
}

export enum PlaybackStopReason {
  UserAction = 'UserAction',
  Error = 'Error',
  Internal = 'Internal',
  PayPerViewEntitlement = 'PayPerViewEntitlement',
}
