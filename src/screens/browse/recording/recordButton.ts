import { mw } from '../../../core/mw';
import type { TextKey } from '../../../i18n/textKeys';
import type { EventObject } from '../../../model/media/EventObject';
import { isSeriesEpisode } from '../../../model/media/mediaParts';
import type { RecordingCacheData } from '../../../model/recordings/recordingTypes';
import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import { isEventNPVRAllowed, isSeriesNPVRAllowed } from '../../../services/pvr/recordingRules';
import { findOwnRecording, findSeriesRecording } from '../../../services/pvr/recordingStates';
import { IconType } from '../../../ui/kit/icon/IconType';

/** What the record button of a programme says. A press on it does what `ports.record` does. */
export enum RecordingButtonState {
  Record = 'Record',
  PlannedSingle = 'PlannedSingle',
  PlannedEpisode = 'PlannedEpisode',
  /** By its series, of whose own recording nothing is known. */
  PlannedSeriesEpisode = 'PlannedSeriesEpisode',
  PlannedAllEpisodes = 'PlannedAllEpisodes',
  PlannedNewEpisodes = 'PlannedNewEpisodes',
  PlannedNextEpisodes = 'PlannedNextEpisodes',
  RecordingSingle = 'RecordingSingle',
  RecordingEpisode = 'RecordingEpisode',
  RecordingSeriesEpisode = 'RecordingSeriesEpisode',
  RecordedSingle = 'RecordedSingle',
  RecordedEpisode = 'RecordedEpisode',
  FailedSingle = 'FailedSingle',
  FailedEpisode = 'FailedEpisode',
}

interface RecordingButtonLook {
  readonly text: TextKey;
  readonly icon: IconType;
}

const recorded = { text: 'recordings.buttonLabels.recorded', icon: IconType.CompletedRecordDot } as const;
const failed = { text: 'recordings.buttonLabels.failed', icon: IconType.FailedRecording } as const;

export const recordingButtonLooks: Readonly<Record<RecordingButtonState, RecordingButtonLook>> = {
  Record: { text: 'recordings.buttonLabels.record', icon: IconType.RecordDot },
  PlannedSingle: { text: 'recordings.buttonLabels.plannedSingle', icon: IconType.ScheduledRecordDot },
  PlannedEpisode: { text: 'recordings.buttonLabels.plannedEpisode', icon: IconType.ScheduledRecordDot },
  PlannedSeriesEpisode: {
    text: 'recordings.buttonLabels.plannedSeriesEpisode',
    icon: IconType.SeriesScheduledRecordDot,
  },
  PlannedAllEpisodes: { text: 'recordings.buttonLabels.plannedAll', icon: IconType.SeriesScheduledRecordDot },
  PlannedNewEpisodes: { text: 'recordings.buttonLabels.plannedNew', icon: IconType.SeriesScheduledRecordDot },
  PlannedNextEpisodes: { text: 'recordings.buttonLabels.plannedNext', icon: IconType.SeriesScheduledRecordDot },
  RecordingSingle: { text: 'recordings.buttonLabels.recordingSingle', icon: IconType.RecordingDot },
  RecordingEpisode: { text: 'recordings.buttonLabels.recordingEpisode', icon: IconType.RecordingDot },
  RecordingSeriesEpisode: { text: 'recordings.buttonLabels.recordingSeriesEpisode', icon: IconType.SeriesRecordingDot },
  RecordedSingle: recorded,
  RecordedEpisode: recorded,
  FailedSingle: failed,
  FailedEpisode: failed,
};

const atWork: readonly (RecordingButtonState | undefined)[] = [
  RecordingButtonState.RecordingSingle,
  RecordingButtonState.RecordingEpisode,
  RecordingButtonState.RecordingSeriesEpisode,
];

export const isAtWork = (state: RecordingButtonState | undefined): boolean => atWork.includes(state);

/** Whether a programme is, will be or was recorded. Nothing where it can't be: then there is no button. */
export function findRecordingButtonState(event: EventObject): RecordingButtonState | undefined {
  const isEpisode = isSeriesEpisode(event.title);
  const { status, isChildRecording } = findOwnRecording(event) ?? {};
  switch (status) {
    case RecordingStatus.Scheduled:
      // The service may take a while to say that it has begun.
      if (event.isNow) return isEpisode ? RecordingButtonState.RecordingEpisode : RecordingButtonState.RecordingSingle;
      return isEpisode ? getPlannedState(event, isChildRecording) : RecordingButtonState.PlannedSingle;
    case RecordingStatus.Recording:
      if (!isEpisode) return RecordingButtonState.RecordingSingle;
      return isChildRecording ? RecordingButtonState.RecordingSeriesEpisode : RecordingButtonState.RecordingEpisode;
    case RecordingStatus.Recorded:
      return isEpisode ? RecordingButtonState.RecordedEpisode : RecordingButtonState.RecordedSingle;
    case RecordingStatus.Failed:
      return isEpisode ? RecordingButtonState.FailedEpisode : RecordingButtonState.FailedSingle;
    default: {
      const series = findSeriesRecording(event);
      if (series?.status === RecordingStatus.Completed) return undefined;
      return findSeriesState(series) ?? (isRecordable(event) ? RecordingButtonState.Record : undefined);
    }
  }
}

function getPlannedState(event: EventObject, isBySeries = false): RecordingButtonState {
  if (!isBySeries) return RecordingButtonState.PlannedEpisode;
  return findSeriesState(findSeriesRecording(event)) ?? RecordingButtonState.PlannedSeriesEpisode;
}

function findSeriesState(series: RecordingCacheData | undefined): RecordingButtonState | undefined {
  if (series?.status !== RecordingStatus.Active) return undefined;
  if (series.seedEventId) return RecordingButtonState.PlannedNextEpisodes;
  return series.recordOnlyNewSince ? RecordingButtonState.PlannedNewEpisodes : RecordingButtonState.PlannedAllEpisodes;
}

function isRecordable(event: EventObject): boolean {
  const isSubscribed = mw.catalog.getChannelById(event.channelId)?.isSubscribed === true;
  return isSubscribed && (isEventNPVRAllowed(event) || isSeriesNPVRAllowed(event));
}
