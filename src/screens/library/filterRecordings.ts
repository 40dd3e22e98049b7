import { isSingleRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingsFilter } from '../../model/recordings/recordingTypes';

/** A series stays in the list only while nothing is filtered, because its episodes may differ. */
export function filterRecordings(filter: RecordingsFilter, recording: RecordingObject): boolean {
  if (filter === RecordingsFilter.All) return true;
  return isSingleRecording(recording) && recording.isDeleteProtected === (filter === RecordingsFilter.NeverExpiring);
}
