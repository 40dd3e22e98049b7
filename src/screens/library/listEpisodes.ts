import { mw } from '../../core/mw';
import { isSeriesRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { RecordingStatus } from '../../model/recordings/recordingTypes';
import { canDelete } from './canDelete';

/** Of a series recording, also those within its seasons. By default of every status. */
export async function listEpisodes(
  recording: RecordingObject,
  status?: readonly RecordingStatus[],
): Promise<readonly RecordingObject[]> {
  if (!isSeriesRecording(recording)) return [recording];
  const children = await mw.pvr.getRecordings({ parentRecording: recording, status });
  return (await Promise.all(children.map((child) => listEpisodes(child, status)))).flat();
}

/** Whoever may not watch an episode, planned ones included, may not decide on the future of its series either. */
export async function canChange(recording: RecordingObject): Promise<boolean> {
  return canDelete(recording) && (await listEpisodes(recording)).every(canDelete);
}
