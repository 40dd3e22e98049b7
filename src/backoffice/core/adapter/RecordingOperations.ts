import type { CustomerData } from '../../../model/account/customer';
import type { Sorting } from '../../../model/catalog/sorting';
import type { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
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
  /** Of a series recording, as are the two that follow. */
  readonly scope?: PVRRecordingScope;
  readonly startingSeason?: number;
  /** Absent: on whichever channel an episode airs. */
  readonly boundChannelId?: string;
  /** Of an event that is running. Absent: from when the request arrives. */
  readonly startTime?: Date;
  readonly guardTimes?: GuardTimes;
  readonly isDeleteProtected?: boolean;
}

export interface RecordingChanges {
  readonly modifySeriesScope?: {
    readonly type: PVRSeriesScopeUpdateType;
    /** Null for all seasons. */
    readonly startingSeason?: number | null;
    /** The episode after which to record the next ones. */
    readonly eventId?: string;
  };
  readonly guardTimes?: GuardTimes;
  readonly isDeleteProtected?: boolean;
}

export interface RecordingsQuery {
  readonly id?: string;
  readonly type?: RecordingType;
  /** Asks for the recordings of this event or series. */
  readonly media?: MediaObject;
  readonly parentRecording?: RecordingObject;
  readonly status?: readonly RecordingStatus[];
  readonly sortBy?: Sorting<SortRecordingsBy>;
  readonly offset?: number;
  readonly limit?: number;
  /** Also the series recordings that have no child of that status. */
  readonly fetchEmptySeries?: boolean;
}

/** By the id of the event, or by the `seriesStateId`. */
export type RecordingStates = ReadonlyMap<string, RecordingCacheData>;

export interface RecordingOperations {
  getRecordings(query: RecordingsQuery): Promise<RecordingObject[]>;
  getRecordedChildren(query: RecordingsQuery): Promise<RecordingObject[]>;
  getRecordingsStatus(events: readonly EventObject[]): Promise<RecordingStates>;
  getAllRecordingsCacheData(): Promise<RecordingStates>;
  /** By event id. */
  getIsRecorded(events: readonly EventObject[]): Promise<ReadonlyMap<string, boolean>>;
  /** With how long recordings are kept, where only the same answer tells that. */
  getNPVRQuota(): Promise<PVRQuota & Pick<CustomerData, 'retentionWindow'>>;
  scheduleRecording(request: RecordingRequest): Promise<RecordingObject>;
  updateRecording(recording: RecordingObject, changes: RecordingChanges): Promise<void>;
  deleteRecordings(recordings: readonly RecordingObject[]): Promise<void>;
  cancelRecordings(recordings: readonly RecordingObject[]): Promise<void>;
  resumeRecordings(recordings: readonly RecordingObject[]): Promise<void>;
}
