import { mayPass } from '../../backoffice/core/errorKinds';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { defaultPageSize } from '../../core/pages';
import type { MediaObject } from '../../model/media/MediaObject';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { canDelete } from './canDelete';
import { listEpisodes } from './listEpisodes';

/** Whoever may not watch an episode, planned ones included, may not decide on the future of its series either. */
export async function canChange(recording: RecordingObject): Promise<boolean> {
  if (!canDelete(recording)) return false;
  const viewer = mw.customer.currentProfile;
  if (viewer && !viewer.isPCEnabled && !viewer.protectAdultContent) return true;
  const recorded = await listEpisodes(recording);
  return (recorded.length > 0 ? recorded : await findEpisodes(recording)).every(canDelete);
}

/** A series that was only just set to record has none of its own yet, and no rating either. */
async function findEpisodes({ series }: RecordingObject): Promise<readonly MediaObject[]> {
  if (!series) return [];
  const query = { vendor: series.vendor, pageSize: defaultPageSize, includeTvEvents: true };
  try {
    return (await mw.catalog.getSeriesEpisodesById(series.id, query).next()).value;
  } catch (error) {
    if (mayPass(error, true)) throw error;
    return [];
  }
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
