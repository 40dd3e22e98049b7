import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../model/recordings/recordingTypes';
import { canDelete } from './canDelete';
import { getListedStatuses } from './LibrarySection';
import { listEpisodes } from './listEpisodes';

/**
 * Deletes what is there. A series goes on being recorded, and keeps the episodes that are locked for this viewer. Where
 * all are, it rejects.
 */
export async function deleteRecorded(recordings: readonly RecordingObject[]): Promise<void> {
  const status = getListedStatuses(RecordingStatus.Recorded);
  const recorded = (await Promise.all(recordings.map((recording) => listEpisodes(recording, status)))).flat();
  const open = recorded.filter(canDelete);
  if (open.length > 0) await mw.pvr.deleteRecordings(open);
  else if (recorded.length > 0) throw new MWError(MWErrorType.RecordingsLocked);
}
