import type { Sorting } from '../../../model/catalog/sorting';
import type { EventObject } from '../../../model/media/EventObject';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import type {
  GuardTimes,
  PVRQuota,
  PVRRecordingScope,
  PVRSeriesScopeUpdateType,
  RecordingCacheData,
  RecordingStatus,
  RecordingType,
  SortRecordingsBy,
} from '../../../model/recordings/recordingTypes';

export interface RecordingRequest {
  readonly type: RecordingType;
  readonly event: EventObject;
  readonly scope?: PVRRecordingScope;
  readonly guardTimes?: GuardTimes;
  readonly isDeleteProtected?: boolean;
}

export interface RecordingChanges {
  readonly scopeUpdate?: PVRSeriesScopeUpdateType;
  readonly guardTimes?: GuardTimes;
  readonly isDeleteProtected?: boolean;
}

export interface RecordingsQuery {
  readonly id?: string;
  readonly type?: RecordingType;
  readonly parentRecording?: RecordingObject;
  readonly status?: readonly RecordingStatus[];
  readonly sorting?: Sorting<SortRecordingsBy>;
}

/** By the id of the event or of the series. */
export type RecordingStates = ReadonlyMap<string, RecordingCacheData>;

export interface RecordingOperations {
  getRecordings(query: RecordingsQuery): Promise<RecordingObject[]>;
  getRecordedChildren(query: RecordingsQuery): Promise<RecordingObject[]>;
  getRecordingsStatus(events: readonly EventObject[]): Promise<RecordingStates>;
  getAllRecordingsCacheData(): Promise<RecordingStates>;
  getNPVRQuota(): Promise<PVRQuota>;
  scheduleRecording(request: RecordingRequest): Promise<RecordingObject>;
  updateRecording(recording: RecordingObject, changes: RecordingChanges): Promise<void>;
  deleteRecordings(recordings: readonly RecordingObject[]): Promise<void>;
  cancelRecordings(recordings: readonly RecordingObject[]): Promise<void>;
  resumeRecordings(recordings: readonly RecordingObject[]): Promise<void>;
}
