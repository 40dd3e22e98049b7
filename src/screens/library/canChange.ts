import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { canDelete } from './canDelete';
import { listEpisodes } from './listEpisodes';

/** Whoever may not watch an episode, planned ones included, may not decide on the future of its series either. */
export async function canChange(recording: RecordingObject): Promise<boolean> {
  return canDelete(recording) && (await listEpisodes(recording)).every(canDelete);
}

/** Otherwise it rejects with `RecordingsLocked`. */
export async function assertCanChange(recording: RecordingObject): Promise<void> {
  if (!(await canChange(recording))) throw new MWError(MWErrorType.RecordingsLocked);
}

/** What was recorded stays. */
export async function cancelSeries(series: RecordingObject): Promise<void> {
  await assertCanChange(series);
  await mw.pvr.cancelRecordings([series]);
}
