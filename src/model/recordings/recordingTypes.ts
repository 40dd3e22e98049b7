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

export enum PVRRecordingScope {
  All = 'All',
  OnlyNew = 'OnlyNew',
  OnlyNext = 'OnlyNext',
  StartingFromSeason = 'StartingFromSeason',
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
