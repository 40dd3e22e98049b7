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

/** Their positions are taken as they come, with no correction for inserted advertising breaks. */
export const LinearTvContentTypes: readonly ContentType[] = [ContentType.LIVE, ContentType.NPLTV];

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

export enum SportEventType {
  VOD = 'VOD',
  /** The game behind a live event. */
  LiveEvent = 'LiveEvent',
}

/** How a product is sold. */
export enum TransactionType {
  /** Rented. */
  TVOD = 'TVOD',
  /** By subscription. */
  SVOD = 'SVOD',
  /** Free. */
  FVOD = 'FVOD',
  /** Bought for good. */
  EST = 'EST',
}

/** How the viewer holds a content. */
export enum ContentTransactionType {
  Bought = 'Bought',
  Rented = 'Rented',
  Free = 'Free',
  None = 'None',
}

export enum LiveEventNotification {
  LiveStatusUpdate = 'LiveStatusUpdate',
}

/** Where a virtual channel leads. */
export enum SoftLinkType {
  ToTitle = 'ToTitle',
  ToCategory = 'ToCategory',
  ToExternal = 'ToExternal',
}

export enum ChromecastConnectionState {
  Disconnected = 'Disconnected',
  Connecting = 'Connecting',
  /** To a receiver that plays nothing of this device. */
  Connected = 'Connected',
  MediaConnecting = 'MediaConnecting',
  MediaConnected = 'MediaConnected',
}

/** The members by which an advertising request tells of the device's advertising identifier. */
export enum IFARequestParameters {
  LimitAdTracking = 'X-Limit-Ad-Tracking',
  Ifa = 'X-Ifa',
  IfaType = 'X-Ifa-Type',
}
