import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { isSeriesRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../model/recordings/recordingTypes';
import { canChange } from './canChange';

const status = [RecordingStatus.Recorded, RecordingStatus.Recording];

/**
 * Deletes them, but keeps what a series has recorded and ends only its future. Answers whether anything was kept. Series
 * with locked episodes go on. Where nothing else was chosen, it rejects.
 */
export async function endPlans(chosen: readonly RecordingObject[]): Promise<boolean> {
  const mayEnd = await Promise.all(chosen.map(canChange));
  const recordings = chosen.filter((_, index) => mayEnd[index]);
  if (recordings.length === 0 && chosen.length > 0) throw new MWError(MWErrorType.RecordingsLocked);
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
