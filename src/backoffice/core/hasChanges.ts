import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { RecordingChanges } from './adapter/RecordingOperations';

/** Whether a recording that was read anew is as it was asked for. What a series records can't be told from it. */
export function hasChanges(recording: RecordingObject | undefined, changes: RecordingChanges): boolean {
  if (!recording || changes.modifySeriesScope) return false;
  const { guardTimeStart, guardTimeEnd, isDeleteProtected } = recording;
  const { start = guardTimeStart, end = guardTimeEnd } = changes.guardTimes ?? {};
  const isProtected = changes.isDeleteProtected ?? isDeleteProtected;
  return start === guardTimeStart && end === guardTimeEnd && isProtected === isDeleteProtected;
}
