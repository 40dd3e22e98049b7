import { t } from '../../i18n/i18n';
import { isSeriesRecording } from '../../model/media/guards';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../model/recordings/recordingTypes';

const MOST_NAMES = 3;

/** Names a series, since more becomes of it than one tile lets expect. */
export function askAboutDeletion(recordings: readonly RecordingObject[], status: RecordingStatus) {
  const { length: count } = recordings;
  const series = recordings.filter(isSeriesRecording);
  const named = series.slice(0, MOST_NAMES).map(({ name }) => t('recordings.deletion.name', { name }));
  const names = named.join(', ') + (series.length > MOST_NAMES ? '…' : '');
  const isPlanned = status === RecordingStatus.Scheduled;
  const family = `recordings.deletion.${isPlanned ? 'planned' : 'recorded'}` as const;

  if (count > 0 && series.length === count && count <= MOST_NAMES) {
    return { title: t('recordings.deletion.seriesTitle', { names }), info: t(`${family}.series`) };
  }
  return {
    title: t('recordings.deleteConfirmationTitle', { count }),
    info: series.length > 0 ? t(`${family}.withSeries`, { names }) : t('recordings.deleteConfirmationInfo', { count }),
  };
}
