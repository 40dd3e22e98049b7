import type { RecordingChanges, RecordingsQuery } from '../../backoffice/core/adapter/RecordingOperations';
import { EventEmitter } from '../../core/EventEmitter';
import { LaterWork } from '../../core/LaterWork';
import { laterCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { EventObject } from '../../model/media/EventObject';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { PVRQuota, RecordingCacheData } from '../../model/recordings/recordingTypes';
import { PVREvent } from '../../model/recordings/recordingTypes';
import type { ScheduleRequest } from './PVRWork';

const TAG = 'PVR';
const NO_QUOTA: PVRQuota = { available: 0, remaining: 0 };

const loadWork = laterCode(() => import('./PVRWork'));

export interface PVREvents {
  [PVREvent.PVRRecordingsChanged]: [];
  [PVREvent.PVRQuotaChanged]: [quota: PVRQuota];
}

/** The recordings that the back office keeps: their states, the room left, and what the viewer does to them. */
export class PVR extends EventEmitter<PVREvents> {
  private quota = NO_QUOTA;
  private readonly work = new LaterWork(loadWork, ({ PVRWork }) => new PVRWork(this));

  initialize(): void {
    if (!mw.configuration.isNPVRPossible) return;
    this.work
      .run((work) => work.start())
      .catch((error: unknown) => Log.error(TAG, 'initialize: the states of recordings stay unknown', error));
  }

  uninitialize(): void {
    this.work.current?.dispose();
    this.work.end();
    this.quota = NO_QUOTA;
    this.clear();
  }

  /** Of a programme by its id, of a series by its `seriesStateId`. */
  getCachedData(id: string): RecordingCacheData | undefined {
    return this.work.current?.getCachedData(id);
  }

  setPVRQuota(quota: PVRQuota): void {
    if (quota.available === this.quota.available && quota.remaining === this.quota.remaining) return;
    Log.debug(TAG, 'NPVR quota changed with available space', quota.available, 'and remaining', quota.remaining);
    this.quota = quota;
    this.notify(PVREvent.PVRQuotaChanged, quota);
  }

  getCachedPVRQuota(): PVRQuota {
    return this.quota;
  }

  getPVRQuota(): Promise<PVRQuota> {
    return this.work.run((work) => work.getPVRQuota());
  }

  updateRecordingsList(): Promise<void> {
    return this.work.run((work) => work.updateRecordingsList());
  }

  getRecordings(query: RecordingsQuery): Promise<RecordingObject[]> {
    return this.work.run((work) => work.getRecordings(query));
  }

  checkIfRecordedChildrenExist(query: RecordingsQuery): Promise<boolean> {
    return this.work.run((work) => work.checkIfRecordedChildrenExist(query));
  }

  /** The states that are known stay where new ones can't be had. */
  updateEventsRecordingsState(events: readonly EventObject[]): Promise<void> {
    return this.work.run((work) => work.updateEventsRecordingsState(events));
  }

  scheduleRecording(request: ScheduleRequest): Promise<void> {
    return this.work.run((work) => work.scheduleRecording(request));
  }

  updateRecording(recording: RecordingObject, changes: RecordingChanges): Promise<void> {
    return this.work.run((work) => work.updateRecording(recording, changes));
  }

  deleteRecordings(recordings: readonly RecordingObject[]): Promise<void> {
    return this.work.run((work) => work.deleteRecordings(recordings));
  }

  cancelRecordings(recordings: readonly RecordingObject[]): Promise<void> {
    return this.work.run((work) => work.cancelRecordings(recordings));
  }

  resumeRecordings(recordings: readonly RecordingObject[]): Promise<void> {
    return this.work.run((work) => work.resumeRecordings(recordings));
  }
}
