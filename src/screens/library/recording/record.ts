import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { isSeriesRecording, isSingleRecording } from '../../../model/media/guards';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus, RecordingType } from '../../../model/recordings/recordingTypes';
import { isSeriesNPVRAllowed } from '../../../services/pvr/recordingRules';
import { findOwnRecording, findSeriesRecording } from '../../../services/pvr/recordingStates';
import { hasRecordingOptions } from '../../browse/actions/hasRecordingOptions';
import { findRecordingButtonState, RecordingButtonState } from '../../browse/recording/recordButton';
import { findLock } from '../../profiles/parental/locks';
import { cancelSeries } from '../canChange';
import { mayTakeAway } from '../mayTakeAway';
import { askToCancel } from './askToCancel';
import { attempt } from './attempt';
import { configureRecording } from './configureRecording';
import type { RecordingSubject } from './recordingChoices';

/**
 * Records a programme, or changes or cancels its recording. The viewer is asked how, unless there is only one way. It
 * tells of a failure itself.
 */
export async function record(event: EventObject): Promise<void> {
  const isNew = findRecordingButtonState(event) === RecordingButtonState.Record;
  // Or a child could delete from the guide what a parent has recorded.
  if ((!isNew || (await mayBeOfRecordedSeries(event))) && !(await mayTakeAway(event))) return;
  if (isOnlyRemovable(event)) await askAndRemove(event);
  else if (hasRecordingOptions(event)) await configureRecording(() => loadSubject(event));
  else if (isNew) await recordAtOnce(event);
  else await askAndRemove(event);
}

/** Where their states aren't kept, the button knows nothing of the series, whose options a press leads to all the same. */
async function mayBeOfRecordedSeries(event: EventObject): Promise<boolean> {
  if (mw.configuration.keepStatesOfRecordings || !findLock('deleteWhileLifted')) return false;
  const recordings = await mw.pvr.getRecordings({ media: event }).catch(() => undefined);
  return recordings?.length !== 0;
}

/** It is over, so nothing about it can be changed, and there is no series to record. */
function isOnlyRemovable(event: EventObject): boolean {
  const status = findOwnRecording(event)?.status;
  const isOver = status === RecordingStatus.Recorded || status === RecordingStatus.Failed;
  return isOver && !isSeriesNPVRAllowed(event) && findSeriesRecording(event)?.status !== RecordingStatus.Active;
}

const underWay = new Map<string, Promise<boolean>>();

/** The programme alone, by the operator's defaults. A key that is pressed again before the answer asks nothing more. */
export function recordAtOnce(event: EventObject): Promise<boolean> {
  const schedule = () => mw.pvr.scheduleRecording({ event, type: RecordingType.Single });
  const recording =
    underWay.get(event.id) ?? attempt('schedule', schedule, event).finally(() => underWay.delete(event.id));
  underWay.set(event.id, recording);
  return recording;
}

/**
 * Ends the recording of a programme once the viewer is sure. What has begun is deleted; of what is only planned, the
 * whole series is cancelled if that is recorded.
 */
export async function removeRecording(event: EventObject): Promise<void> {
  if (await mayTakeAway(event)) await askAndRemove(event);
}

async function askAndRemove(event: EventObject): Promise<void> {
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
