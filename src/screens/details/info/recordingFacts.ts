import { mw } from '../../../core/mw';
import type { Translate } from '../../../i18n/i18n';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getMediaName } from '../../../model/media/mediaDescription';
import { getPlaybackProgress } from '../../../model/media/mediaProgress';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import { joinInfo } from '../../browse/info/mediaInfo';
import type { DetailsData } from '../Details';

export type EventRecordings = Pick<DetailsData, 'singleRecording' | 'seriesRecording'>;

/**
 * How much of a programme and its series is recorded. A recording of its own counts more than that of the series, to
 * which alone a season and a channel belong.
 */
export function describeRecordingLimitations({ singleRecording, seriesRecording }: EventRecordings, t: Translate) {
  const isOwn = singleRecording && !singleRecording.parentRecordingId;
  const series = !isOwn && seriesRecording?.status === RecordingStatus.Active ? seriesRecording : undefined;
  const recording = series ?? singleRecording;
  if (!recording || recording.status === RecordingStatus.Suspended) return '';

  const startingSeason = series?.seedSeriesNumber;
  const channel = series?.channelId && mw.catalog.getChannelById(series.channelId);
  return joinInfo([
    startingSeason !== undefined && t('mediaDetails.recordingLimitations.startingSeason', { startingSeason }),
    channel && t('mediaDetails.recordingLimitations.channel', { channelName: getMediaName(channel) }),
    ...describeGuardTimes(recording, t),
  ]);
}

/** The item itself, or the recording that plays in place of it, if only that was begun. */
export function findWatched(media: MediaObject, recording?: RecordingObject): MediaObject {
  return recording && getPlaybackProgress(media) === 0 ? recording : media;
}

/** How much longer than the programme a recording is. */
export function describeGuardTimes(recording: RecordingObject, t: Translate): readonly (string | undefined)[] {
  return (['guardTimeStart', 'guardTimeEnd'] as const).map((name) => {
    const minutes = recording[name];
    if (minutes === 0) return undefined;
    const key = `mediaDetails.recordingLimitations.${name}` as const;
    return minutes < 1 ? t(`${key}Seconds`, { [name]: Math.round(minutes * 60) }) : t(key, { [name]: minutes });
  });
}
