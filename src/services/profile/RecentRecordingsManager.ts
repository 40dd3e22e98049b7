import type { RecordingsQuery } from '../../backoffice/core/adapter/RecordingOperations';
import type { Unsubscribe } from '../../core/EventEmitter';
import { isTruthy } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { Timer } from '../../core/Timer';
import { MINUTE_MS } from '../../core/time';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { PVREvent, RecordingStatus, RecordingType, SortRecordingsBy } from '../../model/recordings/recordingTypes';
import type { ListOwner } from './ProfileList';
import { ProfileList } from './ProfileList';

const LIMIT = 20;
/** A series holds seasons, which hold episodes. */
const FOLDER_DEPTH = 2;
const NEWEST_FIRST: RecordingsQuery = {
  sortBy: { type: SortRecordingsBy.Create, ascending: false },
  status: [RecordingStatus.Recorded],
};

/** The newest recordings, a series shown by its newest episode. Never rejects, and stays empty where switched off. */
export class RecentRecordingsManager extends ProfileList<RecordingObject> {
  private stopListening?: Unsubscribe;
  private readonly isEnabled = mw.configuration.recentRecordingsEnabled;
  private readonly refreshTimer = new Timer();

  constructor(profile: ListOwner) {
    super(profile, 'RecentRecordings');
  }

  get recordings(): readonly RecordingObject[] {
    return this.items;
  }

  initialize(): void {
    this.stopListening?.();
    if (this.isEnabled) this.stopListening = mw.pvr.on(PVREvent.PVRRecordingsChanged, () => void this.refresh());
  }

  uninitialize(): void {
    this.stopListening?.();
    this.stopListening = undefined;
    this.refreshTimer.stop();
  }

  async refresh(force = false): Promise<void> {
    if (!this.isEnabled) return;
    this.refreshTimer.stop();
    await this.load(force, async () => {
      const roots = await mw.pvr.getRecordings({ ...NEWEST_FIRST, limit: LIMIT });
      return (await Promise.all(roots.map((root) => this.findSingleRecording(root, FOLDER_DEPTH)))).filter(isTruthy);
    }).catch((error) => Log.error(this.tag, 'refresh: Failed to refresh recent recordings - got error', error));
    if (!this.stopListening) return;
    this.refreshTimer.start(() => void this.refresh(), mw.configuration.recentRecordingsRefreshInterval * MINUTE_MS);
  }

  private async findSingleRecording(recording: RecordingObject, depth: number): Promise<RecordingObject | undefined> {
    if (recording.recordingType === RecordingType.Single) return recording;
    if (depth === 0) return undefined;
    try {
      const [child] = await mw.pvr.getRecordings({ ...NEWEST_FIRST, parentRecording: recording, limit: 1 });
      return child && this.findSingleRecording(child, depth - 1);
    } catch (error) {
      Log.error(this.tag, 'getSingleRecordings: Failed to get child recordings for recording', recording.id, error);
      return undefined;
    }
  }
}
