import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { isSeriesEpisode } from '../../../model/media/mediaParts';
import { getAvailableGuardTimes } from '../../../services/pvr/guardTimes';

/** Whether a programme can be recorded in more than one way. */
export function hasRecordingOptions(event: EventObject): boolean {
  const { start, end } = getAvailableGuardTimes(event);
  return mw.configuration.isKeepFromExpiringEnabled || isSeriesEpisode(event.title) || start.length + end.length > 0;
}
