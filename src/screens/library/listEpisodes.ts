import { mw } from '../../core/mw';
import { isSeriesRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { RecordingStatus } from '../../model/recordings/recordingTypes';

/** Of a series recording, also those within its seasons. By default of every status. */
export async function listEpisodes(
  recording: RecordingObject,
  status?: readonly RecordingStatus[],
): Promise<readonly RecordingObject[]> {
  if (!isSeriesRecording(recording)) return [recording];
  const children = await mw.pvr.getRecordings({ parentRecording: recording, status });
  return (await Promise.all(children.map((child) => listEpisodes(child, status)))).flat();
}
