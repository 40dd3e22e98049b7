import { t } from '../../i18n/i18n';
import { isSeriesRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../model/recordings/recordingTypes';

/** Names each series, since more becomes of it than one tile lets expect. */
export function askAboutDeletion(recordings: readonly RecordingObject[], status: RecordingStatus) {
  const { length: count } = recordings;
  const series = recordings.filter(isSeriesRecording).map(({ name }) => t('recordings.deletion.name', { name }));
  const names = series.join(', ');
  const isPlanned = status === RecordingStatus.Scheduled;
  const info = isPlanned ? 'recordings.deletion.plannedInfo' : 'recordings.deleteConfirmationInfo';
  return {
    title:
      series.length === count
        ? t('recordings.deletion.seriesTitle', { names })
        : t('recordings.deleteConfirmationTitle', { count }),
    info:
      series.length > 0
        ? t(`recordings.deletion.${isPlanned ? 'plannedSeriesInfo' : 'seriesInfo'}`, { names })
        : t(info, { count }),
  };
}
