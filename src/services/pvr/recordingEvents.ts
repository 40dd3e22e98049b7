import { boProxy } from '../../backoffice/core/boProxy';
import { compactMap } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { EventObject } from '../../model/media/EventObject';
import { isSeriesRecording, isSingleRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';

/** The events of the single recordings, then those of the series' children that the guide holds. */
export async function getRecordingsEvents(recordings: readonly RecordingObject[]): Promise<EventObject[]> {
  return [...eventsOfSingles(recordings), ...(await eventsOfSeries(recordings))];
}

async function getSeriesRecordingEvents(parentRecording: RecordingObject): Promise<EventObject[]> {
  const children = await boProxy.bo.getRecordings({ parentRecording }).catch((error) => {
    Log.warn('PVR', 'getSeriesRecordingEvents: failed to get recordings', error);
    return [];
  });
  const inGuide = compactMap(eventsOfSingles(children), ({ id, channelId }) =>
    mw.catalog.getEpgCacheEventById(id, channelId),
  );
  return [...inGuide, ...(await eventsOfSeries(children))];
}

function eventsOfSingles(recordings: readonly RecordingObject[]): EventObject[] {
  return compactMap(recordings.filter(isSingleRecording), ({ event }) => event);
}

async function eventsOfSeries(recordings: readonly RecordingObject[]): Promise<EventObject[]> {
  return (await Promise.all(recordings.filter(isSeriesRecording).map(getSeriesRecordingEvents))).flat();
}
