import { mw } from '../../core/mw';
import type { EventObject } from '../../model/media/EventObject';
import { findEpisode } from '../../model/media/mediaParts';
import type { RecordingCacheData } from '../../model/recordings/recordingTypes';
import { RecordingStatus, RecordingType } from '../../model/recordings/recordingTypes';
import { seriesStateId } from '../../model/recordings/seriesStateId';

/** The state of the recording of a programme itself, which its series may have brought about. */
export function findOwnRecording(event: EventObject): RecordingCacheData | undefined {
  if (!mw.configuration.keepStatesOfRecordings) return event.isRecorded ? guessState(event) : undefined;
  const own = mw.pvr.getCachedData(event.id);
  const isPlannedBySeries = own?.status === RecordingStatus.Scheduled && own.isChildRecording && !event.isNow;
  // The list of recordings keeps for a while what a series that has been cancelled had planned.
  return isPlannedBySeries && hasEnded(findSeriesRecording(event)) ? undefined : own;
}

/** The state of the recording of the whole series, if the programme is an episode. */
export function findSeriesRecording(event: EventObject): RecordingCacheData | undefined {
  if (!mw.configuration.keepStatesOfRecordings) return undefined;
  const id = findSeriesStateId(findEpisode(event)?.seriesId, event.channelId);
  return id ? mw.pvr.getCachedData(id) : undefined;
}

/** The channel counts only where a series is recorded from one. */
export function findSeriesStateId(seriesId: string | undefined, channelId: string | undefined): string | undefined {
  return seriesStateId(seriesId, mw.configuration.seriesRecordedFromOneChannel ? channelId : undefined);
}

function guessState({ isPast, isNow }: EventObject): RecordingCacheData {
  const status = isPast ? RecordingStatus.Recorded : isNow ? RecordingStatus.Recording : RecordingStatus.Scheduled;
  return { status, recordingType: RecordingType.Single, isChildRecording: false };
}

function hasEnded(series: RecordingCacheData | undefined): boolean {
  return series?.status === RecordingStatus.Suspended || series?.status === RecordingStatus.Deleted;
}
