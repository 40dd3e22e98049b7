export enum RecordingType {
  Single = 'Single',
  Series = 'Series',
  Unsupported = 'Unsupported',
}

/** A series recording is active, suspended or completed; the other states are those of a single recording. */
export enum RecordingStatus {
  Scheduled = 'Scheduled',
  Recording = 'Recording',
  Recorded = 'Recorded',
  Failed = 'Failed',
  Deleted = 'Deleted',
  Suspended = 'Suspended',
  Active = 'Active',
  Completed = 'Completed',
}

export enum RecordingErrorCode {
  QuotaExceeded = 'QuotaExceeded',
}

export enum RecordingsFilter {
  All = 'All',
  NeverExpiring = 'NeverExpiring',
  ExpiringSoon = 'ExpiringSoon',
}

/** From where a channel records an event that is already running. */
export enum OngoingEventRecording {
  NotAllowed = 'NotAllowed',
  FromStart = 'FromStart',
  FromTunePoint = 'FromTunePoint',
  FromRequest = 'FromRequest',
}

export enum PVREvent {
  PVRRecordingsChanged = 'PVRRecordingsChanged',
  PVRQuotaChanged = 'PVRQuotaChanged',
}

export enum PVRRecordingScope {
  All = 'All',
  OnlyNew = 'OnlyNew',
  OnlyNext = 'OnlyNext',
  StartingFromSeason = 'StartingFromSeason',
}

/** What a viewer may choose to record. Each value is the key of the choice's label. */
export enum RecordOption {
  Current = 'recordings.recordingConfigPopup.recordEpisodeButton',
  New = 'recordings.recordingConfigPopup.recordNewEpisodesButton',
  Next = 'recordings.recordingConfigPopup.recordNextEpisodesButton',
  All = 'recordings.recordingConfigPopup.recordSeriesButton',
}

export enum PVRSeriesScopeUpdateType {
  TurnOnOnlyNew = 'TurnOnOnlyNew',
  TurnOffOnlyNew = 'TurnOffOnlyNew',
  TurnOnOnlyNext = 'TurnOnOnlyNext',
  TurnOffOnlyNext = 'TurnOffOnlyNext',
  ChangeStartingSeason = 'ChangeStartingSeason',
}

export enum SortRecordingsBy {
  Start = 'recordings.start',
  Name = 'recordings.name',
  ExpiryDate = 'recordings.expiryDate',
  Create = 'recordings.create',
  LastViewDate = 'recordings.lastViewDate',
}

/** The minutes that are recorded before the start and after the end. */
export interface GuardTimes {
  readonly start?: number;
  readonly end?: number;
}

export interface PVRQuota {
  readonly available: number;
  readonly remaining: number;
}

export interface RecordingCacheData {
  readonly status: RecordingStatus;
  readonly recordingType: RecordingType;
  readonly isChildRecording: boolean;
  readonly seedEventId?: string;
  readonly recordOnlyNewSince?: Date;
}
