import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { isSeriesRecording, isSingleRecording } from '../../../model/media/guards';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import { findRecordingButtonState, RecordingButtonState } from '../../browse/recording/recordButton';
import { findLock } from '../../profiles/parental/locks';
import { cancelSeries } from '../canChange';
import { mayTakeAway } from '../mayTakeAway';
import { askToCancel } from './askToCancel';
import { attempt } from './attempt';
import { configureRecording, isBeingRecorded } from './configureRecording';
import type { RecordingSubject } from './recordingChoices';

/** Lets the viewer choose how a programme is recorded, or change or cancel that. It tells of a failure itself. */
export async function record(event: EventObject): Promise<void> {
  if (!mw.configuration.isNPVRPossible || isBeingRecorded(event)) return;
  const state = findRecordingButtonState(event);
  if (!state) {
    await attempt('schedule', () => Promise.reject(new MWError(MWErrorType.PvrNotPossible)), event);
    return;
  }
  const isNew = state === RecordingButtonState.Record;
  // Or a child could delete from the guide what a parent has recorded.
  if ((!isNew || (await mayBeOfRecordedSeries(event))) && !(await mayTakeAway(event))) return;
  await configureRecording(() => loadSubject(event));
}

/** Where their states aren't kept, the button knows nothing of the series, whose options a press leads to all the same. */
async function mayBeOfRecordedSeries(event: EventObject): Promise<boolean> {
  if (mw.configuration.keepStatesOfRecordings || !findLock('deleteWhileLifted')) return false;
  const recordings = await mw.pvr.getRecordings({ media: event }).catch(() => undefined);
  return recordings?.length !== 0;
}

/**
 * Ends the recording of a programme once the viewer is sure. What has begun is deleted; of what is only planned, the
 * whole series is cancelled if that is recorded.
 */
export async function removeRecording(event: EventObject): Promise<void> {
  if (!(await mayTakeAway(event))) return;
  let recordings: readonly RecordingObject[] = [];
  const load = async () => {
    recordings = await mw.pvr.getRecordings({ media: event });
  };
  if (!(await attempt('load', load))) return;
  const single = recordings.find(isSingleRecording);
  if (single && (event.isNow || single.status !== RecordingStatus.Scheduled)) {
    if (await askToCancel('deleteRecording')) await attempt('delete', () => mw.pvr.deleteRecordings([single]));
    return;
  }
  const series = recordings.find((recording) => recording.status === RecordingStatus.Active);
  const planned = series ?? single;
  // It is gone, perhaps by another device, and the button still speaks of it.
  if (!planned) return mw.pvr.updateEventsRecordingsState([event]);
  if (await askToCancel(series ? 'cancelSeries' : 'cancelRecording')) {
    await attempt('cancel', () => (series ? cancelSeries(series) : mw.pvr.cancelRecordings([planned])));
  }
}

async function loadSubject(event: EventObject): Promise<RecordingSubject> {
  const { episode } = event.title;
  const [recordings, seasons] = await Promise.all([
    mw.pvr.getRecordings({ media: event }),
    fetchSeasonsToChoose(episode?.seriesId, episode?.vendor),
  ]);
  return { event, single: recordings.find(isSingleRecording), series: recordings.find(isSeriesRecording), seasons };
}

/** Without them only the choice of the first season is missing. */
export async function fetchSeasonsToChoose(
  seriesId: string | undefined,
  vendor = '',
): Promise<readonly SeriesObject[]> {
  return seriesId ? mw.catalog.getSeriesSeasonsById(seriesId, { vendor }).catch(() => []) : [];
}
