import type { RecordingsQuery } from '../../backoffice/core/adapter/RecordingOperations';
import { isTruthy } from '../../core/lists';
import { Log, logAndRethrow } from '../../core/log';
import { mw } from '../../core/mw';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingStatus, RecordingType, SortRecordingsBy } from '../../model/recordings/recordingTypes';

const TAG = 'RecentRecordings';
const LIMIT = 20;
/** A series holds seasons, which hold episodes. */
const FOLDER_DEPTH = 2;
const NEWEST_FIRST: RecordingsQuery = {
  sortBy: { type: SortRecordingsBy.Create, ascending: false },
  status: [RecordingStatus.Recorded, RecordingStatus.Recording],
};

/** The newest first, a series as its newest episode. */
export async function findRecentRecordings(): Promise<RecordingObject[]> {
  const roots = await mw.pvr
    .getRecordings({ ...NEWEST_FIRST, limit: LIMIT })
    .catch(logAndRethrow(TAG, 'getRootRecordings: Failed to get root recordings - got error'));
  return (await Promise.all(roots.map((root) => findSingleRecording(root, FOLDER_DEPTH)))).filter(isTruthy);
}

async function findSingleRecording(recording: RecordingObject, depth: number): Promise<RecordingObject | undefined> {
  if (recording.recordingType === RecordingType.Single) return recording;
  if (depth === 0) return undefined;
  try {
    const [child] = await mw.pvr.getRecordings({ ...NEWEST_FIRST, parentRecording: recording, limit: 1 });
    return child && findSingleRecording(child, depth - 1);
  } catch (error) {
    Log.error(TAG, 'getSingleRecordings: Failed to get child recordings for recording', recording.id, error);
    return undefined;
  }
}
