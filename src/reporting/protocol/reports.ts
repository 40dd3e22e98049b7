export const ANALYTICS_PROTOCOL_VERSION = '3.4.0';

export enum AssetType {
  Vod = 1,
  Live = 2,
  Pvr = 3,
  Tstv = 4,
}

export enum DistributionType {
  Streaming = 'Streaming',
  Download = 'Download',
}

/** How a viewing has ended. */
export enum EventType {
  StopPlayback = '001',
  EndOfContent = '002',
  ErrorDuringPlayback = '003',
  BackFromBackground = '004',
}

export enum ApplicationEventType {
  OpenApplication = '001',
  LanguageChange = '002',
  LoginFailed = '003',
  RCUPressed = '004',
  InactivityPopupDisappeared = '005',
  InactivityPopupDismissed = '006',
  InactivityPopupAppeared = '007',
}

export enum SessionRunLogAssetPlayed {
  MAIN = 'main',
  AD = 'ad',
}

export enum SessionRunLogPlaybackMode {
  Play = 'play',
  Pause = 'pause',
  SkipFwd = 'skip_fwd',
  SkipBack = 'skip_back',
  FastForward = 'fast_forward',
  Rewind = 'rewind',
  Freeze = 'freeze',
}

export enum SessionRunLogStopReason {
  Play = 'play',
  Pause = 'pause',
  SkipForward = 'skip_fwd',
  SkipBack = 'skip_back',
  FastForward = 'fast_forward',
  Rewind = 'rewind',
  Freeze = 'freeze',
  AssetChange = 'asset_change',
  EndOfSession = 'end_of_session',
}

/** A segment of a viewing. Its indexes are milliseconds, as those of the viewing. */
export interface SessionRunLogItem {
  assetId: string;
  assetPlayed: SessionRunLogAssetPlayed;
  adSessionId?: string;
  /** In seconds. */
  bufferingTime?: number;
  playbackMode: SessionRunLogPlaybackMode;
  startIndex: number;
  stopIndex: number;
  speed: number;
  vastAdIndex?: string;
  /** Of the last segment, that of the viewing. */
  stopReason: SessionRunLogStopReason | EventType;
  /** As `Date.toISOString` has it, like `endTime`. */
  startTime: string;
  endTime: string;
  errorCode?: number;
}

export interface AnalyticsPayloadEvent {
  readonly eventId: string;
  /** In milliseconds since the epoch. */
  readonly eventTimestamp: number;
  /** Empty where nobody had been chosen. */
  readonly profileId: string;
}

/** One uninterrupted viewing. Times are in milliseconds. */
export interface ViewershipPayloadEvent extends AnalyticsPayloadEvent {
  /** Empty for a programme, and for a channel. */
  readonly assetId: string;
  readonly assetType: AssetType;
  readonly distributionType: DistributionType;
  readonly duration: number;
  readonly epgEventId: string;
  readonly epgStationId: string;
  readonly errorCode: number | null;
  readonly eventType: EventType;
  readonly LCN?: number;
  /** Into the content or, of a channel, into the programme; null where no programme is known. */
  readonly startIndex: number | null;
  readonly stopIndex: number | null;
  readonly transactionType?: string;
  readonly startUpTime?: number;
  readonly playbackSessionId?: string;
  readonly contentLocation: string;
  readonly sessionRunLog: readonly SessionRunLogItem[];
}

export interface ApplicationPayloadEvent extends AnalyticsPayloadEvent {
  readonly appEventType: ApplicationEventType;
  readonly data: Readonly<Record<string, unknown>>;
}

export interface FeedbackPayloadEvent extends AnalyticsPayloadEvent {
  readonly feedbackKey: string;
  readonly feedbackFreeText: string;
}

export interface AnalyticsPackage {
  readonly packageHeader: {
    readonly packageId: string;
    /** In milliseconds since the epoch. */
    readonly packageTimestamp: number;
    readonly timezone: string;
    readonly appVersion: string;
    readonly deviceType: string;
    /** Empty before the first sign-in. */
    readonly deviceId: string;
    readonly protocolVersion: string;
  };
  /** None of the lists is sent empty. */
  readonly viewershipEvent?: readonly ViewershipPayloadEvent[];
  readonly appEvents?: readonly ApplicationPayloadEvent[];
  readonly feedback?: readonly FeedbackPayloadEvent[];
}
