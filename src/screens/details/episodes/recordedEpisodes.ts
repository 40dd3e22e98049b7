import { compactMap } from '../../../core/lists';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingType } from '../../../model/recordings/recordingTypes';

/** The folders in which seasons of a series are recorded. The catalogue may not have these seasons any more. */
export async function fetchSeasonFolders(series: SeriesObject): Promise<readonly RecordingObject[]> {
  if (!mw.configuration.isNPVRPossible) return [];
  try {
    const [parentRecording] = await mw.pvr.getRecordings({ media: series });
    return parentRecording ? await mw.pvr.getRecordings({ parentRecording, type: RecordingType.Series }) : [];
  } catch (error) {
    Log.warn('MediaDetails', 'No recordings of', series, error);
    return [];
  }
}

export async function fetchRecordedEpisodes(
  folders: readonly RecordingObject[],
  season: SeriesObject,
): Promise<readonly EventObject[]> {
  const parentRecording = folders.find(({ series }) => series?.id === season.id);
  if (!parentRecording) return [];
  try {
    const recordings = await mw.pvr.getRecordings({ parentRecording, type: RecordingType.Single });
    return compactMap(recordings, ({ event }) => event);
  } catch (error) {
    Log.warn('MediaDetails', 'No recorded episodes of', season, error);
    return [];
  }
}
