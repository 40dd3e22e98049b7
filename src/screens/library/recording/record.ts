import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { isSeriesRecording, isSingleRecording } from '../../../model/media/guards';
import { isSeriesEpisode } from '../../../model/media/mediaParts';
import { RecordingType } from '../../../model/recordings/recordingTypes';
import { askToCancel } from './askToCancel';
import { attempt } from './attempt';
import { configureRecording } from './configureRecording';
import type { RecordingSubject } from './recordingChoices';

/**
 * Records a programme, or changes or cancels its recording. The viewer is asked how, unless there is only one way. It
 * tells of a failure itself.
 */
export async function record(event: EventObject): Promise<void> {
  const type = RecordingType.Single;
  if (hasChoice(event)) await configureRecording(() => loadSubject(event));
  else if (!event.isRecorded) await attempt('schedule', () => mw.pvr.scheduleRecording({ event, type }), event);
  else if (await askToCancel('cancelRecording')) {
    await attempt('cancel', async () => mw.pvr.cancelRecordings(await mw.pvr.getRecordings({ media: event, type })));
  }
}

function hasChoice(event: EventObject): boolean {
  const { start, end } = mw.pvr.getAvailableGuardTimes(event);
  return mw.configuration.isKeepFromExpiringEnabled || isSeriesEpisode(event.title) || start.length + end.length > 0;
}

async function loadSubject(event: EventObject): Promise<RecordingSubject> {
  const { episode } = event.title;
  const [recordings, seasons] = await Promise.all([
    mw.pvr.getRecordings({ media: event }),
    episode?.seriesId ? mw.catalog.getSeriesSeasonsById(episode.seriesId, { vendor: episode.vendor ?? '' }) : [],
  ]);
  return { event, single: recordings.find(isSingleRecording), series: recordings.find(isSeriesRecording), seasons };
}
