export const KVO_CONTENT_TYPE = 'multipart/form-data ------Z7KClient';

export enum KvoEventType {
  LiveTV = 'LiveTV',
  Vod = 'Vod',
  Dvr = 'Dvr',
  Search = 'Search',
  Ops = 'Ops',
}

export enum KvoPlaybackEvent {
  /** The viewer has named what plays, rather than passed through channels. */
  DirectTune = 'DC',
  PlayoutStarted = 'PSA',
  PlayoutStopped = 'PS',
  PlayoutFailed = 'PF',
  /** The next programme has begun. */
  AutoTune = 'AT',
}

export enum KvoSearchEvent {
  Search = 'Search',
  Select = 'Select',
  Exit = 'Exit',
}

export enum KvoSearchRequestOrigin {
  UiKeyboard = 'UiKeyboard',
}

export enum KvoOpsEvent {
  AppActive = 'AppActive',
  AppInactive = 'AppInactive',
  /** The run before has not ended by itself. */
  Reboot = 'Reboot',
}

export enum KvoRebootReason {
  Crash = 'Crash',
  Unknown = 'Unknown',
}

/** What played. */
export interface KvoMedia {
  /** The name of the channel. */
  readonly stationID?: string;
  readonly tmsID: string;
  readonly tmsTitle: string;
  /** Such as "20310304". */
  readonly tmsDate?: string;
  /** In milliseconds since the epoch. */
  readonly airDate?: number;
}

/** How large the picture was at first and at best, such as "1280x720". */
export interface KvoResolutions {
  readonly startProfile?: string;
  readonly highestProfile?: string;
  /** How long it took, in milliseconds. */
  readonly profileSwitchTime?: number;
}

export interface KvoPlaybackReport extends KvoMedia, KvoResolutions {
  readonly eventType: KvoEventType.LiveTV | KvoEventType.Vod | KvoEventType.Dvr;
  readonly event: KvoPlaybackEvent;
  /** In seconds, without pauses. */
  readonly playbackDur?: number;
  readonly playbackErrorCode?: number;
}

export interface KvoSearchReport extends Partial<Pick<KvoMedia, 'tmsID' | 'tmsTitle'>> {
  readonly eventType: KvoEventType.Search;
  readonly event: KvoSearchEvent;
  readonly searchText?: string;
  readonly keywordType?: string;
  readonly requestOrigin?: KvoSearchRequestOrigin;
  readonly resultCount?: number;
  /** What the viewer has spent on it, in seconds. */
  readonly searchTime: number;
}

export interface KvoOpsReport {
  readonly eventType: KvoEventType.Ops;
  readonly event: KvoOpsEvent;
  /** As the platform gives it. */
  readonly timeReboot?: number;
  readonly rebootReason?: KvoRebootReason;
}

export type KvoReport = KvoPlaybackReport | KvoSearchReport | KvoOpsReport;

export interface KvoCommonFields {
  readonly kvoVersion: string;
  readonly version: string;
  readonly deviceID: string;
  readonly opName: string;
  readonly devMan: string;
  readonly devModel: string;
  readonly devOSType: string;
  readonly devOSVer: string;
  /** In hours, negative east of Greenwich. */
  readonly timezone: string;
  readonly seqNum: number;
  readonly eventType: KvoEventType;
  /** In UTC, as `Date.toISOString` has it. */
  readonly datetime: string;
}

/** A package is a list of them. */
export type KvoEvent = { readonly common: KvoCommonFields } & (
  | Omit<KvoPlaybackReport, 'eventType'>
  | Omit<KvoSearchReport, 'eventType'>
  | Omit<KvoOpsReport, 'eventType'>
);
