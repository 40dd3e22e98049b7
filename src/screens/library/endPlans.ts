import { mw } from '../../core/mw';
import { isSeriesRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../model/recordings/recordingTypes';

const status = [RecordingStatus.Recorded, RecordingStatus.Recording];

/** Deletes them, but keeps what a series has recorded and ends only its future. Answers whether anything was kept. */
export async function endPlans(recordings: readonly RecordingObject[]): Promise<boolean> {
  const kept = new Set<RecordingObject>();
  const keepIfRecorded = async (series: RecordingObject) => {
    if (await mw.pvr.checkIfRecordedChildrenExist({ parentRecording: series, status })) kept.add(series);
  };
  await Promise.all(recordings.filter(isSeriesRecording).map(keepIfRecorded));
  const others = recordings.filter((recording) => !kept.has(recording));
  if (kept.size > 0) await mw.pvr.cancelRecordings([...kept]);
  // Comes last, since it rejects where it has left something.
  if (others.length > 0) await mw.pvr.deleteRecordings(others);
  return kept.size > 0;
}
